#include "level/board/AutoDestroyGameplaySceneObjects.h"

AutoDestroyGameplaySceneObjects& AutoDestroyGameplaySceneObjects::Instance() {
    static AutoDestroyGameplaySceneObjects instance;
    return instance;
}

void AutoDestroyGameplaySceneObjects::Remove(SceneObject& object) {
    std::erase_if(_autoDestroyObjects, [&](const Ref<SceneObject>& listed) { return !listed || listed == &object; });
}

void AutoDestroyGameplaySceneObjects::DestroyAll() {
    for (const Ref<SceneObject>& object : std::exchange(_autoDestroyObjects, {}))
        if (object) object->Destroy();
}
