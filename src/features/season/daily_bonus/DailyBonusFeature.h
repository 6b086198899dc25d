/*
 * Declares the part that decides whether today's bonus can be opened or the player still has to
 * wait, and that reacts when cards are collected. What lasts between sessions lives in the
 * persistent data behind Data(), while the ready-or-waiting state and the rewards collected today
 * are plain members that start afresh with the object. The private methods fall into four groups:
 * timing, the copy on the game server, collecting, and the places in the game from which the bonus
 * is reached.
 */
#pragma once
#include "engine/assets/LoadHandle.h"
#include "engine/assets/Template.h"
#include "features/season/daily_bonus/DailyBonusSettings.h"
#include "game/features/Feature.h"

class DailyBonusButton;
class GameData;
class GameTrackingSystem;
class LocalNotificationsSystem;
class MainScreen;
class PlayerStateSyncService;
class RemoteSettingsSystem;
class RewardsSystem;
class SoundBank;
class StorableObjectHandler;
class TooltipData;

// Something for each day on which the player comes back: one card, or some to choose from. A missed day costs nothing.
class DailyBonusFeature : public Feature {
public:
    enum class DailyBonusState { ReadyToBeOpen, WaitingForNextDaily };

    void Enable() override;
    void Disable() override;
    void Update() override;
    void _OnApplicationFocus(bool hasFocus) override;
    std::shared_ptr<JsonComposedPersistentData> CreateData() const override;
    std::unique_ptr<DebugPanels::FeatureDebug> CreateDebug() override;

    // Both pointers are dereferenced without a check, so the persistent data has to exist before
    // this or anything built on it is called.
    DailyBonusData& Data() const { return *PersistentDataHandler()->GetData<DailyBonusData>(); }
    // A cached value, unlike NextTimeAvailableTimeStamp(), which reads the stored data at each
    // call. A change to the data does not show here until the state itself is set again.
    DailyBonusState DailyState() const { return _dailyBonusState; }
    std::int64_t NextTimeAvailableTimeStamp() const { return Data().NextTimeAvailableTimeStamp(); }
    float TimeToBeReady() const;  // in seconds; below 0 once it is

    DailyBonusDayNRewards GetDailyReward() const;  // today's

    void OpenDailyBonus();
    void OpenDailyBonusFromTooltip();

    FIELDS_OF(Feature, _soundBank, _dailyBonusButtonTemplate, _tooltipData, _remoteSettingsSystem, _playerStateSync,
              _dailyBonusHandler)

private:
    // --- when
    void SetDailyState(DailyBonusState state);
    void SetupDailyState();
    void KeepWithinADay();
    void OnCollectedChanged(bool isCollected);
    void OnCreateNotifications(LocalNotificationsSystem& notifications) const;

    // --- the copy on the game server
    void KeepCopy();
    void WriteDailyBonus(int day) const;
    void MergeDailyBonus(const std::string& remote) const;

    // --- what is collected
    std::vector<DailyBonusDayNRewards> FollowingDays() const;
    void OnDailyBonusCollected(const std::vector<RewardDefinition>& rewards);
    void OnDailyBonusRvCollected(const RewardDefinition& reward);
    void OnDailyBonusClosed();

    // --- where it is found
    void OnMainScreen(MainScreen& mainScreen);
    // EventsScreen is declared right here in the parameter, as it is not among the forward
    // declarations at the top.
    void OnEventsScreen(class EventsScreen& events);
    void UpdateBadge() const;

    Link<SoundBank> _soundBank;
    AssetReference<Template> _dailyBonusButtonTemplate;
    Link<TooltipData> _tooltipData;
    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<PlayerStateSyncService> _playerStateSync;
    Link<StorableObjectHandler> _dailyBonusHandler;

    DailyBonusSettings _dailyBonusSettings;
    // These three pointers are null until assigned.
    GameTrackingSystem* _gameTrackingSystem = nullptr;
    const GameData* _gameData = nullptr;
    RewardsSystem* _rewardsSystem = nullptr;

    Ref<DailyBonusButton> _dailyBonusButton;
    DailyBonusState _dailyBonusState = DailyBonusState::ReadyToBeOpen;
    std::vector<RewardDefinition> _rewardsCollected;  // today
    float updateInterval = 0;                         // until the clock is looked at again
};
