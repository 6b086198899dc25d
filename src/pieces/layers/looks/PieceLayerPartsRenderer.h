/*
 * Declares the look of an obstacle whose parts, together with its body, stand for its health. Init
 * has to come before Hit, since it says which parts are there and whom to tell at the end.
 */
#pragma once
#include "engine/animation/Animator.h"
#include "pieces/layers/looks/PieceLayerLifePart.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"

// An obstacle that loses a part with each hit and bursts with the last.
class PieceLayerPartsRenderer : public PieceLayerRenderer {
public:
    // The index is the health that is left after a hit, so 2 plays hit_2.
    static constexpr const char* HIT_ANIM_TRIGGERS[] = {"die", "hit_1", "hit_2", "hit_3", "hit_4", "hit_5"};

    // One more than the parts, for the body: three parts make a health of four.
    int HealthPiecesCount() const { return int(_healthPieces.size()) + 1; }
    void Init(int health, std::function<void()> onDeathAnimationDone);
    void DeInit();
    virtual void Hit(int currentHealth, float size);

    FIELDS_OF(PieceLayerRenderer, _healthPieces, _brokenRendererTemplate, _animator, _explosionForce,
              _explosionForceUpwards)

protected:
    std::vector<Link<PieceLayerLifePart>> _healthPieces;
    Link<PieceLayerBrokenRenderer> _brokenRendererTemplate;
    Link<Animator> _animator;
    float _explosionForce = 1000, _explosionForceUpwards = 0.1f;
    std::function<void()> _onDeathAnimationDone;
};
