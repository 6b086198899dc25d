#pragma once
#include "layers/balls/powerups/ActionExplosionHelper.h"
#include "pieces/layers/PieceSystemAction.h"

class PieceLayerDynamite;

// Dynamite that goes off, and the next ball in its place.
class PieceSystemActionDynamite : public PieceSystemAction {
public:
    PieceSystemActionDynamite(Piece& dynamitePiece, PiecesManager& piecesManager,
                              RigCameraController& cameraController);

    void SpreadDamageAndFinish();
    void Update() override;  // ends as well when the piece is taken away before the blast

private:
    Ref<Piece> _dynamitePiece;
    Ref<PieceLayerDynamite> _dynamite;
    PiecesManager& _piecesManager;
    RigCameraController& _cameraController;
    ActionExplosionHelper _actionExplosionHelper;
};
