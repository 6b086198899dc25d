#pragma once
#include "engine/assets/LoadHandle.h"
#include "engine/assets/Template.h"
#include "features/events/balloon_reward/BalloonRewardData.h"
#include "game/features/Feature.h"

class BalloonReward;
class ChestOpenScreen;
class CityController;
class MainScreen;
class RewardsSystem;

// Balloons carry a chest over the city. When the player has popped them all it is his: the first one as it is, the
// later ones for a video.
class BalloonRewardFeature : public Feature {
public:
    void Enable() override;
    void Disable() override;
    void Update() override;
    std::shared_ptr<JsonComposedPersistentData> CreateData() const override;
    std::unique_ptr<DebugPanels::FeatureDebug> CreateDebug() override;
    BalloonRewardData& Data() const { return *PersistentDataHandler()->GetData<BalloonRewardData>(); }

    void SpawnBalloon();
    void SpawnNewBalloon();  // with another chest
    void OpenRewardsPopup();

    FIELDS_OF(Feature, _remoteSettingsSystem, _rewardsSystem, _balloonTemplate)

private:
    static constexpr int kDestroyBalloonDelay = 5;
    static constexpr float kBgAlpha = 1;

    void OnCityLoaded(CityController& controller);
    void UpdateBalloonVisibility();
    void GiveRewards();
    void ModifyCoinsReward(int multiplier);
    void OnChestGone();
    void CloseChestScreen();
    void DestroyBalloon(int delay);

    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<RewardsSystem> _rewardsSystem;
    AssetReference<Template> _balloonTemplate;

    Ref<CityController> _controller;
    Ref<BalloonReward> _balloon;
    Ref<MainScreen> _mainScreen;
    Ref<ChestOpenScreen> _chestScreen;
    std::vector<RewardDefinition> _chestRewards;           // as rolled: what is in the open chest
    bool _cityLevelUpState = true, _cityIdleState = true;  // both let it be seen
    Subscriptions _cityEvents;
};
