#include "engine/physics/colliders/CapsuleCollider.h"

#include "engine/physics/bullet/Bullet.h"

REGISTER_COMPONENT(CapsuleCollider);

void CapsuleCollider::SetMeasures(float radius, float height, Axis axis) {
    _radius = radius;
    _height = height;
    _axis = axis;
    Remake();
}

std::unique_ptr<btCollisionShape> CapsuleCollider::MakeShape() const {
    const float straight = std::max(0.f, _height - 2 * _radius);
    if (_axis == Axis::X) return std::make_unique<btCapsuleShapeX>(_radius, straight);
    if (_axis == Axis::Z) return std::make_unique<btCapsuleShapeZ>(_radius, straight);
    return std::make_unique<btCapsuleShape>(_radius, straight);
}

// Its ends stay round: across, the larger scale counts.
Vec3 CapsuleCollider::ShapeScale(const Vec3& scale) const {
    const int along = int(_axis);
    Vec3 round(std::max(scale[(along + 1) % 3], scale[(along + 2) % 3]));
    round[along] = scale[along];
    return round;
}
