#pragma once
#include <span>

#include "engine/base/Math.h"

class Collider;
class SceneObject;

// Two colliders that touch, as one of them sees it.
struct Contact {
    SceneObject& other;            // the object of the other body, or of the other collider if it has no body
    Collider& otherCollider;       // its object may be a part of the other body's
    Collider& collider;            // one's own
    std::span<const Vec3> points;  // in the world; none when the contact ends
    Vec3 relativeVelocity;         // of the other as seen from here, before the impact
};
