#pragma once
#include "level/goals/GoalDefinition.h"

// The goals of one room, in the order in which they are shown.
class LevelGoalsData {
public:
    enum class EGameMode { None, Collect, Reach, Trophy, MultiMode };

    const std::vector<GoalDefinition>& Goals() const { return _goals; }
    std::vector<GoalDefinition>& Goals() { return _goals; }
    void AddGoal(const GoalDefinition& goal);  // unless one for that piece is there
    bool IsNewGoalAlreadyInGoals(const GoalDefinition& goal) const;
    LevelGoalsData CopyForPlay() const;
    bool Equals(const LevelGoalsData& other) const;

    EGameMode GetCurrentGameMode() const;  // by the goals still open
    static EGameMode GetGameModeFromGoal(const GoalDefinition& goal);
    static EGameMode UpdateGameMode(EGameMode mode, const GoalDefinition& goal);

    // One goal of plain balls: such a room's lock eats them, instead of waiting for the goal.
    bool IsSingleMergeGoal() const;

    FIELDS(_goals)

private:
    std::vector<GoalDefinition> _goals;
};
ENUM_NAMES(LevelGoalsData::EGameMode, None, Collect, Reach, Trophy, MultiMode)
