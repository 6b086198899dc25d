#pragma once
#include "engine/physics/joints/AngularJoint.h"
#include "pieces/PieceBehavior.h"
#include "pieces/properties/RotationPieceData.h"

class Piece;

// Keeps a piece from turning further than its picture should, and one that lies still from turning at all.
class PieceLimitRotationBehavior : public PieceBehavior {
public:
    bool Active() const { return _isJointAttached && !_disabled && _isActive; }
    const ::RotationPieceData& RotationPieceData() const { return _rotationPieceData; }

    void SetLimitRotationPieceData(const ::RotationPieceData& data);
    void SetInitialRotation();
    void SetRotationLimits();
    void Refresh();  // after the tuning changed
    void AttachAndLockAngularMotion(RigidBody& body);
    void DisableJoint();
    void RemoveJoint();

    FIELDS(_piece, _disabled)

protected:
    void OnUpdate() override;

private:
    void SetUpJoint();

    Link<Piece> _piece;
    Link<AngularJoint> _joint;  // made when it is first needed
    ::RotationPieceData _rotationPieceData;
    bool _disabled = false, _isJointAttached = false;
};
