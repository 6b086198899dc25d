#include "features/season/daily_bonus/DailyBonusFeature.h"

#include "city/CityController.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "core/time/GameTime.h"
#include "core/time/GameTimeExtension.h"
#include "economy/rewards/RewardsSystem.h"
#include "engine/assets/Terms.h"
#include "engine/audio/Audio.h"
#include "features/season/daily_bonus/DailyBonusButton.h"
#include "features/season/daily_bonus/DailyBonusDebug.h"
#include "features/season/daily_bonus/DailyBonusScreen.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/GameSettings.h"
#include "level/data/PlayerProgressionData.h"
#include "presentation/audio/SoundsSystem.h"
#include "services/game_server/storage/StorableObjectHandler.h"
#include "services/game_server/sync/PlayerStateSyncService.h"
#include "services/game_server/sync/ServerRecords.h"
#include "services/notifications/LocalNotificationsSystem.h"
#include "services/tracking/GameTrackingSystem.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/main_screen/events/EventsScreen.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_ASSET(DailyBonusFeature);

namespace {
constexpr std::string_view kReadySound = "daily_bonus_icon_appear";

TransactionInfo InfoOf(TransactionLocation location, Tracking::TransactionPlacement placement) {
    return {
        .location = location, .placement = placement, .subPlacement = Tracking::TransactionSubPlacement::from_events};
}
}  // namespace

std::shared_ptr<JsonComposedPersistentData> DailyBonusFeature::CreateData() const {
    return std::make_shared<DailyBonusData>();
}

std::unique_ptr<DebugPanels::FeatureDebug> DailyBonusFeature::CreateDebug() {
    return std::make_unique<DebugPanels::DailyBonusDebug>(*this);
}

// --- on and off

void DailyBonusFeature::Enable() {
    _dailyBonusSettings.Init(*_remoteSettingsSystem);
    _gameTrackingSystem = ServiceLocator::GetService<GameTrackingSystem>();
    _gameData = &ServiceLocator::GetService<GameSettings>()->GameData();
    _rewardsSystem = ServiceLocator::GetService<RewardsSystem>();
    SetDailyState(_dailyBonusState);

    Disposables +=
        Data().DailyBonusCollected().Subscribe([this](bool isCollected) { OnCollectedChanged(isCollected); });
    Disposables += CityController::OnLoaded().Subscribe([this] { Audio::Register(*_soundBank); });
    Disposables += UiSystem::OnScreenDeleted().Subscribe([this](UiScreen* screen) {
        if (dynamic_cast<MainScreen*>(screen)) Audio::Deregister(*_soundBank);
    });
    Disposables += LocalNotificationsSystem::OnCreateNotifications().Subscribe(
        [this](LocalNotificationsSystem* notifications) { OnCreateNotifications(*notifications); });
    Disposables += UiSystem::WhenActivated<MainScreen>([this](MainScreen& mainScreen) { OnMainScreen(mainScreen); });
    Disposables += UiSystem::WhenActivated<EventsScreen>([this](EventsScreen& events) { OnEventsScreen(events); });
    KeepCopy();
    SetupDailyState();
}

void DailyBonusFeature::Disable() {
    UpdateBadge();
    Audio::Deregister(*_soundBank);
    if (_dailyBonusButton) _dailyBonusButton->Owner().Destroy();
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>())
        if (auto* tooltip = main->PlayPanel().EventsButton().Owner().GetComponent<DailyBonusTooltipComponent>())
            tooltip->Destroy();
}

// --- when

void DailyBonusFeature::SetDailyState(DailyBonusState state) {
    _dailyBonusState = state;
    _available.Set(state == DailyBonusState::ReadyToBeOpen);
}

float DailyBonusFeature::TimeToBeReady() const { return float(std::max<std::int64_t>(Data().SecondsToNextTime(), -1)); }

void DailyBonusFeature::SetupDailyState() {
    BreadcrumbsLogger::Log(
        fmt::format("[LocalNotificationSystem] SetupDailyState day: {}, next time stamp: {}, collected? {}",
                    Data().CurrentLoginDay().Get(), NextTimeAvailableTimeStamp(), Data().DailyBonusCollected().Get()));
    if (_dailyBonusState == DailyBonusState::ReadyToBeOpen) return;
    if (Data().IsNew()) Data().SetNextTimeAvailabilityTimeStamp(GameTimeExtension::NextLocalDayGameTimeTimestamp());
    KeepWithinADay();
    SetDailyState(TimeToBeReady() >= 0 ? DailyBonusState::WaitingForNextDaily : DailyBonusState::ReadyToBeOpen);
    UpdateBadge();
}

