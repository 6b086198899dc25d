/*
 * Spins the look of a piece in smoke until the animation handler reports that the turning is over.
 * Play starts the handler, and RotationRoutine does the turning frame by frame; the two share the
 * _rotating flag, which EndRotation clears. The routine spawns the smoke once, at its start.
 */
#include "pieces/looks/PowerupActivationEffect.h"

#include "core/services/ServiceLocator.h"
#include "pieces/Piece.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/looks/PieceRenderer.h"
#include "presentation/animation/RotationHelper.h"
#include "presentation/effects/ParticlesManager.h"

PowerupActivationEffect::PowerupActivationEffect(Piece& piece, AnimatorWrapper& animatorWrapper)
    : _afterMergeHandler(animatorWrapper),
      _piece(piece),
      _particlesManager(ServiceLocator::GetService<ParticlesManager>()) {}

void PowerupActivationEffect::Play(std::function<void()> callback) {
    // The second callback stops the spin; the caller's own goes to the handler as the last.
    _afterMergeHandler.Play(
        {}, [this] { EndRotation(); }, std::move(callback));
}

Routine PowerupActivationEffect::RotationRoutine(Component& host, Quat fromRotation, Vec3 axis) {
    // Set here, so an EndRotation that comes before the routine has begun doesn't stop it.
    _rotating = true;
    GenerateSmokeFx();
    while (_rotating) {
        // The angle is absolute, not a step added each frame: 90 degrees become about 1.57
        // radians, applied afresh to fromRotation.
        const float angle = glm::radians(_piece.PieceRenderer().RotationHelper()->RotationAngle());
        // The body is held unturned each frame while only the look spins.
        _piece.PiecePhysics().SetRotation(kNoRotation);
        _piece.PieceRenderer().RotateTo(fromRotation * glm::angleAxis(angle, axis));
        co_await NextFrame();
    }
}

namespace {
// Takes the Ref by value since the wait may outlast the piece; both objects are tested before the
// scale is copied.
Task<> MakeAsLarge(Task<Ref<SceneObject>> spawning, Ref<Piece> piece) {
    const Ref<SceneObject> smoke = co_await spawning;
    if (smoke && piece) smoke->SetWorldScale(piece->Owner().WorldScale());
}
}  // namespace

void PowerupActivationEffect::GenerateSmokeFx() {
    constexpr float kSmokeSeconds = 2.5f;
    if (!_particlesManager) return;
    const PieceRenderer& renderer = _piece.PieceRenderer();
    MakeAsLarge(_particlesManager->SpawnMergeParticle(ParticlesManager::EMergeType::MERGE_1, renderer.PieceMaterial(),
                                                      renderer.GetParticlesColor(), _piece.PiecePhysics().Position(),
                                                      kSmokeSeconds),
                _piece);
}
