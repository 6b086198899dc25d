#include "engine/physics/colliders/SphereCollider.h"

#include "engine/physics/bullet/Bullet.h"

REGISTER_COMPONENT(SphereCollider);

void SphereCollider::SetRadius(float radius) {
    if (_radius == radius) return;
    _radius = radius;
    Remake();
}

std::unique_ptr<btCollisionShape> SphereCollider::MakeShape() const { return std::make_unique<btSphereShape>(_radius); }

Vec3 SphereCollider::ClosestPoint(const Vec3& point) {
    const Vec3 center = TransformPoint(Owner().LocalToWorld(), Center());
    return MoveTowards(center, point, _radius * glm::compMax(glm::abs(Owner().WorldScale())));
}