// A clock that was ahead lets nobody wait beyond the next day.
void DailyBonusFeature::KeepWithinADay() {
    const std::int64_t day = GameTimeExtension::NextDayGameTimeTimestamp() - GameTime::CurrentGameTimeTimestamp();
    if (Data().SecondsToNextTime() > day)
        Data().SetNextTimeAvailabilityTimeStamp(GameTimeExtension::NextLocalDayGameTimeTimestamp());
}

void DailyBonusFeature::OnCollectedChanged(bool isCollected) {
    if (Data().IsNew()) return;
    SetDailyState(isCollected ? DailyBonusState::WaitingForNextDaily : DailyBonusState::ReadyToBeOpen);
    if (!isCollected) SoundsSystem::Play(kReadySound);
    UpdateBadge();
}

void DailyBonusFeature::Update() {
    if (Data().IsNew()) return;
    updateInterval -= Clock::Delta();
    if (updateInterval > 0) return;
    updateInterval = 1;
    if (_dailyBonusState == DailyBonusState::ReadyToBeOpen) return;
    KeepWithinADay();
    if (TimeToBeReady() >= 0) return;
    if (Data().DailyBonusCollected().Get())
        Data().ResetDailyBonusCollected();
    else
        OnCollectedChanged(false);
}

void DailyBonusFeature::_OnApplicationFocus(bool) {
    BreadcrumbsLogger::Log("[DailyBonusFeature] _OnApplicationFocus");
    SetupDailyState();
}

// On the coming day at some hour within the limits, or still today.
void DailyBonusFeature::OnCreateNotifications(LocalNotificationsSystem& notifications) const {
    if (!IsRightLevel()) return;
    const int least = _dailyBonusSettings.NotificationLocalTimeHoursMin(),
              most = _dailyBonusSettings.NotificationLocalTimeHoursMax();
    const std::int64_t now = GameTimeExtension::CurrentLocalGameTimeTimestamp();
    const std::int64_t remaining = std::max<std::int64_t>(NextTimeAvailableTimeStamp() - now, 0);
    const std::int64_t hour = remaining > 0 ? GameTimeExtension::NextLocalDayGameTimeDelayTimestamp(least, most) -
                                                  GameTimeExtension::NextLocalDayGameTimeTimestamp()
                                            : GameTimeExtension::CurrentDayGameTimeDelayTimestamp(least, most) - now;
    const std::int64_t delay = remaining + std::max<std::int64_t>(hour, 0);
    if (delay > 0)
        notifications.CreateNotification(Terms::Get("ID_DAILY_BONUS_LOCAL_NOTIFICATION"), delay, "DailyBonus");
}

// --- the copy on the game server

void DailyBonusFeature::KeepCopy() {
    const auto merge = [this](const std::string& remote) { MergeDailyBonus(remote); };
    _dailyBonusHandler->SetMergeAction(merge);
    Disposables += _playerStateSync->onFecthState.Subscribe([this] { _dailyBonusHandler->Read(); });
    Disposables +=
        _playerStateSync->onStartStateUpdates.Subscribe([this, merge] { _dailyBonusHandler->SetMergeAction(merge); });
    Disposables += Data().CurrentLoginDay().OnChange([this](int day) { WriteDailyBonus(day); });
}

void DailyBonusFeature::WriteDailyBonus(int day) const {
    _dailyBonusHandler->Save(ServerRecords::ToServerText(DailyBonusSyncData{day}));
}

void DailyBonusFeature::MergeDailyBonus(const std::string& remote) const {
    const int day = Data().CurrentLoginDay().Get();
    const auto record = ServerRecords::FromServerText<DailyBonusSyncData>(remote);
    if (record && record->CurrentDay > day)
        Data().SetDay(std::min(record->CurrentDay, DailyBonusData::kMaxDay));
    else
        WriteDailyBonus(day);
}

// --- what is collected

DailyBonusDayNRewards DailyBonusFeature::GetDailyReward() const {
    return _dailyBonusSettings.GetDailyReward(Data().CurrentLoginDay().Get(), Data().RewardListIndex());
}

