#include "boosters/BoosterInventory.h"
#include "city/CityController.h"
#include "city/CityMainScreenController.h"
#include "city/buildings/BuildingDefinition.h"
#include "core/messages/GlobalGameMessages.h"
#include "core/remote_config/records/SeasonPass.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "core/time/TimeUtils.h"
#include "economy/rewards/ERewardType.h"
#include "engine/streams/Broker.h"
#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"
#include "features/season/PreSeasonPassRewards.h"
#include "features/season/SeasonPassConfigNRewards.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"
#include "features/season/SeasonPassUiController.h"
#include "features/season/reports/SeasonPassTracking.h"
#include "game/features/FeaturesSystem.h"
#include "game/player/PlayerDataSystem.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

// --- from one season to the next

// Not before the last one has paid.
bool SeasonPassSystem::StartSeasonPassIfPossible() {
    if (!IsRightLevel() || HasSeasonToPay()) return false;
    BreadcrumbsLogger::Log("[SeasonPassSystem] StartSeasonPass");
    _seasonPassConfigNRewards->SetNextSeasonPass();
    _data->OnSeasonPassChosen();
    _stateBeforeStartSeason = _seasonPassState.Get();
    _seasonNeedsToStart = true;
    _seasonPassState.Set(SeasonPassState::AVAILABLE);
    return true;
}

void SeasonPassSystem::ShowWelcomeScreen(Callback closeCallback) {
    _seasonNeedsToStart = false;
    _seasonPassUiController->ShowWelcomeScreen(_seasonPassConfigNRewards->EventName(), [=, this] {
        if (_stateBeforeStartSeason != SeasonPassState::WAITING_NEXT) return OnWelcomeScreenClosed(closeCallback);
        OnWelcomeScreenClosed([=, this] { ShowMainScreen({}, closeCallback); });
    });
}

// Another device may have begun it meanwhile.
void SeasonPassSystem::OnWelcomeScreenClosed(const Callback& closeCallback) {
    if (_data->WaitsForWelcome()) {
        _data->OnSeasonPassStart(_seasonPassConfigNRewards->DaysActive(), GetNextDayToShowNotification(),
                                 _seasonPassConfigNRewards->GetRewardsAmount());
        _tracking->TrackSeasonUnlocked();
    }
    Broker::Publish(GlobalGameMessages::SeasonPassStartMessage{
        .GraphicStyle = _seasonPassConfigNRewards->GraphicStyle(), .HasGraphicStyle = HasGraphicStyle()});
    if (closeCallback) closeCallback();
}

// A step that is due already would only say the same again.
int SeasonPassSystem::GetNextDayToShowNotification() const {
    constexpr int kNone = -1, kUnconfigured = 15;
    const std::vector<int>& days = _settings->GameNotificationDaysLeft();
    const int last = _data->NextDayToShowGameNotification();
    if (last == kNone) return days.empty() ? kUnconfigured : days.front();
    const std::int64_t daysLeft = _data->GetRemainingTime() / TimeUtils::SecondsInADay;
    for (auto day = std::ranges::find(days, last); day != days.end(); ++day)
        if (*day != last && *day < daysLeft) return *day;
    return kNone;
}

void SeasonPassSystem::ShowGameNotificationReminder(int daysLeft, Callback finishCallback) {
    _seasonPassUiController->ShowGameNotificationReminder(daysLeft, [=, this] {
        _data->SetNextDayToShowGameNotification(GetNextDayToShowNotification());
        if (finishCallback) finishCallback();
    });
}

// Whoever asks for it while it is being shown waits with the others. A player who leaves for a level cuts it short.
void SeasonPassSystem::EndCurrentSeasonPass(Callback finishCallback) {
    auto* main = UiSystem::GetStackedUiScreen<MainScreen>();
    const bool isBeingShown = main && _endShownOver == main;
    if (!isBeingShown) _onSeasonEnded.clear();
    if (finishCallback) _onSeasonEnded.push_back(std::move(finishCallback));
    if (isBeingShown) return;
    _endShownOver = main;
    _data->OnSeasonPassEnding();
    _seasonPassUiController->ShowSeasonPassEndsScreen([this] { EndCurrentSeasonPassCallback(); });
    BreadcrumbsLogger::Log("[SeasonPassSystem] EndCurrentSeasonPass ");
}

