#include "features/events/catch_the_thief/CatchTheThiefFeature.h"

#include "city/CityController.h"
#include "city/grid/City.h"
#include "city/people/CharactersController.h"
#include "city/walking/DestinationSource.h"
#include "core/messages/GlobalGameMessages.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Events.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/time/GameTime.h"
#include "economy/rewards/RewardsSystem.h"
#include "engine/streams/Broker.h"
#include "features/events/EventsDebug.h"
#include "features/events/catch_the_thief/CatchTheThiefUiController.h"
#include "features/events/catch_the_thief/Thief.h"
#include "game/player/PlayerDataSystem.h"
#include "presentation/animation/flights/TweenGroup.h"
#include "services/tracking/GameTrackingSystem.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

REGISTER_ASSET(CatchTheThiefFeature);

using Tamber::Data::Remote::Config::Model::RCM_CatchTheThief;

CatchTheThiefFeature::CatchTheThiefFeature() = default;
CatchTheThiefFeature::~CatchTheThiefFeature() = default;

std::shared_ptr<JsonComposedPersistentData> CatchTheThiefFeature::CreateData() const {
    return std::make_shared<CatchTheThiefData>();
}

std::unique_ptr<DebugPanels::FeatureDebug> CatchTheThiefFeature::CreateDebug() {
    return std::make_unique<DebugPanels::CatchTheThiefDebug>(*this);
}

// --- on and off

void CatchTheThiefFeature::Enable() {
    _settings = _remoteSettingsSystem->GetConfigModel<RCM_CatchTheThief>();
    if (!_settings || !_settings->NormalPackage()) throw std::runtime_error("the thief isn't configured");
    _uiController = std::make_unique<CatchTheThiefUiController>([this] { OnBoardingClose(); });
    Disposables += CityController::OnLoaded().Subscribe([this](CityController& city) { OnCityLoaded(city); });
    Disposables += UiSystem::WhenActivated<MainScreen>([this](MainScreen&) { OnMainScreen(); });
}

void CatchTheThiefFeature::Disable() {
    _cityEvents.Clear();
    if (_thief) _thief->Owner().Destroy();
    _thief = nullptr;
    _cityController = nullptr;
    _uiController->CloseAll();
    if (!_mainCommand) return;
    if (MainScreen* main = _mainCommand->MainScreen(); main && _mainCommand->IsExecuting())
        main->ShowHideAll().PlayBackward();  // the player gets his buttons back
    _mainScreenCommandQueue->RemoveCommand(*_mainCommand);
    _mainCommand.reset();
}

// --- he is presented

void CatchTheThiefFeature::OnMainScreen() {
    if (!Data().NeedsToShowOnBoarding() || _mainScreenCommandQueue->Exists(CatchTheThiefCommandId)) return;
    _mainCommand = std::make_shared<CatchTheThiefMainScreenCommand>(*this, *_uiController);
    _mainScreenCommandQueue->AddCommand(_mainCommand);
}

void CatchTheThiefFeature::OnBoardingClose() {
    if (!IsEnabled()) return;
    Data().SetNeedsToShowOnBoarding(false);
    SpawnThief();
}

CatchTheThiefMainScreenCommand::CatchTheThiefMainScreenCommand(CatchTheThiefFeature& feature,
                                                               CatchTheThiefUiController& uiController)
    : MainScreenCommand(CatchTheThiefFeature::CatchTheThiefCommandId, 1),
      _feature(feature),
      _uiController(uiController) {}

void CatchTheThiefMainScreenCommand::OnExecute() {
    Log::Info("CatchTheThiefMainScreenCommand ON Execute ");
    if (MainScreen()) MainScreen()->ShowHideAll().PlayForward();
    _uiController.ShowOnBoardingScreen([command = weak_from_this()] {
        if (const auto self = command.lock()) self->OnBoardingClosed();
    });
}

void CatchTheThiefMainScreenCommand::OnBoardingClosed() {
    if (MainScreen()) MainScreen()->ShowHideAll().PlayBackward();
    Finish();
}

// --- he runs

