#pragma once
#include "engine/physics/colliders/Collider.h"

class SphereCollider : public Collider {
public:
    float Radius() const override { return _radius; }
    void SetRadius(float radius);
    Vec3 ClosestPoint(const Vec3& point) override;

    FIELDS_OF(Collider, (_radius, "radius"))

private:
    std::unique_ptr<btCollisionShape> MakeShape() const override;
    Vec3 ShapeScale(const Vec3& scale) const override { return Vec3(glm::compMax(scale)); }

    float _radius = 0.5f;
};
