/*
 * Announces the increase, switches off the active layer and has the upgraded ball made, all within
 * the constructor.
 */
#include "level/merge/PieceIncValueAction.h"

#include "core/messages/GameplayMessages.h"
#include "engine/streams/Broker.h"
#include "pieces/making/PiecesManager.h"

PieceIncValueAction::PieceIncValueAction(Piece& piece, PiecesManager& piecesManager) {
    FinishAction();
    // A listener of the message may remove the piece, so this reference is asked before going on.
    const Ref<Piece> held = piece;
    Broker::Publish(GlobalGameMessages::GameplayMessages::PieceIncValueMessage{piece});
    if (!held || !piece.HasActiveLayer()) return;
    piece.ActiveLayer()->DisableLayer();
    piecesManager.CreateUpgradedAnimatedBallWithDamage(piece, {-1, 0, 0});
}
