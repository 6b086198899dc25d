#include "level/goals/GoalDefinition.h"

GoalDefinition GoalDefinition::CopyForPlay() const { return {_goalType, _pieceDef, _amount}; }

bool GoalDefinition::GoalCollected() { return _amount-- == 1; }

bool GoalDefinition::ForceCompleteGoal() {
    if (_amount > 0)
        _lastAmount = std::exchange(_amount, 0);
    else
        _amount = _lastAmount;
    return _amount == 0;
}

std::string GoalDefinition::ToString() const { return fmt::format("{}_{}", EnumText(_goalType), _pieceDef.GetName()); }

std::string GoalDefinition::GetGoalKey() const {
    return fmt::format("{}_{}", EnumText(_goalType), _pieceDef.GetNameForTracking());
}
