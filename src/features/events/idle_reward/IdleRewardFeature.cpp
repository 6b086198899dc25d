#include "features/events/idle_reward/IdleRewardFeature.h"

#include "city/CityController.h"
#include "city/buildings/BuildingLogic.h"
#include "city/grid/City.h"
#include "city/grid/CityCamera.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Events.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "core/time/GameTime.h"
#include "engine/assets/Terms.h"
#include "engine/audio/Audio.h"
#include "engine/ui/Canvas.h"
#include "features/events/EventsDebug.h"
#include "features/events/idle_reward/IdleReward.h"
#include "features/events/idle_reward/IdleRewardCommandFTUX.h"
#include "game/player/PlayerDataSystem.h"
#include "services/notifications/LocalNotificationsSystem.h"
#include "services/tracking/GameTrackingSystem.h"
#include "services/tracking/names/EventId.h"
#include "tutorials/TutorialSystem.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

REGISTER_ASSET(IdleRewardFeature);

using Tamber::Data::Remote::Config::Model::RCM_IdleRewardSettings;

std::shared_ptr<JsonComposedPersistentData> IdleRewardFeature::CreateData() const {
    return std::make_shared<IdleRewardData>();
}

std::unique_ptr<DebugPanels::FeatureDebug> IdleRewardFeature::CreateDebug() {
    auto debug = std::make_unique<DebugPanels::IdleRewardDebug>(*this);
    _debug = debug.get();
    return debug;
}

// --- on and off

void IdleRewardFeature::Enable() {
    _settings = _remoteSettingsSystem->GetConfigModel<RCM_IdleRewardSettings>();
    if (!_settings) throw std::runtime_error("the idle reward isn't configured");
    Disposables += CityController::OnLoaded().Subscribe([this](CityController& city) { OnCityLoaded(city); });
    Disposables += UiSystem::OnScreenDeleted().Subscribe([this](UiScreen* screen) {
        if (dynamic_cast<MainScreen*>(screen)) OnCityUnloaded();
    });
    Disposables += LocalNotificationsSystem::OnCreateNotifications().Subscribe(
        [this](LocalNotificationsSystem* notifications) { OnCreateNotifications(*notifications); });
    Disposables += LocalNotificationsSystem::OnAppOpenFromNotification().Subscribe(
        [this](const std::string& id) { OnAppOpenFromNotification(id); });
}

void IdleRewardFeature::Disable() {
    if (_tutorial && !_tutorial->IsExecuting())  // else it gives the player his buttons back
        _mainScreenCommandQueue->RemoveCommand(*_tutorial);
    OnCityUnloaded();
}

// --- the clock

std::int64_t IdleRewardFeature::Cooldown() const {
    constexpr int kForTesters = 20;
    return _debug && _debug->IsDebugModeOn ? kForTesters : _settings->Cooldown();
}

std::int64_t IdleRewardFeature::RefreshCooldown() const {
    constexpr int kForTesters = 300;
    return _debug && _debug->IsDebugModeOn ? kForTesters : _settings->RefreshCooldown();
}

std::int64_t IdleRewardFeature::CurrentCooldown() const {
    Data().ForgetFuture();
    return Data().LastUseDate() + Cooldown() - GameTime::CurrentGameTimeTimestamp();
}

bool IdleRewardFeature::CanCollectIdleReward() const { return CurrentCooldown() < 0; }

bool IdleRewardFeature::CanCooldownBeRefreshed() const {
    Data().ForgetFuture();
    return GameTime::CurrentGameTimeTimestamp() - Data().LastRefreshTimerDate() > RefreshCooldown();
}

int IdleRewardFeature::GetRewardedCoins() const { return _settings->CoinsRewarded(); }

void IdleRewardFeature::RewardCollected() {
    BreadcrumbsLogger::Log("[IdleRewardFeature] RewardCollected");
    Data().SetFTUXDone(true);
    Data().StartCooldown();
    _tutorialSystem->FinishTutorial(IdleRewardFTUXCommandId);
    Track(Tracking::EventId::IdleRewardCollect);
}

