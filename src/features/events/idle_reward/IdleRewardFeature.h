#pragma once
#include "engine/assets/LoadHandle.h"
#include "engine/assets/Template.h"
#include "features/events/idle_reward/IdleRewardData.h"
#include "game/features/Feature.h"

class CityController;
class IdleReward;
class IdleRewardCommandFTUX;
class LocalNotificationsSystem;
class MainScreenCommandQueue;
class RemoteSettingsSystem;
class SoundBank;
class TutorialSystem;
namespace DebugPanels {
class IdleRewardDebug;
}
namespace Tamber::Data::Remote::Config::Model {
class RCM_IdleRewardSettings;
}

// The town hall collects coins. Every few hours the player may take them, and now and then a video saves him the wait.
class IdleRewardFeature : public Feature {
public:
    static constexpr const char *IdleRewardNotificationId = "IdleRewards", *IdleRewardFTUXCommandId = "IdleRewardsFTUX";

    void Enable() override;
    void Disable() override;
    std::shared_ptr<JsonComposedPersistentData> CreateData() const override;
    std::unique_ptr<DebugPanels::FeatureDebug> CreateDebug() override;
    IdleRewardData& Data() const { return *PersistentDataHandler()->GetData<IdleRewardData>(); }

    // --- their clock, in seconds
    std::int64_t Cooldown() const;
    std::int64_t RefreshCooldown() const;
    std::int64_t CurrentCooldown() const;  // what is left of it
    bool CanCollectIdleReward() const;
    bool CanCooldownBeRefreshed() const;

    int GetRewardedCoins() const;
    void RewardCollected();  // they were paid: the next ones take their time
    void ResetCooldown();

    // --- the first time
    bool IsFTUXDone() const { return Data().IsFTUXDone(); }
    bool IsReadyToStartTutorial() const { return IsRightLevel() && !IsFTUXDone(); }
    bool IsTutorialHaveStarted() const { return IsReadyToStartTutorial() && Data().HasTutorialStarted(); }
    bool IsTutorialDone() const { return IsRightLevel() && IsFTUXDone(); }
    void StartTutorial();

    void ShowIdleReward();
    void TrackReady() const;

    FIELDS_OF(Feature, _soundBank, _mainScreenCommandQueue, _template, _remoteSettingsSystem, _tutorialSystem)

private:
    void OnCityLoaded(CityController& controller);
    void OnCityUnloaded();
    Routine FollowLevelUps();
    void OnLevelUp(bool isOn);
    void UpdateVisibility();
    void OnCreateNotifications(LocalNotificationsSystem& notifications) const;
    void OnAppOpenFromNotification(const std::string& notificationId) const;
    void Track(std::string_view eventName) const;

    Link<SoundBank> _soundBank;
    Link<MainScreenCommandQueue> _mainScreenCommandQueue;
    AssetReference<Template> _template;
    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<TutorialSystem> _tutorialSystem;

    const Tamber::Data::Remote::Config::Model::RCM_IdleRewardSettings* _settings = nullptr;
    const DebugPanels::IdleRewardDebug* _debug = nullptr;
    Ref<CityController> _cityController;
    Ref<IdleReward> _featureInstance;
    std::shared_ptr<IdleRewardCommandFTUX> _tutorial;      // as it was last queued
    bool _cityLevelUpState = true, _cityIdleState = true;  // both let it be seen
    Subscriptions _cityEvents;
    Routine _followsLevelUps;
};
