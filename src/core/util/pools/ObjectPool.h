#pragma once
#include "engine/assets/Template.h"

// The copies of one template that wait to be used, and those in use.
class ObjectPool : public Component {
public:
    void Init(AssetReference<Template> reference, int numInstances);

    // An error reaches whoever waits when there is no such template.
    Task<Ref<SceneObject>> SpawnObject(Vec3 position, Quat rotation);

    // One that has come back already, or is gone, is left alone.
    void ReleaseObject(const Ref<SceneObject>& instance);
    void ReleaseObject(const Ref<SceneObject>& instance, float delay);
    void ReleaseAll();  // also what was to come back later

private:
    Task<> LoadTemplate();
    void Preload();
    void CreateInstance();
    void TakeBack(SceneObject& instance);
    Routine ReleaseLater(Ref<SceneObject> instance, float delay);

    AssetReference<Template> _objectReference;
    SceneObject* _template = nullptr;
    int _numInstances = 0;  // made as soon as the template is there
    LoadHandle<Template> _handle;
    std::vector<Ref<SceneObject>> _availableInstances, _usedInstances;
    bool referenceLoaded = false, loadingRef = false;
};
