/*
 * Runs one dynamite from lit fuse to finished blast. The constructor starts the animation, and its
 * end leads to SpreadDamageAndFinish, which harms and pushes the neighbours, makes the next ball
 * if one is due and removes the piece. Update ends the action if the layer goes away first.
 */
#include "layers/balls/powerups/PieceSystemActionDynamite.h"

#include "layers/balls/powerups/PieceLayerDynamite.h"
#include "pieces/making/PiecesManager.h"

PieceSystemActionDynamite::PieceSystemActionDynamite(Piece& dynamitePiece, PiecesManager& piecesManager,
                                                     RigCameraController& cameraController)
    : _dynamitePiece(dynamitePiece),
      _dynamite(dynamitePiece.PieceLayers().GetActiveLayer<PieceLayerDynamite>()),
      _piecesManager(piecesManager),
      _cameraController(cameraController) {
    // The callback holds a Ref and checks it, so an animation that outlasts this action does
    // nothing.
    _dynamite->Explode([self = Ref(this)] {
        if (self) self->SpreadDamageAndFinish();
    });
}

void PieceSystemActionDynamite::SpreadDamageAndFinish() {
    // Asked before the blast, whose triggers may change or remove pieces.
    const bool createsBall = _dynamite->HasToCreateBall();
    _actionExplosionHelper.OnExplosionBase(_piecesManager, _cameraController, *_dynamitePiece, _dynamite->Position(),
                                           _dynamite->DamageActionRadius(), _dynamite->PhysicActionRadius(),
                                           _dynamite->ShockWaveForce(), _dynamite->ShakeIntensity(),
                                           _dynamite->ShakeDuration());
    // The new ball is made from the old piece, so this has to come before DestroyPiece.
    if (_dynamitePiece && createsBall)
        _piecesManager.CreateUpgradedAnimatedBallWithNoDamage(*_dynamitePiece, {-1, 0, 0});
    if (_dynamitePiece) _piecesManager.DestroyPiece(*_dynamitePiece);
    FinishAction();
}

void PieceSystemActionDynamite::Update() {
    if (!_dynamite || !_dynamite->IsEnabled()) FinishAction();
}
