#pragma once
#include <functional>

#include "engine/animation/Animator.h"
#include "layers/balls/PieceLayerGlowRenderer.h"

// How dynamite looks: its fuse glimmers, then it swells and bursts.
class PieceLayerDynamiteRenderer : public PieceLayerGlowRenderer {
public:
    static constexpr AnimatorName Explode1 = "Explode", Idle = "Idle";

    void Init();
    void Explode(std::function<void()> onAnimationDone, float damageRadius);

    FIELDS_OF(PieceLayerGlowRenderer, _range, _explosionFX, _animator)
    METHODS(OnAnimationEnd)

private:
    void OnAnimationEnd();

    Link<SceneObject> _range;  // shows how far it harms
    Link<SceneObject> _explosionFX;
    Link<Animator> _animator;
    std::function<void()> _onAnimationDone;
};
