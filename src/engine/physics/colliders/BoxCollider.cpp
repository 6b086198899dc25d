#include "engine/physics/colliders/BoxCollider.h"

#include "engine/physics/bullet/Bullet.h"

REGISTER_COMPONENT(BoxCollider);

void BoxCollider::SetSize(const Vec3& size) {
    if (_size == size) return;
    _size = size;
    Remake();
}

std::unique_ptr<btCollisionShape> BoxCollider::MakeShape() const {
    return std::make_unique<btBoxShape>(ToBullet(_size / 2.f));
}

Vec3 BoxCollider::ClosestPoint(const Vec3& point) {
    const Vec3 inside = TransformPoint(Owner().WorldToLocal(), point);
    return TransformPoint(Owner().LocalToWorld(), glm::clamp(inside, Center() - _size / 2.f, Center() + _size / 2.f));
}