void IdleRewardFeature::ResetCooldown() { Data().ResetCooldown(); }

// --- in the city

// Who has learned it on another device isn't taught again. A city that has just come up may begin to celebrate in the
// same frame: only then is it known whether it does.
void IdleRewardFeature::OnCityLoaded(CityController& controller) {
    Audio::Register(*_soundBank);
    _cityController = controller;
    _cityEvents.Clear();
    if (!IsFTUXDone() && _tutorialSystem->IsTutorialFinished(IdleRewardFTUXCommandId))
        Data().SetTutorialCompletedAfterFBLogin();
    if (_tutorial) _mainScreenCommandQueue->RemoveCommand(*_tutorial);  // the player left the city before it began
    if (IsTutorialHaveStarted()) StartTutorial();
    _cityEvents += controller.ModeReactive().Subscribe([this](CityMode mode) {
        _cityIdleState = mode == CityMode::Idle;
        UpdateVisibility();
    });
    _followsLevelUps = FollowLevelUps();
}

Routine IdleRewardFeature::FollowLevelUps() {
    co_await NextFrame();
    if (_cityController)
        _cityEvents += _cityController->IsOnLevelUpReactive().Subscribe([this](bool isOn) { OnLevelUp(isOn); });
}

void IdleRewardFeature::OnCityUnloaded() {
    _followsLevelUps.Stop();
    _cityEvents.Clear();
    Audio::Deregister(*_soundBank);
    if (_featureInstance) _featureInstance->Owner().Destroy();
    _featureInstance = nullptr;
    _cityController = nullptr;
}

void IdleRewardFeature::OnLevelUp(bool isOn) {
    _cityLevelUpState = !isOn;
    if (isOn && IsReadyToStartTutorial()) StartTutorial();
    if (!isOn && IsTutorialDone()) ShowIdleReward();
    UpdateVisibility();
}

void IdleRewardFeature::UpdateVisibility() {
    if (_featureInstance) _featureInstance->UpdateVisibility(_cityLevelUpState && _cityIdleState);
}

void IdleRewardFeature::ShowIdleReward() {
    if (_featureInstance || !_cityController) return;
    BreadcrumbsLogger::Log("[IdleRewardFeature] ShowIdleReward - Instantiating prefab.");
    const auto& original = *_template.Load()->Original().GetComponent<IdleReward>();
    const Canvas& canvas =
        original.IsInWorldCanvas() ? _cityController->WorldCanvas() : *UiSystem::Instance()->GetTooltipsCanvas();
    _featureInstance = Instantiate(original, &canvas.Owner());
    _featureInstance->Setup(_cityController->Camera().Camera());
    _featureInstance->StandOver(_cityController->City().TownHall()->Position());
    _featureInstance->Init(*this);
}

// --- the first time

void IdleRewardFeature::StartTutorial() {
    Data().SetTutorialStarted();
    if (!_cityController || _mainScreenCommandQueue->Exists(IdleRewardFTUXCommandId)) return;
    _tutorial = std::make_shared<IdleRewardCommandFTUX>(*this, *_cityController, IdleRewardFTUXCommandId);
    _mainScreenCommandQueue->AddCommand(_tutorial);
    TrackReady();
}

// --- from outside

void IdleRewardFeature::OnCreateNotifications(LocalNotificationsSystem& notifications) const {
    if (!IsTutorialDone() || CurrentCooldown() <= 0) return;
    notifications.CreateNotification(Terms::Get("ID_IDLE_REWARDS_LOCAL_NOTIFICATION"), CurrentCooldown(),
                                     IdleRewardNotificationId);
}

void IdleRewardFeature::OnAppOpenFromNotification(const std::string& notificationId) const {
    if (notificationId == IdleRewardNotificationId && _cityController) _cityController->FocusTownHall(true);
}

void IdleRewardFeature::TrackReady() const { Track(Tracking::EventId::IdleRewardReady); }

void IdleRewardFeature::Track(std::string_view eventName) const {
    if (auto* tracking = GameTrackingSystem::Find()) tracking->TrackEvent(eventName, tracking->GetStatusParams());
}
