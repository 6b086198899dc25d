#pragma once
#include "core/services/System.h"
#include "economy/rewards/RewardDefinition.h"

class GameTrackingSystem;
class RewardsSystem;

// Gives what a star chest holds once its screen is closed. Whoever opens one says first what is in it.
class MetaSystem : public Corvex::System {
public:
    void SetStarChest(std::vector<RewardDefinition> rewards, std::function<void()> onCloseChestScreen = {});

    // --- for the chest's screen
    void OnCloseChestScreen();
    void OnRvMultiplierClicked();  // the coins double

    void AddRewardsToPlayerState(const std::vector<RewardDefinition>& rewards);  // with the next frame

    void OnAllSystemsReady() override;

private:
    RewardsSystem* _rewardsSystem = nullptr;
    GameTrackingSystem* _gameTrackingSystem = nullptr;
    std::vector<RewardDefinition> _rewards;
    std::function<void()> _onCloseChestScreen;
};
