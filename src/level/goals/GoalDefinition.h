#pragma once
#include "pieces/PieceDefinition.h"

enum class GoalType : int { Collect, Reach };
ENUM_NAMES(GoalType, Collect, Reach)

// So many pieces of a kind to collect, or so many balls of a number to make.
struct GoalDefinition {
    GoalDefinition() : _pieceDef(-1) {}
    GoalDefinition(GoalType type, PieceDefinition piece, int amount)
        : _goalType(type), _pieceDef(std::move(piece)), _amount(amount), _originalAmount(amount) {}

    ::GoalType GoalType() const { return _goalType; }
    const PieceDefinition& PieceDef() const { return _pieceDef; }
    int Amount() const { return _amount; }
    bool CollectAll() const { return _collectAll; }

    GoalDefinition CopyForPlay() const;  // starts with what is left now
    bool GoalCollected();                // whether that was the last one
    void Reset() { _amount = _originalAmount; }
    void SetAmount(int amount) { _amount = amount; }
    bool ForceCompleteGoal();  // and back
    std::string ToString() const;
    std::string GetGoalKey() const;  // for analytics

    FIELDS(_goalType, _pieceDef, _collectAll, _amount)

private:
    ::GoalType _goalType = ::GoalType::Collect;
    PieceDefinition _pieceDef;
    bool _collectAll = false;
    int _amount = 10, _originalAmount = 10, _lastAmount = 0;
};
