/*
 * Listens for pieces being created, removed or stripped of a layer, and hands the piece to the
 * notify callback together with the first open goal it counts for. The list of goals is fetched
 * through a callback for every search, so a change of room needs no word to this class. No amount
 * is changed here: that is up to the callback, and until it happens the same goal is found again.
 */
#include "level/goals/GoalsChecker.h"

#include "core/messages/GameplayMessages.h"
#include "engine/streams/Broker.h"
#include "pieces/Piece.h"

using namespace GlobalGameMessages::GameplayMessages;

namespace {
constexpr int kHighestValue = 2048;

// 64K is as good as 64.
bool HasSameValue(const PieceDefinition& wanted, const Piece& piece) {
    // A wanted piece without a layer that needs a value fits whatever the value of the other is.
    return !wanted.HaveLayerThatRequirePieceValue() ||
           wanted.PieceValue().PieceValueInScale() == piece.PieceLogic().PieceValue().PieceValueInScale();
}
}  // namespace

GoalsChecker::GoalsChecker(CurrentGoals currentGoals, Notify notifyCallback)
    : _notifyCallback(std::move(notifyCallback)), _currentGoals(std::move(currentGoals)) {
    _disposables += Broker::On<PieceCreatedMessage>().Subscribe([this](const PieceCreatedMessage& message) {
        if (message.piece) OnPieceCreated(*message.piece);
    });
    _disposables += Broker::On<PieceRemovedMessage>().Subscribe([this](const PieceRemovedMessage& message) {
        // The removal of a piece that is marked as taken away counts for no goal.
        if (message.piece && !message.piece->PieceLogic().IsTakenAway()) OnPieceRemoved(*message.piece);
    });
    _disposables += Broker::On<PieceLayerRemovedMessage>().Subscribe([this](const PieceLayerRemovedMessage& message) {
        if (message.piece && message.layer && !message.piece->PieceLogic().IsTakenAway())
            OnPieceLayerRemoved(*message.piece, *message.layer);
    });
}

// What is done counts no more, so the next goal of the same kind gets its turn.
template <class Fits>
GoalDefinition* GoalsChecker::FindOpenGoal(GoalType type, Fits fits) const {
    // The pointer leads into the list itself, so it holds just as long as that list isn't
    // refilled.
    for (GoalDefinition& goal : _currentGoals())
        if (goal.Amount() > 0 && goal.GoalType() == type && fits(goal.PieceDef())) return &goal;
    return nullptr;
}

void GoalsChecker::OnPieceCreated(Piece& piece) {
    if (piece.PieceLogic().IsEaten()) return;
    GoalDefinition* goal = FindOpenGoal(GoalType::Reach, [&](const PieceDefinition& wanted) {
        return HasSameValue(wanted, piece) && wanted.HasSameLayers(piece.PieceDefinition());
    });
    // A piece of the highest value is announced here if no open goal wants it; otherwise the goal
    // goes first and this message isn't sent.
    if (goal)
        _notifyCallback(piece, *goal);
    else if (piece.PieceLogic().PieceValue().PieceValueInScale() == kHighestValue)
        Broker::Publish(Piece2048Created{piece});
}

// Goals for pieces of several layers count whole pieces, the others removed layers: none counts a piece twice.
void GoalsChecker::OnPieceRemoved(Piece& piece) {
    // The value plays no part in collecting, unlike in Reach goals.
    GoalDefinition* goal = FindOpenGoal(GoalType::Collect, [&](const PieceDefinition& wanted) {
        return wanted.HasSameLayers(piece.PieceDefinition());
    });
    if (goal && goal->PieceDef().GetAmountOfLayers() != 1) _notifyCallback(piece, *goal);
}

void GoalsChecker::OnPieceLayerRemoved(Piece& piece, const PieceLayer& layer) {
    if (GoalDefinition* goal = GetGoalFromLayer(layer)) _notifyCallback(piece, *goal);
}

GoalDefinition* GoalsChecker::GetGoalFromLayer(const PieceLayer& layer) const {
    // Such layers are turned away before the goals are looked at.
    if (!layer.PieceLayerDef() || !layer.CountAsCollectableGoal()) return nullptr;
    return FindOpenGoal(GoalType::Collect, [&](const PieceDefinition& wanted) {
        return wanted.GetAmountOfLayers() == 1 && wanted.HasLayer(layer.LayerType());
    });
}
