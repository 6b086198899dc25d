#pragma once
// The physics library, and the way between its vectors and ours. Only .cpp files of this room include it.
#include <btBulletDynamicsCommon.h>

#include "engine/physics/colliders/Collider.h"

inline btVector3 ToBullet(const Vec3& v) { return {v.x, v.y, v.z}; }
inline btQuaternion ToBullet(const Quat& q) { return {q.x, q.y, q.z, q.w}; }
inline btTransform ToBullet(const Pose& place) {
    return btTransform(ToBullet(place.rotation), ToBullet(place.position));
}
inline Vec3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline Quat FromBullet(const btQuaternion& q) { return {q.w(), q.x(), q.y(), q.z()}; }

// Which collider a shape stands for; a body with several says which of them.
inline Collider* ColliderOf(const btCollisionObject& object, int part = 0) {
    const btCollisionShape* shape = object.getCollisionShape();
    if (shape->isCompound()) shape = static_cast<const btCompoundShape*>(shape)->getChildShape(std::max(part, 0));
    return static_cast<Collider*>(shape->getUserPointer());
}
