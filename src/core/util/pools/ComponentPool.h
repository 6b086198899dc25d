#pragma once
#include "engine/scene/SceneObject.h"

// Copies of one object, held by one of its components, that wait to be used, and those in use. The one that came back
// last goes out first. With pooling off every request makes a new one and every return destroys it.
template <class T>
class ComponentPool {
public:
    ComponentPool(const T& original, int preloadCount, SceneObject* deactivatedParent, bool usePool)
        : _template(&original), _deactivatedParent(deactivatedParent), _enabled(usePool) {
        Preload(preloadCount);
    }
    virtual ~ComponentPool() = default;
    ComponentPool(const ComponentPool&) = delete;
    ComponentPool& operator=(const ComponentPool&) = delete;

    void Preload(int count) {
        for (int i = 0; _enabled && i < count; ++i) CreateInstance();
    }

    T& GetObject(SceneObject& parent) { return GetObject(parent.Position(), parent.Rotation(), &parent); }
    T& GetObject(const Vec3& position, const Quat& rotation, SceneObject* parent) {
        std::erase(_availableInstances, nullptr);
        if (!_enabled || _availableInstances.empty()) CreateInstance();
        T& instance = *_availableInstances.back();
        _availableInstances.pop_back();
        _usedInstances.push_back(instance);
        SceneObject& object = instance.Owner();
        if (parent) object.SetParent(parent);
        object.SetPlace(position, rotation);
        object.SetActive(true);
        return instance;
    }

    // One that isn't in use is left alone.
    void ReleaseObject(T& instance) {
        if (std::erase(_usedInstances, &instance) == 0) return;
        SceneObject& object = instance.Owner();
        object.SetActive(false);
        object.SetParent(_deactivatedParent);
        object.SetLocalPosition(Vec3(0));
        object.SetLocalRotation(kNoRotation);
        object.SetLocalScale(Vec3(1));
        object.EndUseWithin();
        if (_enabled)
            _availableInstances.push_back(instance);
        else
            DestroyInstance(instance);
    }

    void DestroyInstance(T& instance) {
        std::erase(_availableInstances, &instance);
        instance.Owner().Destroy();
    }

protected:
    ComponentPool(SceneObject* deactivatedParent, bool usePool)
        : _deactivatedParent(deactivatedParent), _enabled(usePool) {}

    virtual const T& GetTemplate() { return *_template; }

    const T* _template = nullptr;
    SceneObject* _deactivatedParent;
    std::vector<Ref<T>> _availableInstances, _usedInstances;

private:
    void CreateInstance() {
        T& instance = Instantiate(GetTemplate(), _deactivatedParent, Keep::World);
        instance.Owner().SetActive(false);
        _availableInstances.push_back(instance);
    }

    bool _enabled;
};
