#include "city/rewards/rescue/RescueStickMenFeature.h"

#include "city/CityController.h"
#include "city/grid/City.h"
#include "city/people/CharactersController.h"
#include "city/people/CitizenSettings.h"
#include "city/rewards/MapRewards.h"
#include "city/rewards/rescue/RescueCitizenPlace.h"
#include "city/rewards/rescue/RescueStickMenDebug.h"
#include "city/rewards/rescue/RescueStickMenTutoMainScreenCommand.h"
#include "city/rewards/rescue/RescueStickmenTracking.h"
#include "city/settings/CitySettings.h"
#include "city/state/CityState.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/City.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "core/time/GameTime.h"
#include "economy/chests/ChestOpenScreen.h"
#include "economy/rewards/RewardsSystem.h"

#include "game/player/PlayerDataSystem.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

REGISTER_ASSET(RescueStickMenFeature);

RescueStickMenFeature::RescueStickMenFeature() = default;
RescueStickMenFeature::~RescueStickMenFeature() = default;

std::shared_ptr<JsonComposedPersistentData> RescueStickMenFeature::CreateData() const {
    return std::make_shared<RescueStickMenData>();
}

std::unique_ptr<DebugPanels::FeatureDebug> RescueStickMenFeature::CreateDebug() {
    return std::make_unique<DebugPanels::RescueStickMenDebug>(*this);
}

// --- on and off

void RescueStickMenFeature::Enable() {
    _settings = _remoteSettingsSystem->GetConfigModel<RCM_PointOfInterest>();
    if (!_settings) return Log::Error("The finds around the city aren't configured: there are none");
    _rewardsSystem = ServiceLocator::GetService<RewardsSystem>();
    _tracking = std::make_unique<RescueStickmenTracking>();
    const GameData& gameData = ServiceLocator::GetService<GameSettings>()->GameData();
    _pointOfInterestController = std::make_unique<PointOfInterestController>(
        gameData.IconRewardsData(), gameData.IconChestsData(), *_settings, Data(),
        [this](const FoundReward& entry, Callback finished) { OnRewardCollected(entry, std::move(finished)); },
        *_tracking);
    _tutoMainCommand = std::make_shared<RescueStickMenTutoMainScreenCommand>(Data(), _startTutorialLevel);
    _mainScreenCommandQueue->AddCommand(_tutoMainCommand);

    Disposables += CityController::OnLoaded().Subscribe([this](CityController& city) { OnCityLoaded(city); });
    Disposables += CityController::OnBuildingBuilt().Subscribe([this] { _tutoMainCommand->ShowTutorial = true; });
    Disposables += UiSystem::WhenActivated<MainScreen>([this](MainScreen& mainScreen) { _mainScreen = mainScreen; });
    Data().InitTimers(_settings->MaxRewardsAmount());
    _available.Set(true);
}

void RescueStickMenFeature::Disable() {
    _available.Set(false);
    if (_tutoMainCommand) _mainScreenCommandQueue->RemoveCommand(*_tutoMainCommand);
    _tutoMainCommand.reset();
}

void RescueStickMenFeature::SetTimers(std::int64_t time) {
    for (int i = 0; i < _settings->MaxRewardsAmount(); ++i) Data().SetExpireTime(time);
}

void RescueStickMenFeature::DEBUG_EndTimers() { SetTimers(0); }
void RescueStickMenFeature::DEBUG_5minutesCooldown() { SetTimers(GameTime::CurrentGameTimeTimestamp() + 300); }

void RescueStickMenFeature::DEBUG_CreatePOI() {
    Data().SetCollected(true);
    if (_cityController) _pointOfInterestController->CreateNextPOI(*_cityController);
}

// --- those to be rescued

void RescueStickMenFeature::OnCityLoaded(CityController& controller) {
    _cityController = controller;
    Data().KeepOutOfFuture(_settings->Cooldown());
    if (IsRescueCollected())
        CreateFinds(controller);
    else
        CreateStickMenPlace(controller);
}

