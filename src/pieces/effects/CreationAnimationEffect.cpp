/*
 * Accompanies the birth of a merged piece. Play starts the animation, whose events set off the
 * burst, stop the rotation and at last let the body idle. Two routines can run beside it: one
 * turns the picture until the animation clears _rotating, the other grows the body. The callbacks
 * hold a pointer to this object, so it must stay in place while the animation can still call them.
 */
#include "pieces/effects/CreationAnimationEffect.h"

#include "core/services/ServiceLocator.h"
#include "core/util/SceneObjectExtensions.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/merge/MergePieceData.h"
#include "pieces/Piece.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/looks/PieceRenderer.h"
#include "presentation/animation/RotationHelper.h"
#include "presentation/camera/CameraImpulseSource.h"
#include "presentation/effects/ParticlesManager.h"

namespace {
constexpr float kBirthSize = 0.8f;  // of the full one

// In front of the same camera as the piece, and as large. The piece may be gone when the effect arrives.
Task<> ShowLike(Task<Ref<SceneObject>> spawning, int layer, Vec3 size) {
    // Layer and size were passed by value before this wait, so nothing after it touches the piece.
    const Ref<SceneObject> particles = co_await spawning;
    if (!particles) co_return;
    SceneObjectExtensions::SetLayerRecursive(*particles, layer);
    particles->SetWorldScale(size);
}
}  // namespace

CreationAnimationEffect::CreationAnimationEffect(Piece& piece, AnimatorWrapper& animatorWrapper,
                                                 CameraImpulseSource* cameraImpulseSource)
    : _cameraImpulseSource(cameraImpulseSource),
      _particlesManager(ServiceLocator::GetService<ParticlesManager>()),
      _mergePieceData(ServiceLocator::GetService<GameSettings>()->GameData().MergeData()),
      _afterMergeHandler(animatorWrapper),
      _piece(piece) {}

void CreationAnimationEffect::Play(int chainReactionStep) {
    // Kept in a member, because the explosion event that reads it comes later.
    _currentChainReactionStep = chainReactionStep;
    _afterMergeHandler.Play([this] { CreationExplosion(); }, [this] { CreationRotationFinished(); },
                            [this] { AnimationEnds(); });
}

void CreationAnimationEffect::CreationExplosion() {
    constexpr float kParticlesSeconds = 2.5f;
    const ChainReactionData& step = _mergePieceData.GetChainReactionData(_currentChainReactionStep);
    PiecePhysics& physics = _piece.PiecePhysics();
    if (_particlesManager)
        ShowLike(_particlesManager->SpawnMergeParticle(step.mergeFxStep, _piece.PieceRenderer().PieceMaterial(),
                                                       _piece.PieceRenderer().GetParticlesColor(), physics.Position(),
                                                       kParticlesSeconds),
                 _piece.Owner().Layer(), physics.Scale());

    if (_cameraImpulseSource && step.HasCameraImpulse()) {
        _cameraImpulseSource->sustainTime = step.DurationCameraImpulse();
        _cameraImpulseSource->signal = step.CameraImpulse();
        _cameraImpulseSource->GenerateImpulse();
    }

    // The body collides and moves again from the burst on, not only from the end of the animation.
    // Pieces in the interface or being eaten are left as they are.
    if (_piece.IsUI() || _piece.PieceLogic().IsEaten()) return;
    physics.EnableCollisions(true);
    physics.SetIsKinematic(false);
}

// Also when something else plays before its time: that, or who eats it, then holds the body.
void CreationAnimationEffect::AnimationEnds() {
    const bool isHeld = _piece.PieceLogic().CurrentState() == PieceLogic::States::RESERVED;
    // Idle would make the body dynamic and put it on the layer of the board, taking it from
    // whoever holds it.
    if (!_piece.IsUI() && !_piece.PieceLogic().IsEaten() && !isHeld) _piece.PiecePhysics().Idle();
}

// --- beside the animation
Routine CreationAnimationEffect::CreateRotationRoutine(Component& host, Vec3 rotationAxis) {
    // A zero axis has no direction and cannot be normalized.
    if (rotationAxis == Vec3(0)) co_return;
    _rotating = true;
    // At most two seconds, in case the event that clears _rotating does not come. With the event
    // the picture keeps its last angle; when the time runs out it gets 360, which looks the same
    // as 0.
    for (float budget = 2; budget > 0; budget -= Clock::Delta()) {
        Rotate(rotationAxis, _piece.PieceRenderer().RotationHelper()->RotationAngle());
        co_await NextFrame();
        if (!_rotating) co_return;
    }
    Rotate(rotationAxis, 360);
}

void CreationAnimationEffect::Rotate(const Vec3& axis, float degrees) {
    // The body is set straight each time, so that a turn from physics does not add to that of the
    // picture.
    _piece.PiecePhysics().SetRotation(kNoRotation);
    _piece.PieceRenderer().RotateTo(glm::angleAxis(glm::radians(degrees), glm::normalize(axis)));
}

// In physics steps, so that its neighbours are pushed softly.
Routine CreationAnimationEffect::CreationScaleRoutine(Component& host, Vec3 targetScale) {
    constexpr float kSecondsBeforeGrowth = 0.1f;
    _piece.PiecePhysics().SetWorldScale(targetScale * kBirthSize);
    co_await Seconds(kSecondsBeforeGrowth);
    const float duration = _mergePieceData.afterMergeScaleUpTime;
    // Starts one step in, since the birth size is already showing. With a step of 0.02 and a
    // duration of 0.1, the first share is 0.2 and the size 0.84 of the target. A duration of 0
    // skips the loop.
    for (float time = Clock::kPhysicsStep; time < duration; time += Clock::kPhysicsStep) {
        _piece.PiecePhysics().SetWorldScale(Lerp(targetScale * kBirthSize, targetScale, time / duration));
        co_await PhysicsStep();
    }
    // The loop ends before the share reaches 1, so the full size is set here.
    _piece.PiecePhysics().SetWorldScale(targetScale);
}
