/*
 * Turns a piece whose explosive layer is ready to act into a running action, and that action into
 * a blast. The action asks the layer to explode and then waits. The layer calls back at the moment
 * of the blast, and only then are damage, push and camera shake handed out and the action
 * finished. If the piece vanishes first, Update ends the action instead.
 */
#include "layers/blockers/explosive/ExplosiveBlockerSystem.h"

#include "layers/blockers/explosive/IExplosiveBlocker.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/systems/GameplaySystemKinds.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/making/PiecesManager.h"

REGISTER_GAMEPLAY_SYSTEM(ExplosiveBlockerSystem, 8, level.PiecesManager(), level.CameraController());

void ExplosiveBlockerSystem::OnPieceLayerReadyToAct(Piece& piece) {
    if (auto* explosive = piece.PieceLayers().GetActiveLayer<IExplosiveBlocker>())
        AddAction<ExplosiveBlockerSystemAction>(piece, *explosive, _piecesManager, _cameraController);
}

ExplosiveBlockerSystemAction::ExplosiveBlockerSystemAction(Piece& piece, IExplosiveBlocker& explosiveBlocker,
                                                           PiecesManager& piecesManager,
                                                           RigCameraController& cameraController)
    : _piece(piece),
      _explosiveBlocker(explosiveBlocker),
      _piecesManager(piecesManager),
      _cameraController(cameraController) {
    // The call can come many frames later, so it holds a Ref and does nothing when the action is
    // gone by then.
    _explosiveBlocker.Explode([self = Ref(this)] {
        if (self) self->OnExplosion();
    });
}

void ExplosiveBlockerSystemAction::OnExplosion() {
    // The layer has already disabled itself when this runs, but its radii and forces are plain
    // fields and can still be read.
    _actionExplosionHelper.OnExplosionBase(_piecesManager, _cameraController, *_piece,
                                           _piece->PiecePhysics().Position(), _explosiveBlocker.DamageActionRadius(),
                                           _explosiveBlocker.PhysicActionRadius(), _explosiveBlocker.ShockWaveForce(),
                                           _explosiveBlocker.ShakeIntensity(), _explosiveBlocker.ShakeDuration());
    FinishAction();
}

void ExplosiveBlockerSystemAction::Update() {
    // Without a piece the callback may never come, and the action would wait for ever.
    if (!_piece) FinishAction();
}
