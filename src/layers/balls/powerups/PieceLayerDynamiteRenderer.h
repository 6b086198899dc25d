#pragma once
#include <functional>

#include "engine/animation/Animator.h"
#include "layers/balls/PieceAffectedByStarRendererHelper.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"

// How dynamite looks: its fuse glimmers, then it swells and bursts.
class PieceLayerDynamiteRenderer : public PieceLayerRenderer {
public:
    static constexpr AnimatorName Explode1 = "Explode", Idle = "Idle";

    void Init();
    void DeInit() { _pieceAffectedByStarRendererHelper.DeInit(); }
    void Explode(std::function<void()> onAnimationDone, float damageRadius);
    void OnAffectedByStar() { _pieceAffectedByStarRendererHelper.OnAffectedByStar(); }
    void OnUnAffectedByStar() { _pieceAffectedByStarRendererHelper.OnUnAffectedByStar(); }

    FIELDS_OF(PieceLayerRenderer, _range, _explosionFX, _animator, _pieceAffectedByStarRendererHelper)
    METHODS(OnAnimationEnd)

private:
    void OnAnimationEnd();

    Link<SceneObject> _range;  // shows how far it harms
    Link<SceneObject> _explosionFX;
    Link<Animator> _animator;
    PieceAffectedByStarRendererHelper _pieceAffectedByStarRendererHelper;
    std::function<void()> _onAnimationDone;
};
