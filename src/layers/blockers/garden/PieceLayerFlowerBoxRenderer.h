#pragma once
#include <functional>

#include "pieces/layers/looks/PieceLayerBrokenRenderer.h"
#include "pieces/layers/looks/PieceLayerTileRenderer.h"
#include "presentation/animation/RotationHelper.h"

// One tile of a flower box, with what grows in it.
class FlowerBoxTile : public PieceLayerTile {
public:
    ::RotationHelper& RotationHelper() const { return *_rotationHelper; }  // on the plants, which stay upright
    SceneObject& VFX() const { return *_vfx; }

    FIELDS_OF(PieceLayerTile, _rotationHelper, _vfx)

private:
    Link<::RotationHelper> _rotationHelper;
    Link<SceneObject> _vfx;
};

// A cell of a flower box in the form that fits its neighbours. Its plants grow with each hit, tremble before the last
// one and burst with it.
class PieceLayerFlowerBoxRenderer : public PieceLayerTileRenderer {
public:
    int HealthPiecesCount() const { return _brokenRendererTemplate->HealthPiecesCount(); }
    void Init(int health, int visualType, std::function<void()> onDeathAnimationDone);
    using PieceLayerTileRenderer::Hit;
    void Hit(int currentHealth, float size);

    FIELDS_OF(PieceLayerTileRenderer, _brokenRendererTemplate)

private:
    Routine FollowRotationFromHelper(double timeout);

    Link<PieceLayerBrokenRenderer> _brokenRendererTemplate;
    std::function<void()> _onDeathAnimationDone;
    Link<FlowerBoxTile> _flowerBoxTile;
};
