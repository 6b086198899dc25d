#pragma once
#include "engine/base/Math.h"
#include "pieces/layers/PieceSystemAction.h"

class HudController;
class OrbSystem;
class Piece;
class PieceLayerPresentBox;
class PiecesManager;

// A present that opens: what flies out of it turns pieces into power-ups. The level can't be lost before it is gone.
class PresentBoxSystemAction : public PieceSystemAction {
public:
    PresentBoxSystemAction(OrbSystem& orbSystem, HudController& hudController, PieceLayerPresentBox& presentBox,
                           Piece& piece, PiecesManager& piecesManager);

    void PerformBeforeBeingDestroyed();
    void OnAnimationEnd();

private:
    OrbSystem& _orbSystem;
    HudController& _hudController;
    PiecesManager& _piecesManager;
    Ref<Piece> _piece;
    int _amount;
    Vec3 _pos;
};
