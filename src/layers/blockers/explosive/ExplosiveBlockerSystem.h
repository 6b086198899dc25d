#pragma once
#include "layers/balls/powerups/ActionExplosionHelper.h"
#include "level/flow/systems/GameplaySystemBasedOnReadyToAct.h"

class IExplosiveBlocker;
class RigCameraController;

// One bomb that goes off. Its blast may light others.
class ExplosiveBlockerSystemAction : public PieceSystemAction {
public:
    ExplosiveBlockerSystemAction(Piece& piece, IExplosiveBlocker& explosiveBlocker, PiecesManager& piecesManager,
                                 RigCameraController& cameraController);

    void OnExplosion();
    void Update() override;  // ends as well when the piece is taken away before the blast

private:
    Ref<Piece> _piece;
    IExplosiveBlocker& _explosiveBlocker;  // as long as the piece is there
    PiecesManager& _piecesManager;
    RigCameraController& _cameraController;
    ActionExplosionHelper _actionExplosionHelper;
};

// Lets bombs and crates of dynamite go off that took their last hit.
class ExplosiveBlockerSystem : public GameplaySystemBasedOnReadyToAct {
public:
    ExplosiveBlockerSystem(PiecesManager& piecesManager, RigCameraController& cameraController)
        : GameplaySystemBasedOnReadyToAct(piecesManager), _cameraController(cameraController) {}

protected:
    void OnPieceLayerReadyToAct(Piece& piece) override;

private:
    RigCameraController& _cameraController;
};
