/*
 * Takes the rigid body and collider of a piece through its states. Each state method combines
 * layer, kinematic flag, gravity, collisions, freezes and material through the small setters
 * further down, and sets only what it needs, so the rest carries over from the state before.
 * Contacts go to three handler lists, which Init extends and Reset empties. Drag is kept as two
 * pairs, the piece's own and that of its surroundings, and the body gets the higher value of each.
 */
#include "pieces/body/PiecePhysics.h"

#include "core/services/BreadcrumbsLogger.h"
#include "core/util/Layers.h"
#include "pieces/body/PieceCollider.h"

REGISTER_COMPONENT(PiecePhysics);

// --- its states

void PiecePhysics::Init(Piece& piece, ContactHandler onBegin, ContactHandler onStay, ContactHandler onEnd) {
    _pieceCollider->Init(piece);
    // Handlers are appended, not replaced: two calls of Init without a Reset between them would
    // leave both sets listening.
    OnCollision.push_back(std::move(onBegin));
    OnCollisionInStay.push_back(std::move(onStay));
    OnCollisionExxit.push_back(std::move(onEnd));
    ResetConstraints();
    ActivePhysics();
}

void PiecePhysics::Reset(float drag, float angularDrag) {
    OnCollision.clear();
    OnCollisionInStay.clear();
    OnCollisionExxit.clear();
    Owner().SetPlace(Vec3(0), kNoRotation);
    // Cleared as well, because a higher drag left from the surroundings would win over the new one
    // in ApplyDrag.
    SetDragAround(0, 0);
    _rigidBody->SetLift(Vec3(0));
    SetDrag(drag, angularDrag);
    ResetLayer();
    ResetVelocity();
    ResetConstraints();
    ActivePhysics();
}

// Gravity, velocity and collisions stay as they are; Unlock therefore switches collisions on
// itself before it calls this.
void PiecePhysics::Idle() {
    ChangeLayer(Layers::PIECE_INT);
    SetIsKinematic(false);
    ResetConstraints();
}

void PiecePhysics::InShooter() {
    ChangeLayer(Layers::PIECE_SHOOTER_INT);
    ActiveGravity(false);
    SetIsKinematic(true);
    // Replaces the usual freeze of z alone: only movement along x stays free until Shoot resets
    // the constraints.
    _rigidBody->SetFreezes(Freeze::All & ~Freeze::PositionX);
    _pieceCollider->SetMaterial(_shooterMaterial.Get());
}

void PiecePhysics::Shoot(const Vec3& startVelocity) {
    // The old velocity goes first and VelocityChange ignores mass, so the piece leaves with
    // startVelocity whatever it weighs. The body must be dynamic before the force is added, as a
    // kinematic one does not respond to forces.
    ResetVelocity();
    SetIsKinematic(false);
    ActiveGravity(true);
    ChangeLayer(Layers::PIECE_INT);
    _pieceCollider->SetMaterial(_ballMaterial.Get());
    ResetConstraints();
    _rigidBody->AddForce(startVelocity, ForceMode::VelocityChange);
}

void PiecePhysics::InitForUi() {
    SetIsKinematic(true);
    EnableCollisions(false);
    ChangeLayer(Layers::UI_INT);
}

void PiecePhysics::ResetFromUi() {
    SetIsKinematic(false);
    // Without a collider there is nothing to enable or to put on a layer, so only the kinematic
    // flag has been reset by then.
    if (!_pieceCollider || !_pieceCollider->Collider()) {
        BreadcrumbsLogger::Log("PiecePhysics::ResetFromUi - PieceCollider is null");
        return;
    }
    EnableCollisions(true);
    ChangeLayer(Layers::PIECE_INT);
}

void PiecePhysics::Lock(int layer) {
    EnableCollisions(false);
    ChangeLayer(layer);
    ResetVelocity();
    SetIsKinematic(true);
}

void PiecePhysics::Unlock() {
    EnableCollisions(true);
    Idle();
}

// One that shows itself turned at random goes on turning until the drag has stopped it.
void PiecePhysics::PrepareForPreviewInSpawner(bool randomStartRotation) {
    constexpr float kSpinDiesOut = 10;
    Owner().SetLayer(Layers::PIECE_SHOOTER_INT);
    EnableCollisions(false);
    ActiveGravity(false);
    if (randomStartRotation)
        _rigidBody->SetAngularDrag(kSpinDiesOut);
    else
        SetIsKinematic(true);
}

void PiecePhysics::PrepareForSpawnFromSpawner(float angularDrag, const Vec3& startVelocity) {
    ResetVelocity();
    ActiveGravity(true);
    ChangeLayer(Layers::PIECE_INT);
    EnableCollisions(true);
    // The kinematic flag tells which preview came before. A still one kept its angular drag and
    // only has to become dynamic; a spinning one was given 10 and needs the value for play again.
    // That value goes straight to the body, so AngularDrag() does not report it.
    if (_rigidBody->IsKinematic())
        SetIsKinematic(false);
    else
        _rigidBody->SetAngularDrag(angularDrag);
    _rigidBody->AddForce(startVelocity, ForceMode::VelocityChange);
}

