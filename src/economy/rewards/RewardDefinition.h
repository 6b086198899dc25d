#pragma once
#include <string>
#include <string_view>

#include "economy/rewards/ERewardType.h"
#include "engine/base/Math.h"

// Something that the player can receive, and how much of it.
struct RewardDefinition {
    RewardDefinition() = default;
    RewardDefinition(ERewardType type, int amount) : Type(type), Amount(amount), RangeAmount(amount) {}

    ERewardType Type = ERewardType::None;
    int Amount = 0;          // seconds for what is endless for a while, else a count
    Vec2Int RangeAmount{0};  // the least and the most that it could have been
    std::string SpecialId;   // of the building that it is

    static ERewardType GetRewardTypeFromName(std::string_view name);  // as the configuration names it; None if unknown
    static bool IsInfiniteReward(ERewardType type);
};
