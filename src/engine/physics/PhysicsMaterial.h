#pragma once
#include "engine/scene/DataAsset.h"

// How a surface slides and bounces. Two that touch behave like their average.
class PhysicsMaterial : public DataAsset {
public:
    float Friction() const { return _friction; }
    float Bounciness() const { return _bounciness; }
    void SetFriction(float friction);
    void SetBounciness(float bounciness);

    // Raised whenever any material changes; colliders take it over with the next step.
    static std::uint32_t Changes() { return _changes; }

    FIELDS((_friction, "friction"), (_bounciness, "bounciness"))

private:
    float _friction = 0.3f, _bounciness = 0.3f;
    static inline std::uint32_t _changes = 0;
};
