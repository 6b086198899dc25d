/*
 * Runs one star: the constructor starts its animation, the spread passes the light to the gathered
 * pieces, and the action finishes with the animation or with the layer, whichever ends first.
 */
#include "layers/balls/powerups/PieceSystemActionStar.h"

#include "layers/balls/powerups/PieceLayerStar.h"
#include "pieces/making/PiecesManager.h"

PieceSystemActionStar::PieceSystemActionStar(Piece& starPiece, PiecesManager& piecesManager)
    : _starPiece(starPiece),
      _star(starPiece.PieceLayers().GetActiveLayer<PieceLayerStar>()),
      _piecesManager(piecesManager) {
    const Ref self = this;
    _star->ConsumeStart(
        [self](const PieceList& affectedPieces) {
            if (self) self->OnSpreadAction(affectedPieces);
        },
        [self] {
            if (self) self->OnConsumeStartFinish();
        });
}

void PieceSystemActionStar::OnSpreadAction(const PieceList& affectedPieces) {
    for (const Ref<Piece>& piece : affectedPieces) {
        // Pieces may have gone or been disabled since they were listed.
        if (!piece || piece->IsDisabled() || piece->IsUI()) continue;
        piece->ReceiveTrigger(TriggerTypes::Active);
        // Checked again, as Active may have removed the piece; one that is left loses its glow.
        if (piece) piece->ReceiveTrigger(TriggerTypes::UnaffectedByStar);
    }
    if (_starPiece && _star->HasToCreateBall())
        _piecesManager.CreateUpgradedAnimatedBallWithNoDamage(*_starPiece, {-1, 0, 0});
    // Once the layer is disabled, the next Update finishes the action.
    if (_star) _star->DisableLayer();
}

void PieceSystemActionStar::Update() {
    if (!_star || !_star->IsEnabled()) FinishAction();
}
