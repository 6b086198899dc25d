#include "features/season/SeasonPassCommands.h"

#include "core/time/TimeUtils.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"

bool SeasonPassCommands::CanExecute() {
    const SeasonPassData& data = _seasonPassSystem.Data();
    const bool isAvailable = _seasonPassSystem.IsSeasonPassAvailable();
    if (!isAvailable && !_seasonPassSystem.IsSeasonPassWaitingNext()) return false;
    if (data.WaitsForWelcome()) return false;
    const bool hasToPay = data.NeedsToGiveRewardAfterSeasonEnds() || data.SeasonNeedsToFinish();
    if (data.Expired() && hasToPay) return _seasonEnd = true;
    if (!isAvailable || data.GetRemainingTime() == 0) return false;
    const int day = data.NextDayToShowGameNotification();
    _daysLeftNotification = int(data.GetRemainingTime() / TimeUtils::SecondsInADay);
    return _needsToShowNotification = day != -1 && day >= _daysLeftNotification;
}

void SeasonPassCommands::OnExecute() {
    const int daysLeft = std::exchange(_daysLeftNotification, -1);
    const bool isEnd = std::exchange(_seasonEnd, false);
    const bool isReminder = std::exchange(_needsToShowNotification, false);
    if (isEnd) return _seasonPassSystem.EndCurrentSeasonPass([this] { Finish(); });
    if (isReminder) return _seasonPassSystem.ShowGameNotificationReminder(daysLeft, [this] { Finish(); });
    Finish();
}

bool SeasonPassWelcomeCommand::CanExecute() { return _seasonPassSystem.SeasonNeedsToStart(); }
void SeasonPassWelcomeCommand::OnExecute() {
    _seasonPassSystem.ShowWelcomeScreen([this] { Finish(); });
}
