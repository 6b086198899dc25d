#pragma once
#include "engine/scene/SceneObject.h"
#include "level/pieces/properties/PieceProperties.h"

class PieceLayerRenderer;
class PieceRenderer;

// The look that a layer lends to its piece.
class PiecePropertyRenderer : public PieceProperty {
public:
    PiecePropertyRenderer(PieceLayerRenderer& pieceLayerRenderer, PieceRenderer& pieceRenderer);

protected:
    void OnApplyProperty() override;
    void OnUnapplyProperty() override;

private:
    PieceLayerRenderer* _pieceLayerRenderer;
    PieceRenderer* _pieceRenderer;
    Link<SceneObject> _rendererOriginalParent;
};
