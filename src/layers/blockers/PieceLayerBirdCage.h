#pragma once
#include "layers/blockers/BlockerDefs.h"
#include "pieces/layers/PieceLayerBreakable.h"

// How the cage breaks, and what its bird does meanwhile.
class PieceLayerBirdCageRenderer : public PieceLayerPartsRenderer {
public:
    static constexpr const char *BIRD_IMPACT = "Impact", *BIRD_FREE = "Free";

    void Hit(int currentHealth, float size) override;
    void Startle();  // unless it flaps already
    void FreeBird();

    FIELDS_OF(PieceLayerPartsRenderer, birdAnimator, feather)

private:
    Link<Animator> birdAnimator;
    Link<ParticleSystem> feather;
};

// A bird in its cage, which frightens when a ball hits it hard.
class PieceLayerBirdCage : public PieceLayerBreakable<PieceLayerBirdCageDef> {
public:
    FIELDS_OF(PieceLayer, _boxCollider, _fullBoxRenderer, _velocityBallForCollision)

protected:
    std::string_view SoundOfDamage(int healthLeft) const override;
    void OnEnableLayer() override;
    void OnInitForUi(UIType type) override;
    void OnCollision(const Contact& contact) override;

private:
    Link<Collider> _boxCollider;
    Link<PieceLayerBirdCageRenderer> _fullBoxRenderer;
    float _velocityBallForCollision = 5;
};
