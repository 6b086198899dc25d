/*
 * Keeps the goals of a room free of duplicates as they are added, compares and copies them, and
 * derives a game mode from those still open. The mode is folded goal by goal: GetCurrentGameMode
 * passes its result so far through UpdateGameMode.
 */
#include "level/data/format/LevelGoalsData.h"

void LevelGoalsData::AddGoal(const GoalDefinition& goal) {
    if (!IsNewGoalAlreadyInGoals(goal)) _goals.push_back(goal);
}

bool LevelGoalsData::IsNewGoalAlreadyInGoals(const GoalDefinition& goal) const {
    // Only the piece counts, not type or amount: after 5 of a piece, adding 3 of the same one
    // changes nothing.
    return std::ranges::any_of(_goals, [&](auto& listed) { return listed.PieceDef().Equals(goal.PieceDef()); });
}

LevelGoalsData LevelGoalsData::CopyForPlay() const {
    LevelGoalsData copy;
    for (const GoalDefinition& goal : _goals) copy._goals.push_back(goal.CopyForPlay());
    return copy;
}

bool LevelGoalsData::Equals(const LevelGoalsData& other) const {
    return std::ranges::equal(_goals, other._goals, [](const GoalDefinition& one, const GoalDefinition& another) {
        return one.GoalType() == another.GoalType() && one.Amount() == another.Amount() &&
               one.CollectAll() == another.CollectAll() && one.PieceDef().Equals(another.PieceDef());
    });
}

LevelGoalsData::EGameMode LevelGoalsData::GetCurrentGameMode() const {
    EGameMode mode = EGameMode::None;
    // Goals with nothing left are skipped, so the mode can change during play and ends as None.
    for (const GoalDefinition& goal : _goals)
        if (goal.Amount() > 0) mode = UpdateGameMode(mode, goal);
    return mode;
}

LevelGoalsData::EGameMode LevelGoalsData::GetGameModeFromGoal(const GoalDefinition& goal) {
    if (goal.GoalType() == GoalType::Reach) return EGameMode::Reach;
    return goal.PieceDef().HasLayer(PieceLayerTypes::Goal) ? EGameMode::Trophy : EGameMode::Collect;
}

LevelGoalsData::EGameMode LevelGoalsData::UpdateGameMode(EGameMode mode, const GoalDefinition& goal) {
    const EGameMode its = GetGameModeFromGoal(goal);
    // Collect, Reach, Collect gives Collect, then MultiMode, and stays there, because no single
    // goal yields MultiMode.
    return mode == EGameMode::None || mode == its ? its : EGameMode::MultiMode;
}

bool LevelGoalsData::IsSingleMergeGoal() const {
    return _goals.size() == 1 && _goals[0].PieceDef().GetListOfLayerTypes() == std::vector{PieceLayerTypes::Merge};
}