void PiecePhysics::EnterLoadingState() {
    ActiveGravity(false);
    SetIsKinematic(true);
}

void PiecePhysics::ExitLoadingState() {
    ActiveGravity(true);
    SetIsKinematic(false);
}

// --- one thing at a time

void PiecePhysics::ResetConstraints() { _rigidBody->SetFreezes(Freeze::PositionZ); }

void PiecePhysics::ActivePhysics() {
    ActiveGravity(true);
    SetIsKinematic(false);
    EnableCollisions(true);
}

void PiecePhysics::ResetLayer() { ChangeLayer(Layers::PIECE_INT); }

void PiecePhysics::ResetVelocity() {
    _rigidBody->SetVelocity(Vec3(0));
    _rigidBody->SetAngularVelocity(Vec3(0));
}

void PiecePhysics::SetDrag(float drag, float angularDrag) {
    _drag = drag;
    _angularDrag = angularDrag;
    ApplyDrag();
}

void PiecePhysics::SetDragAround(float drag, float angularDrag) {
    _dragAround = drag;
    _angularDragAround = angularDrag;
    ApplyDrag();
}

// One that sticks to a wall stays there when the water rises.
void PiecePhysics::ApplyDrag() {
    // The higher value counts, not the sum: 1 of its own in surroundings of 3 gives 3, and 10 of
    // its own stays 10.
    _rigidBody->SetDrag(std::max(_drag, _dragAround));
    _rigidBody->SetAngularDrag(std::max(_angularDrag, _angularDragAround));
}

void PiecePhysics::SetIsKinematic(bool isKinematic) {
    if (!_rigidBody) {
        BreadcrumbsLogger::Log("PiecePhysics::SetIsKinematic - rigidbody is null");
        return;
    }
    _rigidBody->SetKinematic(isKinematic);
    // The detection mode changes along with the flag. Setting the flag directly on the rigid body
    // would leave the mode of the other kind in place.
    _rigidBody->SetDetection(isKinematic ? CollisionDetection::ContinuousSpeculative : CollisionDetection::Continuous);
}

void PiecePhysics::EnableCollisions(bool enable) { _pieceCollider->EnableCollisions(enable); }

// The layer is set on the object that holds the collider; without a collider the call does
// nothing.
void PiecePhysics::ChangeLayer(int layer) {
    if (const Collider* collider = _pieceCollider->Collider()) collider->Owner().SetLayer(layer);
}

void PiecePhysics::FreezeRotation(bool freeze) {
    const int freezes = _rigidBody->Freezes();
    // Both ways keep the position bits, so the freeze of z survives. Freeing drops every rotation
    // bit, whoever set it.
    _rigidBody->SetFreezes(freeze ? freezes | Freeze::Rotation : freezes & Freeze::Position);
}

void PiecePhysics::AddForce(float force, const Vec3& direction, ForceMode mode) {
    _rigidBody->AddForce(direction * force, mode);
}

// What is light flies as fast as a ball then: any faster it would go through the border.
void PiecePhysics::Explode(float force, const Vec3& center, float radius) {
    constexpr float kMassOfBall = 20;
    // With a force of 100, a mass of 20 gets 100 and a mass of 5 gets 25, so force divided by mass
    // is 5 for both.
    const float strength = _modifyExplosionForceByMass ? force * PieceMass() / kMassOfBall : force;
    _rigidBody->AddExplosionForce(strength, center, radius);
}

bool PiecePhysics::IsVelocityBiggerThan(float speed) const {
    const Vec3 velocity = Velocity();
    // Compares squares to spare the root. An equal speed counts as bigger, so a limit of 0 is met
    // even at rest.
    return glm::dot(velocity, velocity) >= speed * speed;
}

// --- what it touches

// Whoever listens may take the piece off the board, and all listeners with it.
static void Tell(const std::vector<PiecePhysics::ContactHandler>& handlers, const Contact& contact) {
    // The size is read anew each round, so a handler that clears the list ends the loop. The copy
    // keeps the running function alive when its entry is destroyed.
    for (std::size_t i = 0; i < handlers.size(); ++i) {
        const PiecePhysics::ContactHandler handler = handlers[i];
        handler(contact);
    }
}

void PiecePhysics::OnContactEnter(const Contact& contact) { Tell(OnCollision, contact); }
void PiecePhysics::OnContactStay(const Contact& contact) { Tell(OnCollisionInStay, contact); }
void PiecePhysics::OnContactExit(const Contact& contact) { Tell(OnCollisionExxit, contact); }