void DailyBonusFeature::OpenDailyBonus() {
    if (!_available.Get() || UiSystem::GetStackedUiScreen<DailyBonusScreen>()) return;
    const int day = Data().CurrentLoginDay().Get();
    BreadcrumbsLogger::Log(fmt::format("[DailyBonusSystem] OpenDailyBonusScreen day:{}", day));
    if (day == 1)
        Data().SetRewardListIndex(0);
    else if (_dailyBonusSettings.IsFirstOfRound(day))
        Data().SetRewardListIndex(DailyBonusSettings::GetRandomRewardListIndex());

    UiSystem::ShowScreen<DailyBonusScreen>([&](DailyBonusScreen& screen) {
        screen.Init(
            *_gameData, day, Data().PreviousRewards(), GetDailyReward(), FollowingDays(),
            [this](const std::vector<RewardDefinition>& rewards) { OnDailyBonusCollected(rewards); },
            [this](const RewardDefinition& reward) { OnDailyBonusRvCollected(reward); },
            [this] { OnDailyBonusClosed(); });
    });
}

// Beyond this round they are a guess: its list is drawn on its first day.
std::vector<DailyBonusDayNRewards> DailyBonusFeature::FollowingDays() const {
    constexpr int kShownDays = 30;
    std::vector<DailyBonusDayNRewards> following;
    int listIndex = Data().RewardListIndex(), day = Data().CurrentLoginDay().Get() + 1;
    for (int shown = int(Data().PreviousRewards().size()) + 1; shown < kShownDays && day <= DailyBonusData::kMaxDay;
         ++shown, ++day) {
        if (_dailyBonusSettings.IsFirstOfRound(day)) listIndex = DailyBonusSettings::GetRandomRewardListIndex();
        following.push_back(_dailyBonusSettings.GetDailyReward(day, listIndex));
    }
    return following;
}

void DailyBonusFeature::OnDailyBonusCollected(const std::vector<RewardDefinition>& rewards) {
    const int day = Data().CurrentLoginDay().Get();
    _rewardsCollected = rewards;
    BreadcrumbsLogger::Log(
        fmt::format("[DailyBonusSystem] DailyBonusCollected day:{}, rewards amount:{}", day, rewards.size()));
    Data().AddDailyDay({rewards, day});

    BreadcrumbsLogger::Log(
        fmt::format("[DailyBonusSystem] AddRewardsToPlayerState day:{}, rewards amount:{}", day, rewards.size()));
    _rewardsSystem->AddRewards(rewards,
                               InfoOf(TransactionLocation::DailyBonus, Tracking::TransactionPlacement::daily_bonus));
    _gameTrackingSystem->TrackDailyBonus(day, rewards);

    Data().SetNextTimeAvailabilityTimeStamp(GameTimeExtension::NextLocalDayGameTimeTimestamp());
    SetDailyState(DailyBonusState::WaitingForNextDaily);
    UpdateBadge();
}

void DailyBonusFeature::OnDailyBonusRvCollected(const RewardDefinition& reward) {
    const int day = Data().CurrentLoginDay().Get() - 1;
    _rewardsCollected.push_back(reward);
    Data().AddRewardToDay({_rewardsCollected, day});
    _rewardsSystem->AddReward(
        reward, InfoOf(TransactionLocation::DailyBonusRV, Tracking::TransactionPlacement::daily_bonus_rv));
    _gameTrackingSystem->TrackDailyBonus(day, {reward});
}

void DailyBonusFeature::OnDailyBonusClosed() {
    if (_dailyBonusButton) _dailyBonusButton->RestartTimer();
    UpdateBadge();
}

// --- where it is found

void DailyBonusFeature::OnMainScreen(MainScreen& mainScreen) {
    const int level = _playerDataSystem->PlayerData()->PlayerProgressionData().CurrentLevel();
    if (IsRightLevel() && level >= _tooltipData->RequiredLevel())
        mainScreen.PlayPanel()
            .AddTooltip<DailyBonusTooltipComponent>(PlayPanel::PlayStates::Events, *_tooltipData,
                                                    [this] { OpenDailyBonusFromTooltip(); })
            .Follow(_available);
    UpdateBadge();
}

void DailyBonusFeature::OpenDailyBonusFromTooltip() {
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>()) main->OpenEvents([this] { OpenDailyBonus(); });
}

void DailyBonusFeature::OnEventsScreen(EventsScreen& events) {
    if (_dailyBonusButton || !IsRightLevel()) return;
    _dailyBonusButton = events.AddButton(_dailyBonusButtonTemplate.Load()->Original()).GetComponent<DailyBonusButton>();
    _dailyBonusButton->Init(*this, [this] { OpenDailyBonus(); });
}

// The main screen of the next visit doesn't know it yet, so it is told each time.
void DailyBonusFeature::UpdateBadge() const {
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>())
        main->ShowEventsNotificationBadge(IsEnabled() && IsRightLevel() && _available.Get(), "dailybonus");
}
