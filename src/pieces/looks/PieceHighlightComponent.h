#pragma once
#include "engine/render/drawables/MeshRenderer.h"

class PieceLayerRenderer;

// The rim of light around a piece that a booster could hit. It shows what is named "highlight" within the look of the
// piece, and makes one if there is nothing of that name.
class PieceHighlightComponent {
public:
    PieceHighlightComponent(PieceLayerRenderer& pieceLayerRenderer, Material* material, const MeshRenderer* meshFilter);

    void StartEffect();
    void EndEffect();
    void EnableHighlight(bool on);

private:
    static SceneObject& MakeHighlight(SceneObject& parent, const MeshRenderer* meshFilter);

    bool _active = false;
    std::vector<Link<MeshRenderer>> _highlightRenderers;
};