void RescueStickMenFeature::CreateStickMenPlace(CityController& controller) {
    MapRewards& rewards = controller.MapsRewards();
    MapReward* reward = Data().HasStickMenPosition() ? rewards.AddReward(_rewardDef, Data().StickMenPosition())
                                                     : rewards.AddReward(_rewardDef);
    if (!reward) {
        BreadcrumbsLogger::Log("[RescueStickmen] City is big enough, rescue cannot be created");
        if (Data().HasStickMenPosition()) WelcomeBuiltOver(controller);
        NoteRescue();
        return CreateFinds(controller);
    }
    BreadcrumbsLogger::Log("[RescueStickmen] CreateStickMenPlace");
    auto& place = *reward->Owner().GetComponent<RescueCitizenPlace>();
    place.Init(controller, controller.Settings().CitizenSettings().RescuePopulation());
    reward->Init([this, &place](MapReward&, Callback finished) { OnStickmenCollected(place, std::move(finished)); });
    Data().SetStickMenPosition(reward->PivotTile);
    _tutoMainCommand->UpdateRewardPosition(controller, reward->Owner().Position());
}

// They are citizens from this moment, whatever happens to the game while they run.
void RescueStickMenFeature::OnStickmenCollected(RescueCitizenPlace& place, Callback finishCallback) {
    place.OnRescue(std::move(finishCallback));
    NoteRescue();
    _tracking->TrackRescued();
}

// The game ended after the player had built on their place, and before they could run.
void RescueStickMenFeature::WelcomeBuiltOver(CityController& controller) {
    const auto& place = *_rewardDef.Template().Owner().GetComponent<RescueCitizenPlace>();
    const int people = place.RoomFor(controller.Settings().CitizenSettings().RescuePopulation());
    controller.State().SetPeople(controller.State().People() + people);
    controller.CharactersController().SpawnTownHallCharacters(people, /*animated=*/false);
}

void RescueStickMenFeature::NoteRescue() {
    Data().SetCollected(true);
    _cityController->SaveAll();
}

// --- what is found

namespace {
// A reward that the player has built on just before the game ended. He gets it when nothing else is to be seen.
class BuiltOverCommand : public MainScreenCommand {
public:
    using Give = std::function<void(std::function<void()> finished)>;
    BuiltOverCommand(std::string id, Give give)
        : MainScreenCommand(std::move(id), /*priority=*/1), _give(std::move(give)) {}
    void OnExecute() override {
        _give([this] { Finish(); });
    }

private:
    Give _give;
};
}  // namespace

void RescueStickMenFeature::CreateFinds(CityController& controller) {
    _pointOfInterestController->CreateLoadedPOI(controller);
    for (const PointOfInterestData& find : Data().PointOfInterestData()) {
        const Place* place = controller.City().GetPlace(find._position);
        if (place && place->Building()) GiveBuiltOver(find);
    }
}

void RescueStickMenFeature::GiveBuiltOver(const PointOfInterestData& find) {
    const std::string id = fmt::format("builtOver{}", find._index);
    if (_mainScreenCommandQueue->Exists(id)) return;
    const FoundReward entry{find._index, nullptr, find._rewards,
                            RewardDefinition::GetChestTypeFromName(find._chestType)};
    _mainScreenCommandQueue->AddCommand(std::make_shared<BuiltOverCommand>(id, [this, entry](Callback finished) {
        if (IsEnabled() && Data().Find(entry.MapRewardIndex)) return OnRewardCollected(entry, std::move(finished));
        finished();
    }));
}

// The player has it from this frame on, before he sees it.
void RescueStickMenFeature::OnRewardCollected(const FoundReward& entry, Callback finishCallback) {
    if (const PointOfInterestData* find = Data().Find(entry.MapRewardIndex))
        _tracking->TrackClaimed(entry.ChestType, entry.Rewards.front(), find->_position);
    if (Data().PointOfInterestIndex() == int(_settings->PredefinedRewards().size()))
        _tracking->TrackPredefinedFinished();
    Data().ClaimPointOfInterest(entry.MapRewardIndex);
    _rewardsSystem->AddRewards(entry.Rewards,
                               {TransactionLocation::PointOfInterest, Tracking::TransactionPlacement::special_tile,
                                Tracking::TransactionSubPlacement::from_meta});

    const Callback seen = [this, finishCallback = std::move(finishCallback)] {
        finishCallback();
        OnRewardSeen();
    };
    if (entry.ChestType != ChestType::None) {
        ChestUtils::OpenChest(entry.ChestType, entry.Rewards, seen, /*rvMultiplier=*/{}, /*bgAlpha=*/1);
    } else if (_mainScreen) {
        _mainScreen->AnimateRewards(entry.Rewards, seen);
    } else {
        seen();
    }
}

void RescueStickMenFeature::OnRewardSeen() {
    if (Data().Expired() && _cityController) _pointOfInterestController->CreateNextPOI(*_cityController);
    Data().SetExpireTime(GameTime::CurrentGameTimeTimestamp() + _settings->Cooldown());
}
