/*
 * Carries a piece to the place of its merge through its physics body, one physics step at a time,
 * and calls back on arrival. Play only starts the matching animation; the motion is the routine's.
 */
#include "pieces/looks/MoveAndRotateEffect.h"

#include "pieces/Piece.h"
#include "pieces/body/PiecePhysics.h"
#include "presentation/animation/AnimatorWrapper.h"

void MoveAndRotateEffect::Play() { _animatorWrapper.PlayAnimation("BeforeMerge"); }

Routine MoveAndRotateEffect::MoveAndRotateRoutine(Component& host, Vec3 mergePosition, Quat mergeRotation,
                                                  float timeToMerge, AnimationCurve curve,
                                                  std::function<void()> callback) {
    PiecePhysics& physics = _piece.PiecePhysics();
    // The start is read once, so that the curve alone decides each pose and steps do not add up.
    const Vec3 position = physics.Position();
    const Quat rotation = physics.Rotation();
    for (float time = 0; time < timeToMerge;) {
        // Time advances before the curve is read, so the last step samples it at 1 or slightly
        // beyond. A time of 0 or less skips the loop and calls back at once.
        time += Clock::kPhysicsStep;
        const float share = curve.Evaluate(time / timeToMerge);
        physics.MoveTo(Lerp(position, mergePosition, share));
        physics.RotateTo(Slerp(rotation, mergeRotation, share));
        co_await PhysicsStep();
    }
    callback();
}
