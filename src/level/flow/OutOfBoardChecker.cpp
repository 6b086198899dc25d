/*
 * Looks through the gameplay pieces at intervals and destroys those that lie outside the board's
 * bounds plus a margin. Before a piece goes, the goals it would still have counted for are
 * published as messages, so the goal count doesn't fall short.
 */
#include "level/flow/OutOfBoardChecker.h"

#include "core/messages/GameplayMessages.h"
#include "engine/streams/Broker.h"
#include "level/board/Level.h"
#include "pieces/making/PiecesManager.h"

OutOfBoardChecker::OutOfBoardChecker(const Level& level, PiecesManager& piecesManager) : _piecesManager(piecesManager) {
    SetLevel(level);
}

void OutOfBoardChecker::SetLevel(const Level& level) {
    const Bounds board = level.GetBoardTotalBounds();
    // The margin widens the box on both sides: a board from x 0 to 10 keeps pieces from -2 to 12.
    _min = board.Min() - Margin;
    _max = board.Max() + Margin;
}

void OutOfBoardChecker::ChekPieces() {
    const double now = Clock::UnscaledNow();
    if (now - _lastCheckTime < checkCooldown) return;
    _lastCheckTime = now;
    const auto& pieces = _piecesManager.GameplayPieces();
    // Counts down, so that taking out the current entry doesn't shift those still to be visited.
    for (std::size_t left = pieces.size(); left > 0; --left) {
        if (left > pieces.size()) continue;  // others went with the last one
        Piece& piece = *pieces[left - 1];
        if (!IsOutOfBoard(piece)) continue;
        // Must come before the removal, since the messages carry the piece and its layer.
        NotifyMissingGoals(piece);
        _piecesManager.DestroyPiece(piece);
    }
}

bool OutOfBoardChecker::IsOutOfBoard(const Piece& piece) const {
    if (piece.PieceLogic().IsInShooter()) return false;
    const Vec3 place = piece.Owner().Position();
    // Written as a negated inside test, so a position that is not a number counts as outside too.
    return !(place.x >= _min.x && place.x <= _max.x && place.y >= _min.y && place.y <= _max.y);
}

// A blocker that would still have fallen apart counts for all of its parts; the last one counts by its removal.
void OutOfBoardChecker::NotifyMissingGoals(Piece& piece) const {
    PieceLayer* layer = piece.ActiveLayer();
    if (!layer || layer->CountAsCollectableGoal()) return;
    using GlobalGameMessages::GameplayMessages::PieceLayerRemovedMessage;
    // A result of 3 publishes three messages, and 0 or less publishes none.
    for (int missing = layer->ModifyToCountAsCollectableGoalAndGetMissingGoals(); missing > 0; --missing)
        Broker::Publish(PieceLayerRemovedMessage{piece, layer});
}
