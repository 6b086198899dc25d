#pragma once
#include "engine/tasks/Routine.h"
#include "features/season/challenges/ChallengeBase.h"
#include "ui/main_screen/events/EventsButton.h"
#include "ui/main_screen/play_panel/TooltipComponent.h"

class Label;
class QuestsFeature;
class Slider;

// The way to the quests among the events, with how many are done.
class QuestsEventsButton : public EventsButton {
public:
    void Init(const QuestsFeature& feature, std::function<void()> onOpen);
    void SetButton() override;

    FIELDS_OF(EventsButton, _progressLabel, _barFill)

private:
    Link<Label> _progressLabel;
    Link<Slider> _barFill;
    const QuestsFeature* _feature = nullptr;
};

class QuestsTooltipsData : public TooltipData {
public:
    QuestsFeature& Feature() const { return *_questsFeature; }

    FIELDS_OF(TooltipData, _questsFeature)

private:
    Link<QuestsFeature> _questsFeature;
};

// Says over the events' button how near a quest is to its goal. It comes when a quest has made a step, not by the
// clock.
class QuestsTooltipComponent : public TooltipComponent {
public:
    void SetData(TooltipData& data, std::function<void()> tooltipClicked) override;
    Routine ForceShowTooltip();  // until it is hidden again

protected:
    void SetDataBeforeShow() override;
    void OnDestroy() override;

private:
    QuestsFeature& Feature() const;
    void PauseOthers(bool isPaused);

    std::function<void()> _tooltipClicked;
};

// Lets the player see the last step: the bar grows by it, and if that was the goal the quests open.
class QuestsTooltip : public Tooltip {
public:
    using Callback = std::function<void()>;

    void SetData(ChallengeBase* challenge, Callback openQuestsScreen, Callback onToolTipShown);
    void Show() override;

    FIELDS_OF(Tooltip, _animationTime, _progressBar, _progressLabel, _questLabel)

private:
    Routine AnimateProgress();

    float _animationTime = 1;
    Link<Slider> _progressBar;
    Link<Label> _progressLabel, _questLabel;

    Ref<ChallengeBase> _currentChallenge;
    Callback _openQuestsScreen, _onToolTipShown;
};
