#pragma once
#include "engine/scene/SceneObject.h"

// How much room an object takes with all below it, as a box about its own position.
class BoundsUtility {
public:
    // Of its meshes, shown or not. Deep looks at one renderer of each object only.
    static Bounds MeshRenderBounds(const SceneObject& object, bool deep);
    static Bounds CollidersBounds(const SceneObject& object);  // zero without any
};
