#pragma once
#include "engine/animation/Animator.h"
#include "engine/physics/colliders/Collider.h"
#include "layers/blockers/BlockerDefs.h"
#include "pieces/layers/PieceLayer.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"

// How it looks: it trembles under a hit.
class PieceLayerBoxMetalRenderer : public PieceLayerRenderer {
public:
    static constexpr const char* HIT_ANIM_TRIGGER = "hit";
    void Hit();

    FIELDS_OF(PieceLayerRenderer, _animator)

private:
    Link<Animator> _animator;
};

// A box that nothing breaks. It rings when it is hit.
class PieceLayerBoxMetal : public PieceLayerOf<PieceLayerBoxMetalDef> {
public:
    FIELDS_OF(PieceLayer, _boxCollider, _fullBoxRenderer, _halfBoxRenderer, _halfBoxCollider)

protected:
    void RegisterTriggers() override;
    void OnEnableLayer() override;

private:
    Link<Collider> _boxCollider;
    Link<PieceLayerBoxMetalRenderer> _fullBoxRenderer, _halfBoxRenderer;
    Link<Collider> _halfBoxCollider;
};
