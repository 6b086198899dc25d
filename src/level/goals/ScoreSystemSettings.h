#pragma once
#include <vector>

#include "engine/data/FieldTable.h"

// Factors and thresholds for a score that grows with its chain. The clear score has points of its own.
struct ScoreSystemSettings {
    std::vector<float> scoreChainReactionMultiplier;
    int powerupMergePoints = 0, blockerRemoveLifePoints = 0, blockerDestroyPoints = 0;
    std::vector<int> defaultLevelStarThresholds{500, 1000, 2000};

    float GetScoreMultiplier(int chainStep) const;

    FIELDS(scoreChainReactionMultiplier, powerupMergePoints, blockerRemoveLifePoints, blockerDestroyPoints,
           defaultLevelStarThresholds)
};
