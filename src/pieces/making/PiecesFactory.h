#pragma once
#include <functional>

#include "core/util/pools/ComponentPool.h"
#include "pieces/Piece.h"
#include "pieces/body/PieceCollider.h"
#include "pieces/layers/PieceLayerPools.h"

class PiecesSkinData;

// Puts pieces together from what their definition says, out of parts that wait to be used again.
class PiecesFactory {
public:
    PiecesFactory(int initialPoolSize, const PiecesSkinData& pieceSkinsData, const PieceLayersEntries& layerEntries,
                  SceneObject& poolParent, std::function<void(Piece&)> onReadyToAct);

    void Init() { _layerCreator.Init(); }
    void DeInit() { _layerCreator.DeInit(); }

    // One of whose kind there is nothing yet becomes a plain ball.
    Piece& CreatePiece(PieceDefinition definition, SceneObject& parent);
    void CreateLayers(Piece& piece, const PieceDefinition& definition);
    void CreateLayer(Piece& piece, PieceLayerDef& definition);
    void DestroyPiece(Piece& piece);
    void ReleaseLayer(Piece& piece, PieceLayer& layer);

    Piece* GetPieceByCollider(const Collider& collider) const;
    void SetScaleFactor(float factor) { _scaleFactor = factor; }

private:
    void GiveBack(PieceLayer& layer);

    const PiecesSkinData& _pieceSkinsData;
    ComponentPool<Piece> _piecesPool;
    PieceCollider::Cache _colliderCache;
    PieceLayerPools _layerCreator;
    std::function<void(Piece&)> _onReadyToAct;
    float _scaleFactor = 1;
};
