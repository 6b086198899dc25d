#pragma once
#include "ui/main_screen/events/EventsButton.h"
#include "ui/main_screen/play_panel/FeatureTooltip.h"

class DailyBonusFeature;
class Label;

// The way to the daily bonus among the events: open, or how long until it is.
class DailyBonusButton : public EventsTimerButton {
public:
    void Init(const DailyBonusFeature& feature, std::function<void()> onOpen);
    void RestartTimer();

    FIELDS_OF(EventsTimerButton, _openButton, _timeForNextDailyText, _readyObj, _countdownObj)

protected:
    void UpdateTimer() override;

private:
    void SetTimeForNextDailyBonus();

    Link<UiButton> _openButton;
    Link<Label> _timeForNextDailyText;
    Link<SceneObject> _readyObj, _countdownObj;
    const DailyBonusFeature* _dailyBonusSystem = nullptr;
};

// Says over the events' button that it is ready.
class DailyBonusTooltipComponent : public FeatureTooltipComponent {
public:
    void TryShowTooltip() override { QueueTooltip("DailyBonusTooltip", 1); }
};
