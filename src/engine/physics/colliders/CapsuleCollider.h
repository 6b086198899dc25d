#pragma once
#include "engine/physics/colliders/Collider.h"

// A rod with round ends.
class CapsuleCollider : public Collider {
public:
    enum class Axis { X, Y, Z };

    void SetMeasures(float radius, float height, Axis axis);
    float Radius() const override { return _radius; }

    FIELDS_OF(Collider, (_radius, "radius"), (_height, "height"), (_axis, "axis"))

private:
    std::unique_ptr<btCollisionShape> MakeShape() const override;
    Vec3 ShapeScale(const Vec3& scale) const override;

    float _radius = 0.5f, _height = 2;  // from end to end
    Axis _axis = Axis::Y;
};
ENUM_NAMES(CapsuleCollider::Axis, X, Y, Z)
