#pragma once
#include <unordered_map>

#include "core/util/pools/ObjectPool.h"

// A pool for each template that is used over and over, by the template's name. Asking for a pool that isn't there, or
// giving back what came from none, is an error that changes nothing.
class ObjectPoolsContainer {
public:
    void CreateObjectPool(const AssetReference<Template>& reference, int numInstances, SceneObject& parent);
    bool ExistSceneObjectPool(std::string_view guid) const { return _pools.contains(guid); }

    Task<Ref<SceneObject>> SpawnSceneObject(std::string guid, Vec3 position, Quat rotation = kNoRotation);
    void ReleaseSceneObject(const Ref<SceneObject>& instance, float delay = 0);
    void ReleaseAllIntances();

private:
    std::map<std::string, ObjectPool*, std::less<>> _pools;
    std::unordered_map<const SceneObject*, ObjectPool*> _instancesLookup;
};
