/*
 * Lends out copies of one template and takes them back instead of destroying them. Init only notes
 * what to copy; the first SpawnObject loads the template and makes the copies asked for. From then
 * on a copy moves between the waiting list and the used list, and a spawn that finds none waiting
 * makes one more.
 */
#include "core/util/pools/ObjectPool.h"

REGISTER_COMPONENT(ObjectPool);

void ObjectPool::Init(AssetReference<Template> reference, int numInstances) {
    _objectReference = std::move(reference);
    _numInstances = numInstances;
    referenceLoaded = false;
}

Task<Ref<SceneObject>> ObjectPool::SpawnObject(Vec3 position, Quat rotation) {
    if (!referenceLoaded) co_await LoadTemplate();
    // A waiting copy may have been destroyed meanwhile, and its Ref then equals null; it must not
    // be lent out.
    std::erase(_availableInstances, nullptr);
    if (_availableInstances.empty()) CreateInstance();
    const Ref<SceneObject> instance = _availableInstances.back();
    _availableInstances.pop_back();
    _usedInstances.push_back(instance);
    instance->SetPlace(position, rotation);
    instance->SetActive(true);
    co_return instance;
}

// Those that wait for the first load together each have their own copies made.
Task<> ObjectPool::LoadTemplate() {
    // Only the first caller starts the load; a spawn that comes meanwhile finds the flag set and
    // waits on the same handle.
    if (!std::exchange(loadingRef, true)) _handle = _objectReference.LoadAsync();
    const Template* loaded = co_await _handle.Wait();
    // Cleared before the check, so that after a failed load the next spawn tries again.
    loadingRef = false;
    if (!loaded)
        throw std::runtime_error(fmt::format("there is no template \"{}\" to make copies of", _objectReference.name));
    _template = &loaded->Original();
    referenceLoaded = true;
    Preload();
}

void ObjectPool::Preload() {
    for (int i = 0; i < _numInstances; ++i) CreateInstance();
}

void ObjectPool::CreateInstance() {
    SceneObject& instance = Instantiate(*_template, &Owner());
    instance.SetActive(false);
    _availableInstances.push_back(instance);
}

void ObjectPool::ReleaseObject(const Ref<SceneObject>& instance) {
    const auto used = std::find(_usedInstances.begin(), _usedInstances.end(), instance);
    if (!instance || used == _usedInstances.end()) return;
    // Taken before the erase, because the caller's reference may be to the very list element that
    // goes.
    SceneObject& returned = *instance;
    _usedInstances.erase(used);
    TakeBack(returned);
}

void ObjectPool::ReleaseObject(const Ref<SceneObject>& instance, float delay) { ReleaseLater(instance, delay); }

// Holds its own Ref, since the caller's may be gone when the wait is over.
Routine ObjectPool::ReleaseLater(Ref<SceneObject> instance, float delay) {
    co_await Seconds(delay);
    ReleaseObject(instance);
}

void ObjectPool::ReleaseAll() {
    // Waiting returns are stopped first; otherwise one could later take back a copy that has been
    // lent out again.
    Routines::StopAll(*this);
    for (const Ref<SceneObject>& instance : std::exchange(_usedInstances, {}))
        if (instance) TakeBack(*instance);
}

void ObjectPool::TakeBack(SceneObject& instance) {
    instance.SetActive(false);
    instance.SetParent(&Owner());
    instance.EndUseWithin();
    _availableInstances.push_back(instance);
}
