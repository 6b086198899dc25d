#include "features/season/daily_bonus/DailyBonusButton.h"

#include "core/time/TimeUtils.h"
#include "engine/ui/graphics/Label.h"
#include "features/season/daily_bonus/DailyBonusFeature.h"
#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(DailyBonusButton);

void DailyBonusButton::Init(const DailyBonusFeature& feature, std::function<void()> onOpen) {
    _dailyBonusSystem = &feature;
    Owner().SetActive(feature.IsEnabled());
    CommonInit(std::move(onOpen));
    UpdateTimer();
}

void DailyBonusButton::RestartTimer() {
    SetButton();
    UpdateTimer();
}

void DailyBonusButton::UpdateTimer() {
    const bool isReady = _dailyBonusSystem->IsAvailable().Get();
    _openButton->SetInteractable(isReady);
    _readyObj->SetActive(isReady);
    _countdownObj->SetActive(!isReady);
    UpdateBadge(isReady);
    if (!isReady) SetTimeForNextDailyBonus();
}

void DailyBonusButton::SetTimeForNextDailyBonus() {
    _timeForNextDailyText->SetText(TimeUtils::FormatTime(std::max(_dailyBonusSystem->TimeToBeReady(), 0.f)));
}
