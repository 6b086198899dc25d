/*
 * Declares the look of a star, which reports its progress through callbacks instead of acting on
 * the board itself. Init comes first, as it sets the range, the links for the spin and the
 * counter; Trigger then starts the animation, and the private event methods pass its stages on.
 */
#pragma once
#include <functional>

#include "engine/animation/Animator.h"
#include "engine/tasks/Routine.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"

class PieceRenderer;
class RotationHelper;

// How a star looks: it spins, spreads its light, and is gone with the flash.
class PieceLayerStarRenderer : public PieceLayerRenderer {
public:
    using Callback = std::function<void()>;
    static constexpr AnimatorName AffectedByStar = "AffectedByStar", UnAffectedByStar = "UnAffectedByStar",
                                  Trigger1 = "Trigger";

    void Init(float radius, PieceRenderer& pieceRenderer);
    // Replaces the callbacks of an earlier call, even those not yet used.
    void Trigger(Callback onTriggerDone, Callback onAnimationDone, Callback onChangeColorStart);
    void OnAffectedByStar();  // by another one
    void OnUnAffectedByStar();

    FIELDS_OF(PieceLayerRenderer, _animator, _range, _spreadFX)
    METHODS(OnChangeColorStart, AnimationHaveTriggered, OnAnimationEnd, StartFollowingRotationFromHelper)

private:
    void OnChangeColorStart() { Call(_onChangeColorStart); }
    void AnimationHaveTriggered();
    void OnAnimationEnd() { Call(_onAnimationDone); }
    // Starts the routine and returns at once; the turning goes on by itself.
    void StartFollowingRotationFromHelper() { FollowRotation(); }
    Routine FollowRotation();
    // Empties the field before it calls, so a callback runs once and may set a new one; an empty
    // one is passed over.
    static void Call(Callback& callback);

    Link<Animator> _animator;
    Link<SceneObject> _range;  // shows how far it reaches
    Link<SceneObject> _spreadFX;
    Link<PieceRenderer> _pieceRenderer;
    Link<RotationHelper> _rotationHelper;
    int _affectedCounter = 0;
    Callback _onTriggerDone, _onAnimationDone, _onChangeColorStart;
};
