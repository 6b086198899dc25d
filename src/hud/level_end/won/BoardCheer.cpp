/*
 * Makes the balls of a won board hop for a while and throws confetti from two sides. OnEnable
 * finds the pieces and notes the start time, LateUpdate works out a height for each ball from the
 * time passed, and OnDisable sets the looks down again. Without a gameplay object, nothing is
 * thrown or lifted.
 */
#include "hud/level_end/won/BoardCheer.h"

#include "core/services/ServiceLocator.h"
#include "engine/scene/World.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "pieces/Piece.h"
#include "pieces/looks/PieceRenderer.h"
#include "pieces/making/PiecesManager.h"
#include "presentation/camera/RigCameraController.h"
#include "presentation/effects/ParticlesManager.h"

REGISTER_COMPONENT(BoardCheer);

void BoardCheer::OnEnable() {
    const auto* gameplay = World::FindFirst<LevelsBasedGameplay>();
    _piecesManager = gameplay ? &gameplay->PiecesManager() : nullptr;
    _startTime = Clock::Now();
    if (gameplay) ThrowConfetti(gameplay->CameraController().GetCameraPos());
}

// From the lower corners of the room that is seen.
void BoardCheer::ThrowConfetti(const Vec3& camera) const {
    constexpr float kAside = 3, kBelow = 5, kUntilItLies = 4;
    auto* particles = ServiceLocator::GetService<ParticlesManager>();
    // With the camera at x 0 and y 0, the two bursts start at (-3, -5) and (3, -5).
    for (const float side : {-kAside, kAside})
        particles->SpawnParticle(ParticlesManager::EParticleType::WIN_PIECE, {camera.x + side, camera.y - kBelow, 0},
                                 kUntilItLies);
}

// Each begins at its own moment, and ends on the ground.
void BoardCheer::LateUpdate() {
    constexpr int kRhythms = 5;
    const float time = float(Clock::Now() - _startTime);
    Lift([&](std::size_t ball) {
        // At a jump time of 0.45, neighbours start 0.09 apart, and index 5 is in step with index 0
        // again.
        const float own = time - _jumpTime * float(ball % kRhythms) / kRhythms;
        const float share = own / _jumpTime - std::floor(own / _jumpTime);
        // A jump begins only if it can end before _duration: at 1.9 of 1.8 the ball stays down, so
        // none is cut off in the air.
        const bool isJumping = own > 0 && own + (1 - share) * _jumpTime < _duration;
        // A parabola: 0 at both ends of the jump, the full height at share 0.5, and three quarters
        // of it at 0.25.
        return isJumping ? _jumpHeight * 4 * share * (1 - share) : 0;
    });
}

void BoardCheer::OnDisable() {
    Lift([](std::size_t) { return 0.f; });
}

template <class HeightOf>
void BoardCheer::Lift(HeightOf heightOf) const {
    if (!_piecesManager) return;
    const auto& pieces = _piecesManager->GameplayPieces();
    // Measured from the piece's own position each time, so the lifts do not add up and a height of
    // 0 puts the look back exactly.
    for (std::size_t i = 0; i < pieces.size(); ++i)
        if (pieces[i]->IsBall() && !pieces[i]->PieceLogic().IsInShooter())
            pieces[i]->PieceRenderer().Owner().SetPosition(pieces[i]->Owner().Position() + Vec3(0, heightOf(i), 0));
}
