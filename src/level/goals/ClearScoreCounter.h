#pragma once
#include "level/goals/IScoreCounter.h"

class ClearScoreSystem;
class SeasonPassSystem;

// Counts the score of one attempt at a level.
class ClearScoreCounter final : public IScoreCounter {
public:
    ClearScoreCounter(const ClearScoreSystem& clearScoreSystem, const SeasonPassSystem* seasonPassSystem,
                      std::function<void(int)> onScoreAdded);

    void AddScoreForMerge(Piece& piece) override;
    void AddScoreForUpgraded(Piece& piece) override;
    void AddScoreForPieceLayerRemoved(Piece& piece) override;
    int AddScore(int points) override;
    void OnChainReactionFinished(int step) override;
    void AddScoreForGoalCollected(const GoalDefinition& goal) override;

private:
    bool IsWorthPoints(const Piece& piece) const;

    const SeasonPassSystem* _seasonPassSystem;
    const ClearScoreSystem& _clearScoreSystem;
    int mergeCounter = 0;  // of the two that make one merge
};
