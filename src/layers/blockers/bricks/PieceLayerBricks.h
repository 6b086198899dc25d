#pragma once
#include "engine/physics/colliders/BoxCollider.h"
#include "engine/tasks/Routine.h"
#include "layers/balls/PieceAffectedByStarRendererHelper.h"
#include "layers/blockers/BlockerDefs.h"
#include "pieces/layers/PieceLayerBlocker.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"

// A golden brick, as large as its place in the block asks. It flashes now and then, and glows when it is loose.
class PieceLayerBricksRenderer : public PieceLayerRenderer {
public:
    void Init(const Vec3& scale);
    void Shine();
    void Burst();
    void OnAffectedByStar() { _pieceAffectedByStarRendererHelper.OnAffectedByStar(); }
    void OnUnAffectedByStar() { _pieceAffectedByStarRendererHelper.OnUnAffectedByStar(); }

    FIELDS_OF(PieceLayerRenderer, _shineFx, _burstFx, _collider, _pieceAffectedByStarRendererHelper)

private:
    Link<SceneObject> _shineFx, _burstFx;
    Link<BoxCollider> _collider;
    PieceAffectedByStarRendererHelper _pieceAffectedByStarRendererHelper;
};

// One brick of a block. The first hit knocks it loose, the next one collects it.
class PieceLayerBricks : public PieceLayerBlocker<PieceLayerBricksDef> {
public:
    void SetExplosionCenter(const Vec3& position) { _explosionOrigin = position; }
    void Shine() { BricksRenderer().Shine(); }

    using PieceLayerBlocker::TakeDamage;
    bool TakeDamage(int damage) override;

    FIELDS_OF(PieceLayer, _collider, _brickMass, _explosionForce, _explosionUpwardsModifier)

protected:
    void OnEnableLayer() override;
    void OnDisableLayer() override;

private:
    PieceLayerBricksRenderer& BricksRenderer() const;
    void KnockLoose();

    Link<Collider> _collider;
    float _brickMass = 0.2f;
    float _explosionForce = 120, _explosionUpwardsModifier = 1;
    Vec3 _explosionOrigin{0};
};
