#include "level/pieces/properties/PiecePropertyRenderer.h"

#include "layers/framework/looks/PieceLayerRenderer.h"
#include "level/pieces/looks/PieceRenderer.h"

PiecePropertyRenderer::PiecePropertyRenderer(PieceLayerRenderer& pieceLayerRenderer, PieceRenderer& pieceRenderer)
    : _pieceLayerRenderer(&pieceLayerRenderer),
      _pieceRenderer(&pieceRenderer),
      _rendererOriginalParent(pieceLayerRenderer.Owner().Parent()) {}

void PiecePropertyRenderer::OnApplyProperty() {
    _pieceRenderer->SetMeshRenderer(_pieceLayerRenderer);
    _pieceLayerRenderer->Owner().SetParent(&_pieceRenderer->Owner());
    _pieceLayerRenderer->SetActive(true);
}

void PiecePropertyRenderer::OnUnapplyProperty() {
    _pieceRenderer->SetMeshRenderer(nullptr);
    _pieceLayerRenderer->DeactivateHighlight();  // another piece may have it next
    SceneObject& object = _pieceLayerRenderer->Owner();
    object.SetParent(_rendererOriginalParent.Get());
    object.SetLocalPosition(Vec3(0));
    object.SetLocalRotation(kNoRotation);
    object.SetLocalScale(Vec3(1));
    _pieceLayerRenderer->SetActive(false);
}