void CatchTheThiefFeature::OnCityLoaded(CityController& controller) {
    _cityController = controller;
    _cityEvents.Clear();
    _cityEvents += controller.ModeReactive().Subscribe([this](CityMode mode) {
        _cityIdleState = mode == CityMode::Idle;
        UpdateThiefInput();
    });
    _cityEvents += controller.IsOnLevelUpReactive().Subscribe([this](bool isOn) {
        _cityLevelUpState = !isOn;
        UpdateThiefInput();
    });
    if (!Data().NeedsToShowOnBoarding() && Data().CanSpawn(_settings->ThiefCooldown())) SpawnThief();
}

void CatchTheThiefFeature::SpawnThief() {
    if (!_cityController || _thief) return;
    BreadcrumbsLogger::Log("[ThiefFeature] SpawnThief");
    const Character::Source source = _cityController->CharactersController().GetWalkingSource();
    _thief = Instantiate(GetThiefTemplate().Original(), source->NextPosition(Vec3(0), 0), kNoRotation,
                         &_cityController->City().CharactersRoot())
                 .GetComponent<Thief>();
    _thief->Init(source, *_cityController, [this](Thief&) { ShowThiefCaughtScreen(); });
    UpdateThiefInput();
    TrackThiefSpawned();
}

const Template& CatchTheThiefFeature::GetThiefTemplate() const {
    const auto found = _templateDic.find(_remoteSettingsSystem->CurrentSuffix());
    return *(found == _templateDic.end() ? _templateDic.begin() : found)->second.Load();
}

void CatchTheThiefFeature::UpdateThiefInput() {
    if (_thief) _thief->ChangeInput(_cityIdleState && _cityLevelUpState);
}

// --- he is caught

// A tap in the moment in which a lesson or a pop-up begins doesn't catch him: both would hold the player. Until the
// player has chosen he isn't caught either: after a crash he runs again.
void CatchTheThiefFeature::ShowThiefCaughtScreen() {
    const auto* main = UiSystem::GetStackedUiScreen<MainScreen>();
    if (!main || !main->IsPlayerFree()) return;
    _thief->Owner().Destroy();
    _thief = nullptr;
    _uiController->ShowThiefCaughtScreen(
        _settings->NormalPackage()->Amount(), _settings->RvCoinsMultiplier(), [this] { OnThiefFine(); },
        [this] { OnThiefArrested(); });
}

void CatchTheThiefFeature::OnThiefFine() { ThiefCaught(RewardDefinition(*_settings->NormalPackage()), false); }

void CatchTheThiefFeature::OnThiefArrested() {
    RewardDefinition reward(*_settings->NormalPackage());
    reward.Amount *= _settings->RvCoinsMultiplier();
    ThiefCaught(reward, true);
}

void CatchTheThiefFeature::ThiefCaught(const RewardDefinition& reward, bool isArrested) {
    using enum Tracking::TransactionPlacement;
    BreadcrumbsLogger::Log("[ThiefFeature] ThiefCaught");
    _rewardsSystem->AddReward(reward, {.location = TransactionLocation::CatchTheThief,
                                       .placement = isArrested ? thief_rv : thief,
                                       .subPlacement = Tracking::TransactionSubPlacement::from_meta});
    Data().IncreaseThiefCaught();
    Data().SetNeedsTracking(true);
    Data().SetNextTimeAvailabilityTimeStamp(GameTime::CurrentGameTimeTimestamp() + _settings->ThiefCooldown());
    Broker::Publish(GlobalGameMessages::ThiefCaughtMessage{});
    TrackThiefCaught(isArrested);
}

void CatchTheThiefFeature::TrackThiefSpawned() {
    if (!Data().NeedsTracking()) return;
    Data().SetNeedsTracking(false);
    if (auto* tracking = GameTrackingSystem::Find()) tracking->TrackEvent("ThiefSpawned", tracking->GetStatusParams());
}

void CatchTheThiefFeature::TrackThiefCaught(bool isArrested) const {
    auto* tracking = GameTrackingSystem::Find();
    if (!tracking) return;
    EventProperties parameters = tracking->GetStatusParams();
    parameters["Arrested"] = isArrested;
    parameters["Amount"] = Data().GetAmountThievesCaught();
    tracking->TrackEvent("ThiefCaught", std::move(parameters));
}
