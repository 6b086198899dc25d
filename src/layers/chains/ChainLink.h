#pragma once
#include "engine/animation/Animator.h"
#include "engine/physics/joints/HingeJoint.h"
#include "layers/chains/ChainDefs.h"

// One link of a chain, a small body of its own. Every other one shows its side.
class ChainLink : public Component {
public:
    static constexpr AnimatorName DestroyParam = "Destroy";

    ::RigidBody& RigidBody() const { return *_rigidBody; }
    ::Collider& Collider() const { return *_collider; }

    void Attach(ChainLink& before);
    void AttachFirst(::RigidBody* anchor) { Nail(*_joint1, anchor); }
    void AttachLast(::RigidBody* anchor);
    void LetGo(bool ofBefore, bool ofAfter);
    void SetHorizontal(bool horizontal);
    void Disappear() { _animator->SetFlag(DestroyParam, true); }
    virtual void BreakJointsAndExplode();
    ChainLinkDef CreateLinkDef() const;

    FIELDS(_joint1, _rigidBody, _ring, _side, _collider, _animator, _explosionForce, _upwardsModifier)

private:
    void Nail(HingeJoint& joint, ::RigidBody* anchor);  // by its middle, out of sight; none is the board itself

    Link<HingeJoint> _joint1;  // to the one before
    Link<HingeJoint> _joint2;  // of the last one, to what holds it
    Link<::RigidBody> _rigidBody;
    Link<SceneObject> _ring, _side;
    Link<::Collider> _collider;
    Link<Animator> _animator;
    float _explosionForce = 0, _upwardsModifier = 0;
    bool _horizontal = false;
};

// Flies up and a little aside when its chain bursts.
class LinkV2 : public ChainLink {
public:
    void BreakJointsAndExplode() override;

    FIELDS_OF(ChainLink, _minExplosionForce, _maxExplosionForce, _deviationAngle, _explosionForceMode)

private:
    float _minExplosionForce = 0, _maxExplosionForce = 0;
    float _deviationAngle = 0;  // in degrees
    ForceMode _explosionForceMode = ForceMode::VelocityChange;
};
