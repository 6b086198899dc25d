/*
 * Sets an object's scale in world space by handing it to the object itself.
 */
#pragma once
#include "engine/scene/SceneObject.h"

class TransformExtensions {
public:
    static void SetGlobalScale(SceneObject& object, const Vec3& worldScale) { object.SetWorldScale(worldScale); }
};
