#pragma once
#include "layers/balls/BallDefs.h"
#include "pieces/layers/PieceLayer.h"

class Mesh;
class PieceLayerMergeRenderer;
class PiecesSkinData;

// The numbered ball itself. It merges with its equal; only ice and a cage may cover it.
class PieceLayerMerge : public PieceLayerOf<PieceLayerMergeDef> {
public:
    void Explode();

    FIELDS_OF(PieceLayer, _piecesSkinData, _mergeCollider, _velocityBallForCollision, _piecesSkinDataFruits)

protected:
    void RegisterTriggers() override;
    void OnEnableLayer() override;
    void OnDisableLayer() override;
    void OnCollision(const Contact& contact) override;

private:
    PieceLayerMergeRenderer& Renderer() const;

    Link<PiecesSkinData> _piecesSkinData, _piecesSkinDataFruits;
    Link<Collider> _mergeCollider;
    float _velocityBallForCollision = 5;  // above it the impact is seen
    Link<Mesh> _originalMesh;
};
