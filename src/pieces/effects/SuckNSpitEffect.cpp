/*
 * Moves and scales a piece from its present state to a target in physics steps, with one curve for
 * both, then waits if asked and calls back.
 */
#include "pieces/effects/SuckNSpitEffect.h"

#include "pieces/Piece.h"
#include "pieces/body/PiecePhysics.h"

Routine SuckNSpitEffect::SuckOrSpit(Component& host, Vec3 targetPos, Vec3 targetScale, float timeToAnim,
                                    float waitTimeBeforeSpit, AnimationCurve animationCurve,
                                    std::function<void()> animationFinishCallback) {
    PiecePhysics& physics = _piece.PiecePhysics();
    const Vec3 sourcePos = physics.Position(), sourceScale = physics.Scale();
    for (float time = 0; time < timeToAnim;) {
        // Time advances first, so the last round evaluates the curve at 1: a step of 0.02 and a
        // time of 0.05 give 0.4, 0.8 and 1.
        time += Clock::kPhysicsStep;
        const float share = animationCurve.Evaluate(Clamp01(time / timeToAnim));
        physics.MoveTo(Lerp(sourcePos, targetPos, share));
        physics.SetWorldScale(Lerp(sourceScale, targetScale, share));
        co_await PhysicsStep();
    }
    if (waitTimeBeforeSpit > 0) co_await Seconds(waitTimeBeforeSpit);
    if (animationFinishCallback) animationFinishCallback();
}
