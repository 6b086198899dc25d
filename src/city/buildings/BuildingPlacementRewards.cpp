#include "city/buildings/BuildingPlacementRewards.h"

#include "boosters/BoosterInventory.h"
#include "boosters/BoostersSystem.h"
#include "core/services/ServiceLocator.h"
#include "core/util/ListExtensions.h"
#include "game/player/PlayerDataSystem.h"

namespace {
int ToWholeNumber(const std::string& text) {
    std::size_t end = 0;
    const int number = std::stoi(text, &end);
    if (end != text.size()) throw std::invalid_argument(text);
    return number;
}
}  // namespace

BuildingPlacementReward::BuildingPlacementReward(const std::string& type, const std::string& min,
                                                 const std::string& max)
    : _type(EnumFromText<EType>(type).value_or(EType::Coins)), _amount(ToWholeNumber(min), ToWholeNumber(max)) {}

ERewardType BuildingPlacementReward::DrawType(const BoosterInventory& boosterInventory) const {
    static const std::vector<ERewardType> kEndless = {
        ERewardType::InfinitePreLevelBoosterDynamite, ERewardType::InfinitePreLevelBoosterFirework,
        ERewardType::InfinitePreLevelBoosterStar, ERewardType::InfinitePreLevelBoosterSuperStar};
    switch (_type) {
        case EType::Coins: return ERewardType::Coins;
        case EType::Boosters:
            return Boosters::BoostersSystem::GetRewardType(
                ListExtensions::GetRandomObject(boosterInventory.GetUnlockedBoosters()));
        case EType::UpBoosters: return ListExtensions::GetRandomObject(kEndless);
    }
    return ERewardType::None;
}

RewardDefinition BuildingPlacementReward::GetReward(const BoosterInventory& boosterInventory) const {
    const ERewardType type = DrawType(boosterInventory);
    return {type, Random::Range(_amount.x, _amount.y)};
}

void BuildingPlacementRewards::SetRewards(Rewards defaultRewards, Rewards specialRewards, Rewards premiumRewards) {
    _defaultRewards = std::move(defaultRewards);
    _specialRewards = std::move(specialRewards);
    _premiumRewards = std::move(premiumRewards);
    SetPlayer();
}

void BuildingPlacementRewards::SetPlayer() {
    _playerData = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData();
}

std::optional<RewardDefinition> BuildingPlacementRewards::GetReward(EBuildingType type) const {
    if (type != EBuildingType::Special && type != EBuildingType::Premium) return std::nullopt;
    const auto reward = DrawFrom(type == EBuildingType::Special ? _specialRewards : _premiumRewards);
    return reward ? reward : DrawFrom(_defaultRewards);
}

std::optional<RewardDefinition> BuildingPlacementRewards::DrawFrom(Rewards rewards) const {
    while (_playerData && !rewards.empty()) {
        const auto drawn = rewards.begin() + Random::Range(0, int(rewards.size()));
        const RewardDefinition reward = drawn->GetReward(_playerData->BoosterInventory());
        if (reward.Type != ERewardType::None) return reward;
        rewards.erase(drawn);
    }
    return std::nullopt;
}
