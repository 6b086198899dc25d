#pragma once
#include "engine/tasks/Routine.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"
#include "pieces/layers/looks/PieceLayerTile.h"
#include "pieces/layers/looks/PieceLayerTiledRendererHelper.h"

// An obstacle drawn as a tile of its patch; the look follows its health.
class PieceLayerTileRenderer : public PieceLayerRenderer {
public:
    static constexpr AnimatorName Life = "life";

    void Init(PieceLayerTile& tile, float rotation, int health);
    void DeInit();
    virtual void Hit(int currentHealth);
    void InitForUi() { ShowForUi(true); }
    void ResetFromUi() { ShowForUi(false); }

    FIELDS_OF(PieceLayerRenderer, _tileInfo, _targetVisual)

protected:
    const PieceLayerTiledRendererHelper::TileInfo* FindLook(int visualType) const;  // none when nobody drew it

    std::vector<PieceLayerTiledRendererHelper::TileInfo> _tileInfo;

private:
    void ShowForUi(bool isInUi);
    Routine FindRenderersAfterFrame();

    Link<SceneObject> _targetVisual;
    Link<Animator> _animator;
};
