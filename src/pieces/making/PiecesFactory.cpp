/*
 * Builds a piece from a pooled body and pooled layers, and takes it apart again in the reverse
 * direction. CreatePiece fetches the body, adds one layer per layer definition and then
 * initialises the whole. DestroyPiece hands back the layers first and the body last. All colliders
 * share one cache, by which a piece is found from its collider.
 */
#include "pieces/making/PiecesFactory.h"

#include "pieces/body/PiecePhysics.h"
#include "pieces/layers/definitions/PieceLayerDefsFactory.h"
#include "pieces/looks/PiecesSkinData.h"

PiecesFactory::PiecesFactory(int initialPoolSize, const PiecesSkinData& pieceSkinsData,
                             const PieceLayersEntries& layerEntries, SceneObject& poolParent,
                             std::function<void(Piece&)> onReadyToAct)
    : _pieceSkinsData(pieceSkinsData),
      _piecesPool(pieceSkinsData.BaseTemplate(), initialPoolSize, &poolParent, true),
      _layerCreator(layerEntries, poolParent),
      _onReadyToAct(std::move(onReadyToAct)) {}

Piece& PiecesFactory::CreatePiece(PieceDefinition definition, SceneObject& parent) {
    Piece& piece = _piecesPool.GetObject(definition.Position(), definition.Rotation(), &parent);
    // Works on this method's own copy, and before CreateLayers so that the layers follow the
    // changed definition.
    definition.FIX_MERGE_LAYER();
    piece.PiecePhysics().PieceCollider()->SetColliderCache(&_colliderCache);
    CreateLayers(piece, definition);
    // Happens when the definition lists no layers or none could be added. The old definitions can
    // be dropped, since GiveBack has already detached every refused layer from its own.
    if (piece.PieceLayers().Layers().empty()) {
        definition.RemoveAllLayerDefs();
        definition.AddLayerDef(PieceLayerDefsFactory::CreatePieceLayerDef(PieceLayerTypes::Merge));
        CreateLayers(piece, definition);
    }
    // Comes last, once the layers are in place, and takes over the definition that they were made
    // from.
    piece.Init(std::move(definition), _pieceSkinsData, _onReadyToAct, _scaleFactor);
    return piece;
}

void PiecesFactory::CreateLayers(Piece& piece, const PieceDefinition& definition) {
    for (const LayerDef& layer : definition.PieceLayerDefinitions()) CreateLayer(piece, *layer);
}

void PiecesFactory::CreateLayer(Piece& piece, PieceLayerDef& definition) {
    PieceLayer* layer = _layerCreator.GetPieceLayer(definition.LayerType(), piece.Owner());
    // An unknown kind is logged and skipped; the piece still gets its other layers.
    if (!layer) return Log::Error(fmt::format("there is no layer kind {}", int(definition.LayerType())));
    layer->SetPieceLayerDef(&definition);
    // A layer that the piece refuses goes straight back to the pool instead of being lost.
    if (!piece.PieceLayers().AddLayer(*layer)) GiveBack(*layer);
}

void PiecesFactory::DestroyPiece(Piece& piece) {
    // A reference to the live list, which shrinks with each ReleaseLayer until the loop ends.
    const std::vector<PieceLayer*>& layers = piece.PieceLayers().Layers();
    while (!layers.empty()) ReleaseLayer(piece, *layers.back());
    piece.Reset();
    _piecesPool.ReleaseObject(piece);
}

void PiecesFactory::ReleaseLayer(Piece& piece, PieceLayer& layer) {
    piece.PieceLayers().RemoveLayer(layer);
    GiveBack(layer);
}

void PiecesFactory::GiveBack(PieceLayer& layer) {
    _layerCreator.ReleaseLayer(layer);
    // Cleared so that a waiting layer doesn't point at the definition of a piece that is gone.
    layer.SetPieceLayerDef(nullptr);
}

Piece* PiecesFactory::GetPieceByCollider(const Collider& collider) const {
    const auto found = _colliderCache.find(&collider);
    // Null for a collider that belongs to no piece in the cache.
    return found == _colliderCache.end() ? nullptr : found->second;
}
