#pragma once
#include "level/flow/systems/GameplaySystemBasedOnReadyToAct.h"

class RigCameraController;

// Lets dynamite go off as soon as its fuse is lit.
class PieceDynamiteSystem : public GameplaySystemBasedOnReadyToAct {
public:
    PieceDynamiteSystem(PiecesManager& piecesManager, RigCameraController& cameraController)
        : GameplaySystemBasedOnReadyToAct(piecesManager), _cameraController(cameraController) {}

protected:
    void OnPieceLayerReadyToAct(Piece& piece) override;

private:
    RigCameraController& _cameraController;
};
