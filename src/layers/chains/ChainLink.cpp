/*
 * Ties a link to its neighbour or anchor by hinge joints, lets it go and throws it off when the
 * chain breaks. A link nailed to an anchor is hidden and its collider is off; letting it go brings
 * back its look but not its collider, which the chain turns on itself.
 */
#include "layers/chains/ChainLink.h"

#include "engine/base/Random.h"

REGISTER_COMPONENT(ChainLink);
REGISTER_COMPONENT(LinkV2);

static void Tie(HingeJoint& joint, RigidBody* to) {
    joint.Connect(to);
    joint.SetEnabled(true);
}

void ChainLink::Attach(ChainLink& before) { Tie(*_joint1, before._rigidBody.Get()); }

void ChainLink::AttachLast(::RigidBody* anchor) {
    _joint2 = Owner().AddComponent<HingeJoint>();
    Nail(*_joint2, anchor);
}

void ChainLink::Nail(HingeJoint& joint, ::RigidBody* anchor) {
    joint.SetAnchor(Vec3(0));
    Tie(joint, anchor);
    _collider->SetEnabled(false);
    _ring->SetActive(false);
    _side->SetActive(false);
}

void ChainLink::LetGo(bool ofBefore, bool ofAfter) {
    if (ofBefore) _joint1->SetEnabled(false);
    // Only a last link that was tied to its anchor has a second joint.
    if (ofAfter && _joint2) _joint2->SetEnabled(false);
    SetHorizontal(_horizontal);
    _rigidBody->WakeUp();
}

void ChainLink::SetHorizontal(bool horizontal) {
    _horizontal = horizontal;
    _ring->SetActive(!horizontal);
    _side->SetActive(horizontal);
}

void ChainLink::BreakJointsAndExplode() {
    constexpr float kRadius = 5;
    _collider->SetEnabled(false);
    // The joints go first, or they would hold the link back against the push.
    LetGo(true, true);
    _rigidBody->AddExplosionForce(_explosionForce, Owner().Position(), kRadius, _upwardsModifier);
}

void LinkV2::BreakJointsAndExplode() {
    LetGo(true, true);
    // Straight up is 90: a deviation of 30 gives an angle from 60 to 120 degrees.
    const float angle = glm::radians(90 + Random::Range(-_deviationAngle, _deviationAngle));
    const float force = Random::Range(_minExplosionForce, _maxExplosionForce);
    RigidBody().AddForce(Vec3(std::cos(angle), std::sin(angle), 0) * force, _explosionForceMode);
}

ChainLinkDef ChainLink::CreateLinkDef() const {
    return {Owner().Position(), Owner().Rotation(), _horizontal, _collider->IsEnabled()};
}
