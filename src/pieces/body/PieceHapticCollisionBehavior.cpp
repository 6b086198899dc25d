/*
 * Asks for a haptic when a shot piece first hits something or an idle one hits at speed. State
 * changes arm it, collisions fire it, and updates run down a waiting time for each object hit, so
 * that lasting contact doesn't buzz without pause.
 */
#include "pieces/body/PieceHapticCollisionBehavior.h"

#include "core/services/ServiceLocator.h"
#include "engine/physics/Contact.h"
#include "pieces/PieceLogic.h"
#include "pieces/body/PiecePhysics.h"
#include "presentation/audio/HapticManager.h"

REGISTER_COMPONENT(PieceHapticCollisionBehavior);

void PieceHapticCollisionBehavior::OnInit() {
    _collisionInfos.clear();
    _isFalling = false;
    _hapticManager = ServiceLocator::GetService<HapticManager>();
}

void PieceHapticCollisionBehavior::OnPieceStateChanged() {
    // Only set here, never cleared, so the hit still counts if the piece has left the falling
    // state by then.
    if (_pieceLogic->IsFalling()) _isFalling = true;
}

// The first thing that a shot ball hits is always felt.
void PieceHapticCollisionBehavior::OnCollision(const Contact& contact) {
    const Vec3 velocity = _piecePhysics->Velocity();
    // Both sides are squares, which saves the root: a velocity of (3, 4, 0) gives 25.
    const bool isFast = glm::dot(velocity, velocity) > _sqrBallVelocityForCollision;
    // The exchange stands first so that the flag is used up by whichever hit comes first.
    if (std::exchange(_isFalling, false) || (_pieceLogic->IsIdle() && isFast)) AddHaptic(contact);
}

void PieceHapticCollisionBehavior::AddHaptic(const Contact& contact) {
    SceneObject& other = contact.other;
    const bool isTracked =
        std::ranges::any_of(_collisionInfos, [&](const CollisionInfo& info) { return info.gameObject == &other; });
    // A repeated hit does not restart the waiting time.
    if (isTracked) return;
    _collisionInfos.push_back({other, _hapticTimeBetweenCollisions});
    if (_hapticManager) _hapticManager->AddCollisionEnter();
}

void PieceHapticCollisionBehavior::OnUpdate() {
    if (_collisionInfos.empty()) return;
    for (CollisionInfo& info : _collisionInfos) info.time -= Clock::Delta();
    std::erase_if(_collisionInfos, [](const CollisionInfo& info) { return info.time < 0; });
}
