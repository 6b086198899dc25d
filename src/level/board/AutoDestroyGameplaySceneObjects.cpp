#include "level/board/AutoDestroyGameplaySceneObjects.h"

AutoDestroyGameplaySceneObjects& AutoDestroyGameplaySceneObjects::Instance() {
    static AutoDestroyGameplaySceneObjects instance;
    return instance;
}

void AutoDestroyGameplaySceneObjects::DestroyAll() {
    for (const Ref<SceneObject>& object : std::exchange(_autoDestroyObjects, {}))
        if (object) object->Destroy();
}
