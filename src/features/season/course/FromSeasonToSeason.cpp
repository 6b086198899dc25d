#include "core/messages/GlobalGameMessages.h"
#include "core/remote_config/records/SeasonPass.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/time/TimeUtils.h"
#include "engine/streams/Broker.h"
#include "features/season/SeasonPassConfigNRewards.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"
#include "features/season/SeasonPassUiController.h"
#include "features/season/reports/SeasonPassTracking.h"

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

void SeasonPassSystem::OnWelcomeScreenClosed(const Callback& closeCallback) {
    _data->OnSeasonPassStart(_seasonPassConfigNRewards->DaysActive(), GetNextDayToShowNotification(),
                             _seasonPassConfigNRewards->GetRewardsAmount());
    _tracking->TrackSeasonUnlocked();
    Broker::Publish(GlobalGameMessages::SeasonPassStartMessage{
        .GraphicStyle = _seasonPassConfigNRewards->GraphicStyle(), .HasGraphicStyle = HasGraphicStyle()});
    if (closeCallback) closeCallback();
}

int SeasonPassSystem::GetNextDayToShowNotification() const {
    constexpr int kNone = -1, kUnconfigured = 15;
    const std::vector<int>& days = _settings->GameNotificationDaysLeft();
    const int last = _data->NextDayToShowGameNotification();
    if (last == kNone) return days.empty() ? kUnconfigured : days.front();
    const std::int64_t daysLeft = _data->GetRemainingTime() / TimeUtils::SecondsInADay;
    for (auto day = std::ranges::find(days, last); day != days.end(); ++day)
        if (*day != last && *day <= daysLeft) return *day;
    return kNone;
}

void SeasonPassSystem::ShowGameNotificationReminder(int daysLeft, Callback finishCallback) {
    _seasonPassUiController->ShowGameNotificationReminder(daysLeft, [=, this] {
        _data->SetNextDayToShowGameNotification(GetNextDayToShowNotification());
        if (finishCallback) finishCallback();
    });
}

void SeasonPassSystem::EndCurrentSeasonPass(Callback finishCallback) {
    _data->OnSeasonPassEnding();
    _seasonPassUiController->ShowSeasonPassEndsScreen(
        [this, finishCallback = std::move(finishCallback)] { EndCurrentSeasonPassCallback(finishCallback); });
    BreadcrumbsLogger::Log("[SeasonPassSystem] EndCurrentSeasonPass ");
}

void SeasonPassSystem::EndCurrentSeasonPassCallback(Callback finishCallback) {
    _seasonPassUiController->UpdateShopPages();
    _seasonPassState.Set(SeasonPassState::WAITING_NEXT);
    _data->OnSeasonPassEnd(_seasonPassConfigNRewards->SeasonPassId(), _seasonPassConfigNRewards->GraphicStyle());
    _data->ResetSeason();
    _data->SetStarsNextReward(NextSeasonPassStars());
    _seasonPassUiController->UpdateProgressBar(/*seasonPassEnds=*/true);
    _seasonPassUiController->ShowComingSoonScreen(std::move(finishCallback));
    _seasonPassConfigNRewards->OnSeasonPassEnd();
}

// --- players who had come far before there were seasons

void SeasonPassSystem::SetCityMainScreenController(::CityMainScreenController& controller) {
    _cityMainScreenController = &controller;
    if (IsAvailable() && _data->IsFirstTime()) ConvertOldUsersIntoSeasonPass();
}

void SeasonPassSystem::ConvertOldUsersIntoSeasonPass() { _data->OnSeasonPassLoaded(); }

void SeasonPassSystem::SetMilestone(int count) {
    _data->SetRewardMilestone(count);
    UpdateMetaLoop();
    if (_seasonPassUiController) _seasonPassUiController->UpdateProgressBar(/*seasonPassEnds=*/false);
}
