/*
 * Holds how a piece is first turned and how far it may turn later, with defaults that leave every
 * option off. The getters report the flags one by one and don't weigh them against each other, so
 * the caller decides which rotation to use.
 */
#pragma once
#include "engine/data/FieldTable.h"

// How a piece lies at first, and how far it may turn.
class RotationPieceData {
public:
    // One axis. The angle counts to both sides of zero when a random rotation is drawn.
    struct LimitRotationComponent {
        float angle = 0, bounciness = 0;
        FIELDS(angle, bounciness)
    };

    RotationPieceData() = default;
    // Sets the three angles only: each bounciness is 0 and the flags stay false.
    RotationPieceData(float x, float y, float z) : _x{x, 0}, _y{y, 0}, _z{z, 0} {}

    bool ApplyInitialRotation() const { return _applyInitialRotation; }
    bool InitialRandomRotation() const { return _initialRandomRotation; }
    bool InitialCustomRotation() const { return _initialCustomRotation; }
    const Vec3& CustomRotation() const { return _customRotation; }
    bool ApplyLimits() const { return _applyLimits; }
    const LimitRotationComponent& LimitX() const { return _x; }
    const LimitRotationComponent& LimitY() const { return _y; }
    const LimitRotationComponent& LimitZ() const { return _z; }
    bool ActivateVelocityToRotate() const { return _activateVelocityToRotate; }
    float MinVelocityToRotate() const { return _minVelocityToRotate; }

    // Draws anew on each call, so keep the result if it is needed twice.
    Quat GetRandomRotation() const;
    Quat GetCustomRotation() const;

    FIELDS(_applyInitialRotation, _initialRandomRotation, _initialCustomRotation, _customRotation, _applyLimits, _x, _y,
           _z, _activateVelocityToRotate, _minVelocityToRotate)

private:
    bool _applyInitialRotation = false, _initialRandomRotation = false, _initialCustomRotation = false;
    Vec3 _customRotation{0};  // in degrees
    bool _applyLimits = false;
    LimitRotationComponent _x, _y, _z;
    bool _activateVelocityToRotate = false;
    float _minVelocityToRotate = 0.5f;
};