// Another device may have ended it meanwhile: then it is the next season that runs.
void SeasonPassSystem::EndCurrentSeasonPassCallback() {
    _endShownOver = nullptr;
    const auto tellAll = [ended = std::exchange(_onSeasonEnded, {})] {
        for (const Callback& tell : ended) tell();
    };
    if (!_data->SeasonNeedsToFinish()) return tellAll();
    _seasonPassUiController->UpdateShopPages();
    _seasonPassState.Set(SeasonPassState::WAITING_NEXT);
    _data->OnSeasonPassEnd(_seasonPassConfigNRewards->SeasonPassId(), _seasonPassConfigNRewards->GraphicStyle());
    _data->ResetSeason();
    _data->SetStarsNextReward(NextSeasonPassStars());
    _seasonPassUiController->UpdateProgressBar(/*seasonPassEnds=*/true);
    _seasonPassUiController->ShowComingSoonScreen(tellAll);
    _seasonPassConfigNRewards->OnSeasonPassEnd();
}

// --- players who had come far before there were seasons

void SeasonPassSystem::SetCityMainScreenController(::CityMainScreenController& controller) {
    _cityMainScreenController = &controller;
    if (IsAvailable()) ConvertOldUsersIntoSeasonPass();
}

// They begin with the bar that they would have come to by now. Whoever has stars has begun already.
void SeasonPassSystem::ConvertOldUsersIntoSeasonPass() {
    constexpr int kStillNew = 2;
    const auto* city = _cityMainScreenController ? _cityMainScreenController->CityController() : nullptr;
    if (!city || !_data->IsFirstTime()) return;
    const bool hasBegun = _data->StarsEarned() > 0 || _data->RewardsMilestoneCount() > 0 || !_data->Expired();
    if (CurrentLevel() > kStillNew && !hasBegun) {
        BreadcrumbsLogger::Log("[SeasonPassSystem] ConvertOldUsersIntoSeasonPass");
        SetFirstMilestone(city->CheckFruitBuildingIsBuilt());
    }
    _data->OnSeasonPassLoaded();
}

void SeasonPassSystem::SetFirstMilestone(bool hasFruitBuilding) {
    using enum Boosters::BoosterTypes;
    const BoosterInventory& boosters = _playerDataSystem->PlayerData()->BoosterInventory();
    if (IsRightLevel()) {
        if (!hasFruitBuilding) SetFruitsBuildingMilestone();
    } else if (!boosters.NeverHadBoosters(HAMMER)) {
        SetOldUsersIntoSeasonPass(ERewardType::BoosterHammer);
    } else if (!hasFruitBuilding) {
        SetFruitsBuildingMilestone();
    } else if (!boosters.NeverHadBoosters(HORIZONTAL_LINE_BLAST)) {
        SetOldUsersIntoSeasonPass(ERewardType::BoosterHorizontalLineBlast);
    } else if (!boosters.NeverHadBoosters(VERTICAL_LINE_BLAST)) {
        SetOldUsersIntoSeasonPass(ERewardType::BoosterVerticalLineBlast);
    } else if (!boosters.NeverHadBoosters(MAGIC_WAND)) {
        SetOldUsersIntoSeasonPass(ERewardType::BoosterMagicWand);
    }
}

void SeasonPassSystem::SetFruitsBuildingMilestone() {
    const auto* feature = ServiceLocator::GetService<FeaturesSystem>()->GetFeature<BonusFruitLevelsFeature>();
    const BuildingDefinition* building = feature ? feature->FruitBuildingDefinition() : nullptr;
    SetMilestone(_preSeasonPassRewards->GetMilestoneByRewardType(ERewardType::SpecialBuilding,
                                                                 building ? fmt::to_string(building->ID()) : ""));
}
void SeasonPassSystem::SetOldUsersIntoSeasonPass(ERewardType rewardType) {
    SetMilestone(_preSeasonPassRewards->GetMilestoneByRewardType(rewardType, {}));
}

void SeasonPassSystem::SetMilestone(int count) {
    _data->SetRewardMilestone(count);
    _data->SetSpecialProgressBar(0);
    UpdateMetaLoop();
    if (_seasonPassUiController) _seasonPassUiController->UpdateProgressBar(/*seasonPassEnds=*/false);
}
