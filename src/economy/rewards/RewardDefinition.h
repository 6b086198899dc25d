#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "economy/rewards/ERewardType.h"
#include "engine/base/Math.h"

enum class ChestType;
namespace Tamber::Data::Remote::Config::Model {
class RCM_Reward;
class RCM_SeasonPassReward;
}  // namespace Tamber::Data::Remote::Config::Model

// Something that the player can receive, and how much of it.
struct RewardDefinition {
    using RCM_Reward = Tamber::Data::Remote::Config::Model::RCM_Reward;
    using RCM_SeasonPassReward = Tamber::Data::Remote::Config::Model::RCM_SeasonPassReward;

    RewardDefinition() = default;
    RewardDefinition(ERewardType type, int amount) : Type(type), Amount(amount), RangeAmount(amount) {}
    explicit RewardDefinition(const RCM_Reward& row);
    explicit RewardDefinition(const RCM_SeasonPassReward& row);  // drawn, where the row has a range
    static std::vector<RewardDefinition> CreateRewards(const std::vector<const RCM_Reward*>& rows);

    ERewardType Type = ERewardType::None;
    int Amount = 0;          // seconds for what is endless for a while, else a count
    Vec2Int RangeAmount{0};  // the least and the most that it could have been
    std::string SpecialId;   // of the building that it is

    bool operator==(const RewardDefinition&) const = default;

    // As the configuration names them; None if unknown.
    static ERewardType GetRewardTypeFromName(std::string_view name);
    static ChestType GetChestTypeFromName(std::string_view name);

    static bool IsInfiniteReward(ERewardType type);  // for a while
    static std::string GetStringAmount(
        const RewardDefinition& reward);  // "1.500" coins, "2h" of something endless, "x3"
};

// Saved as {"Type": 1, "Amount": 50, "RangeAmount": {"x": 50, "y": 50}, "SpecialId": ""}. The last two may be missing,
// and older files write the first two as they like.
template <>
struct Codec<RewardDefinition> : PlainCopy<RewardDefinition> {
    static bool Read(RewardDefinition& value, const json::value& from, const ReadStyle& style);
    static json::value Write(const RewardDefinition& value, const WriteStyle& style);
};
