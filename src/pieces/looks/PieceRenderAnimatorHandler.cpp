/*
 * Runs the timed scenes of a piece by handing each to an effect object built in Awake. A scene
 * first reserves the piece and locks its physics under a key, then starts the effect with this
 * component as host. When the effect reports its end, the same key releases the piece, and only
 * then is the caller told. Creation differs: it has no callback and is released by a timer.
 * Spawning and disappearing are plain animations that reserve nothing.
 */
#include "pieces/looks/PieceRenderAnimatorHandler.h"

#include "engine/animation/AwaitedEvents.h"
#include "engine/tasks/Routine.h"
#include "pieces/Piece.h"
#include "pieces/body/PieceCollider.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/effects/CreationAnimationEffect.h"
#include "pieces/effects/SuckNSpitEffect.h"
#include "pieces/looks/MoveAndRotateEffect.h"
#include "pieces/looks/PowerupActivationEffect.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "presentation/camera/CameraImpulseSource.h"

REGISTER_COMPONENT(PieceRenderAnimatorHandler);
AWAITS_EVENTS(PieceRenderAnimatorHandler, AfterMergeAnimationHandler::EventLaunchExplosion,
              AfterMergeAnimationHandler::EventRotationFinish);

PieceRenderAnimatorHandler::PieceRenderAnimatorHandler() = default;
PieceRenderAnimatorHandler::~PieceRenderAnimatorHandler() = default;

// Builds the effects, which keep using the piece and animator linked here, so both links must be
// set by now. The scenes use the effects without a test, and so must not be called earlier.
void PieceRenderAnimatorHandler::Awake() {
    Piece& piece = *_piece;
    AnimatorWrapper& animator = *_animatorWrapper;
    _moveEffect = std::make_unique<MoveAndRotateEffect>(piece, animator);
    _suckNSpitEffect = std::make_unique<SuckNSpitEffect>(piece);
    _creationAnimationEffect =
        std::make_unique<CreationAnimationEffect>(piece, animator, Owner().GetComponent<CameraImpulseSource>());
    _powerUpActivationEffect = std::make_unique<PowerupActivationEffect>(piece, animator);
}

// Stops the routines that run on this component, the host that the effects and the creation timer
// are given.
void PieceRenderAnimatorHandler::DeInit() { Routines::StopAll(*this); }

// --- in the launcher
void PieceRenderAnimatorHandler::PlaySpawn() { _animatorWrapper->PlayAnimation("Spawn"); }
void PieceRenderAnimatorHandler::PlayDisappearAnimation() { _animatorWrapper->PlayAnimation("Disappear"); }

// --- merging
void PieceRenderAnimatorHandler::MoveAndRotate(const Vec3& position, const Quat& rotation, float time,
                                               const AnimationCurve& curve, Callback callback) {
    // The key must be the one used for the release below.
    _piece->ReserveAndLockPhysics(Moving);
    _moveEffect->Play();
    _moveEffect->MoveAndRotateRoutine(*this, position, rotation, time, curve, [this, callback = std::move(callback)] {
        // The piece is freed and brought to rest before the caller hears of it, so the callback
        // may reserve it again or start another scene.
        _piece->UnReserveAndUnlockPhysics(Moving);
        _piece->PiecePhysics().ResetVelocity();
        callback();
    });
}

void PieceRenderAnimatorHandler::PerformCreationAnimation(const Vec3& rotationAxis, const Vec3& targetScale,
                                                          int chainStep) {
    _piece->ReserveAndLockPhysics(Creating);
    _creationAnimationEffect->CreateRotationRoutine(*this, rotationAxis);
    _creationAnimationEffect->CreationScaleRoutine(*this, targetScale);
    _creationAnimationEffect->Play(chainStep);
    // The hold lasts exactly the set duration, whatever the effect's own routines are doing.
    // Anyone who changes how long the creation effect runs should look at this duration too.
    CallAfter(*this, _creationAnimDurationSec, [this] { _piece->UnReserveAndUnlockPhysics(Creating); });
}

// --- power-ups
void PieceRenderAnimatorHandler::PerformPowerUpActivationAnimation(const std::string& reason, const Quat& fromRotation,
                                                                   const Vec3& rotationAxis, Callback callback) {
    // The caller chooses the key here, so it can tell one kind of activation from another.
    _piece->ReserveAndLockPhysics(reason);
    // Comes after the lock, so that collisions are on while the piece spins in place.
    _piece->PiecePhysics().EnableCollisions(true);
    _powerUpActivationEffect->RotationRoutine(*this, fromRotation, rotationAxis);
    // The reason is captured by copy: the parameter is a reference, and the caller's string may be
    // gone by the time the animation ends.
    _powerUpActivationEffect->Play([this, reason, callback = std::move(callback)] {
        _piece->UnReserveAndUnlockPhysics(reason);
        callback();
    });
}

void PieceRenderAnimatorHandler::GeneratePowerUpSmokeFx() { _powerUpActivationEffect->GenerateSmokeFx(); }

// --- portals
void PieceRenderAnimatorHandler::Suck(float time, float waitBeforeSpit, const AnimationCurve& curve,
                                      const Vec3& targetPosition, const Vec3& targetScale, PieceCallback callback) {
    // The first half of a trip through a portal. The callback receives the piece itself, already
    // released, so the caller can go on to Spit, which reserves it afresh under its own key.
    _piece->ReserveAndLockPhysics(Sucking);
    SoundsSystem::Play(SoundIds::Portal(true));
    _suckNSpitEffect->SuckOrSpit(*this, targetPosition, targetScale, time, waitBeforeSpit, curve,
                                 [this, callback = std::move(callback)] {
                                     _piece->UnReserveAndUnlockPhysics(Sucking);
                                     callback(*_piece);
                                 });
}

void PieceRenderAnimatorHandler::Spit(float time, const AnimationCurve& curve, const Vec3& originPosition,
                                      const Vec3& targetPosition, const Vec3& targetScale, PieceCallback callback) {
    _piece->ReserveAndLockPhysics(Spitting);
    // The piece has to stand at the origin before the effect starts, so that it comes out of that
    // place and not from where it was sucked in.
    _piece->PiecePhysics().SetPosition(originPosition);
    SoundsSystem::Play(SoundIds::Portal(false));
    // The same effect as in Suck, but with a wait of 0, as nothing follows that would have to be
    // delayed.
    _suckNSpitEffect->SuckOrSpit(*this, targetPosition, targetScale, time, 0, curve,
                                 [this, callback = std::move(callback)] {
                                     _piece->UnReserveAndUnlockPhysics(Spitting);
                                     callback(*_piece);
                                 });
}
