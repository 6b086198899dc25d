#pragma once
#include <functional>

#include "engine/animation/Animator.h"
#include "pieces/layers/looks/PieceLayerLifePart.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"

// A bomb that grows more restless the fewer hits it still takes.
class PieceLayerBombRenderer : public PieceLayerRenderer {
public:
    static constexpr AnimatorName Life = "life";

    void Init(int health);
    void ShowHealthPieces(int health);
    void Hit(int currentHealth);
    void Explode(std::function<void()> onExplosionDone, float size);

    FIELDS_OF(PieceLayerRenderer, _animator, _brokenRendererTemplate, _healthPieces)
    METHODS(AnimationHaveExploded)

private:
    void AnimationHaveExploded();
    void SetLife(int health);

    Link<Animator> _animator;
    Link<PieceLayerBrokenRenderer> _brokenRendererTemplate;
    std::vector<Link<PieceLayerLifePart>> _healthPieces;  // one for each hit before the last
    std::function<void()> _onExplosionDone;
    float _size = 1;
};
