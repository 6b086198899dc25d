/*
 * Turns a chain step into a score factor, 1 when the list is empty.
 */
#include "level/goals/ScoreSystemSettings.h"

#include <algorithm>

float ScoreSystemSettings::GetScoreMultiplier(int chainStep) const {
    const int last = int(scoreChainReactionMultiplier.size()) - 1;
    // With three factors, step 1 takes index 0 and step 7 index 2.
    return last < 0 ? 1 : scoreChainReactionMultiplier[std::clamp(chainStep - 1, 0, last)];
}
