#include "economy/chests/MetaSystem.h"

#include "core/services/ServiceLocator.h"
#include "economy/rewards/RewardsSystem.h"
#include "engine/streams/Timers.h"
#include "services/tracking/GameTrackingSystem.h"

REGISTER_COMPONENT(MetaSystem);

void MetaSystem::OnAllSystemsReady() {
    _rewardsSystem = ServiceLocator::GetService<RewardsSystem>();
    _gameTrackingSystem = ServiceLocator::GetService<GameTrackingSystem>();
}

void MetaSystem::SetStarChest(std::vector<RewardDefinition> rewards, std::function<void()> onCloseChestScreen) {
    _rewards = std::move(rewards);
    _onCloseChestScreen = std::move(onCloseChestScreen);
}

void MetaSystem::OnCloseChestScreen() {
    AddRewardsToPlayerState(std::exchange(_rewards, {}));
    if (const auto onClosed = std::exchange(_onCloseChestScreen, {})) onClosed();
}

void MetaSystem::OnRvMultiplierClicked() {
    for (RewardDefinition& reward : _rewards)
        if (reward.Type == ERewardType::Coins) reward.Amount *= 2;
}

void MetaSystem::AddRewardsToPlayerState(const std::vector<RewardDefinition>& rewards) {
    std::vector<RewardDefinition> copies;
    for (const RewardDefinition& reward : rewards) copies.emplace_back(reward.Type, reward.Amount);
    Timers::NextFrame([this, copies = std::move(copies)] {
        _rewardsSystem->AddRewards(copies, {.location = TransactionLocation::StarChest});
        _gameTrackingSystem->TrackChestOpened(copies, TransactionLocation::StarChest);
    }).Forget();
}
