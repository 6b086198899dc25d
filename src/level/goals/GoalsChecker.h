#pragma once
#include <functional>
#include <vector>

#include "engine/streams/Subscription.h"
#include "level/goals/GoalDefinition.h"

class Piece;
class PieceLayer;

// Sees what happens to the pieces of the board and finds the goal that it counts for, if there is one.
class GoalsChecker {
public:
    using CurrentGoals = std::function<std::vector<GoalDefinition>&()>;
    using Notify = std::function<void(Piece&, GoalDefinition&)>;

    GoalsChecker(CurrentGoals currentGoals, Notify notifyCallback);
    void Deinit() { _disposables.Clear(); }

    GoalDefinition* GetGoalFromLayer(const PieceLayer& layer) const;

private:
    void OnPieceCreated(Piece& piece);
    void OnPieceRemoved(Piece& piece);
    void OnPieceLayerRemoved(Piece& piece, const PieceLayer& layer);

    template <class Fits>
    GoalDefinition* FindOpenGoal(GoalType type, Fits fits) const;

    Notify _notifyCallback;
    CurrentGoals _currentGoals;
    Subscriptions _disposables;
};
