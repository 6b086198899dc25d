#pragma once
#include "engine/physics/colliders/Collider.h"

class BoxCollider : public Collider {
public:
    const Vec3& Size() const { return _size; }
    void SetSize(const Vec3& size);
    Vec3 ClosestPoint(const Vec3& point) override;
    float Radius() const override { return _size.x / 2; }

    FIELDS_OF(Collider, (_size, "size"))

private:
    std::unique_ptr<btCollisionShape> MakeShape() const override;

    Vec3 _size{1};
};
