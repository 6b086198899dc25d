#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"

// Effects and projectiles that must not outlive the attempt at a level.
class AutoDestroyGameplaySceneObjects {
public:
    static AutoDestroyGameplaySceneObjects& Instance();

    void Add(SceneObject& object) { _autoDestroyObjects.push_back(object); }
    void Remove(SceneObject& object);  // also while it is being destroyed
    void DestroyAll();

private:
    std::vector<Ref<SceneObject>> _autoDestroyObjects;
};
