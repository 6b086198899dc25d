/*
 * Passes spawns and returns on to the pool they belong to. Pools are found by template name, and a
 * second lookup notes for each spawned object which pool lent it, so that a return needs only the
 * object.
 */
#include "core/util/pools/ObjectPoolsContainer.h"

void ObjectPoolsContainer::CreateObjectPool(const AssetReference<Template>& reference, int numInstances,
                                            SceneObject& parent) {
    auto& pool = SceneObject::Create("PoolOf" + reference.name, &parent).AddComponent<ObjectPool>();
    pool.Init(reference, numInstances);
    _pools[reference.name] = &pool;
}

// Name and place are taken by value, because the coroutine may go on after the caller's own are
// gone.
Task<Ref<SceneObject>> ObjectPoolsContainer::SpawnSceneObject(std::string guid, Vec3 position, Quat rotation) {
    ObjectPool* pool = _pools.at(guid);
    const Ref<SceneObject> instance = co_await pool->SpawnObject(position, rotation);
    _instancesLookup[instance.Get()] = pool;
    co_return instance;
}

void ObjectPoolsContainer::ReleaseSceneObject(const Ref<SceneObject>& instance, float delay) {
    if (!instance) return;  // it came back with all others, or its scene is gone
    ObjectPool* pool = _instancesLookup.at(instance.Get());
    // The entry goes at once even when the return is delayed, so a second return before the next
    // spawn fails at the lookup.
    _instancesLookup.erase(instance.Get());
    if (delay > 0)
        pool->ReleaseObject(instance, delay);
    else
        pool->ReleaseObject(instance);
}

void ObjectPoolsContainer::ReleaseAllIntances() {
    for (const auto& [guid, pool] : _pools) pool->ReleaseAll();
}
