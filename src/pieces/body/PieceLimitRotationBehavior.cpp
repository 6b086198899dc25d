/*
 * Applies a piece's rotation data in two ways: a starting rotation, and an angular joint whose
 * limits bound its turning. SetLimitRotationPieceData stores the data first, because the other
 * methods read it, then turns the piece and then sets up the joint. Apart from the joint, each
 * update freezes or frees the rotation of an idle piece by its speed.
 */
#include "pieces/body/PieceLimitRotationBehavior.h"

#include "pieces/Piece.h"
#include "pieces/body/PiecePhysics.h"

REGISTER_COMPONENT(PieceLimitRotationBehavior);

void PieceLimitRotationBehavior::SetLimitRotationPieceData(const ::RotationPieceData& data) {
    _rotationPieceData = data;
    SetInitialRotation();
    SetRotationLimits();
}

void PieceLimitRotationBehavior::SetInitialRotation() {
    if (!_rotationPieceData.ApplyInitialRotation()) return;
    if (_rotationPieceData.InitialCustomRotation())
        _piecePhysics->SetRotation(_rotationPieceData.GetCustomRotation());
    else if (_rotationPieceData.InitialRandomRotation())
        _piecePhysics->SetRotation(_rotationPieceData.GetRandomRotation());
}

void PieceLimitRotationBehavior::SetRotationLimits() {
    if (!_rotationPieceData.ApplyLimits()) return;
    RemoveJoint();
    // The component is added once; later calls switch the same joint on again.
    if (!_joint) _joint = _piece->Owner().AddComponent<AngularJoint>();
    _joint->Connect(nullptr);
    _joint->SetEnabled(true);
    _isJointAttached = true;
    SetUpJoint();
}

namespace {
AngularLimit LimitTo(float low, float high, float bounciness) {
    return {AngularLimit::Limited, std::min(low, high), std::max(low, high), bounciness};
}
// An angle of 0 locks the axis, while 30 allows -30 to 30.
AngularLimit LimitTo(const RotationPieceData::LimitRotationComponent& limit) {
    return limit.angle == 0 ? AngularLimit{AngularLimit::Locked} : LimitTo(-limit.angle, limit.angle, limit.bounciness);
}
}  // namespace

void PieceLimitRotationBehavior::SetUpJoint() {
    constexpr float kPlay = 0.05f;
    const auto &x = _rotationPieceData.LimitX(), &y = _rotationPieceData.LimitY(), &z = _rotationPieceData.LimitZ();
    const Vec3 custom = _rotationPieceData.InitialCustomRotation() ? _rotationPieceData.CustomRotation() : Vec3(0);
    const bool isWithinLimits = std::abs(custom.z) <= z.angle;
    if (custom == Vec3(0)) {
        _joint->SetAxis({1, 0, 0});
        _joint->SetLimits(LimitTo(x), LimitTo(y), LimitTo(z));
    } else if (isWithinLimits) {
        _joint->SetLimits({}, {}, {});
    } else {
        _joint->SetAxis({0, 0, 1});
        // The first axis is z here, so the first limit governs the turn about z and LimitX moves
        // to third place. A custom z of 90 with a z limit of 30 gives -90.05 to -89.95.
        _joint->SetLimits(LimitTo(-kPlay - custom.z, kPlay - custom.z, x.bounciness), LimitTo(y), LimitTo(x));
    }
}

void PieceLimitRotationBehavior::Refresh() {
    if (Active()) SetUpJoint();
}

void PieceLimitRotationBehavior::AttachAndLockAngularMotion(RigidBody& body) {
    if (!Active()) return;
    const AngularLimit locked{AngularLimit::Locked};
    _joint->SetLimits(locked, locked, locked);
    _joint->Connect(&body);
}

void PieceLimitRotationBehavior::DisableJoint() {
    RemoveJoint();
    _disabled = false;
}

void PieceLimitRotationBehavior::RemoveJoint() {
    // The flag is set only once the joint exists, so a call before that never reaches the empty
    // link, and a second call does nothing.
    if (std::exchange(_isJointAttached, false)) _joint->SetEnabled(false);
}

void PieceLimitRotationBehavior::OnUpdate() {
    if (_disabled || !_piecePhysics->MinVelocityForRotation() || !_rotationPieceData.ActivateVelocityToRotate()) return;
    if (_pieceLogic->IsIdle())
        _piecePhysics->FreezeRotation(!_piecePhysics->IsVelocityBiggerThan(_rotationPieceData.MinVelocityToRotate()));
}
