#include "features/season/quests/QuestsButtons.h"

#include "core/services/ServiceLocator.h"
#include "engine/animation/Animator.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Label.h"
#include "features/season/quests/QuestsFeature.h"
#include "presentation/audio/HapticManager.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_ASSET(QuestsTooltipsData);
REGISTER_COMPONENT(QuestsEventsButton);
REGISTER_COMPONENT(QuestsTooltipComponent);
REGISTER_COMPONENT(QuestsTooltip);

// --- among the events

void QuestsEventsButton::Init(const QuestsFeature& feature, std::function<void()> onOpen) {
    _feature = &feature;
    CommonInit(std::move(onOpen));
}

void QuestsEventsButton::SetButton() {
    const int done = _feature->DoneCount(), total = int(_feature->CurrentQuests().size());
    _progressLabel->SetText(_feature->IsMissed() ? "ID_QUESTS_OVER" : fmt::format("{}/{}", done, total));
    _barFill->SetValue(total > 0 ? float(done) / float(total) : 0);
}

// --- the tooltip's moment

void QuestsTooltipComponent::SetData(TooltipData& data, std::function<void()> tooltipClicked) {
    TooltipComponent::SetData(data, tooltipClicked);
    _tooltipClicked = std::move(tooltipClicked);
}

QuestsFeature& QuestsTooltipComponent::Feature() const {
    return dynamic_cast<const QuestsTooltipsData&>(Data()).Feature();
}

void QuestsTooltipComponent::SetDataBeforeShow() {
    if (auto* tooltip = dynamic_cast<QuestsTooltip*>(Shown()))
        tooltip->SetData(Feature().ChallengeAboutToComplete(), _tooltipClicked, [this] { Feature().OnTooltipShown(); });
}

// It makes room for any other screen, also for the quests that it opens itself.
Routine QuestsTooltipComponent::ForceShowTooltip() {
    if (IsShowing() || !Feature().ChallengeAboutToComplete() || Feature().IsMissed()) co_return;
    constexpr float kGoodbye = 1;
    PauseOthers(true);
    ShowTooltip();
    const double end = Clock::Now() + Data().OnScreenDurationSecs();
    co_await Until([end] { return Clock::Now() >= end || !dynamic_cast<MainScreen*>(UiSystem::GetTopScreen()); });
    HideTooltip(kGoodbye);
    PauseOthers(false);
}

void QuestsTooltipComponent::PauseOthers(bool isPaused) {
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>()) main->PlayPanel().PauseCommandQueue(isPaused);
}

void QuestsTooltipComponent::OnDestroy() {
    if (IsShowing()) PauseOthers(false);
    TooltipComponent::OnDestroy();
}

// --- what it shows

void QuestsTooltip::SetData(ChallengeBase* challenge, Callback openQuestsScreen, Callback onToolTipShown) {
    _currentChallenge = challenge;
    _openQuestsScreen = std::move(openQuestsScreen);
    _onToolTipShown = std::move(onToolTipShown);
}

void QuestsTooltip::Show() {
    AnimateProgress();
    _onToolTipShown();
}

Routine QuestsTooltip::AnimateProgress() {
    constexpr int kBeforeStep = -1;
    constexpr double kArrival = 0.2, kReading = 1;
    _progressLabel->SetText("");
    _questLabel->SetText("");
    _progressBar->SetValue(_currentChallenge->GetProgressionNormalized(kBeforeStep));
    co_await Seconds(kArrival);
    _progressLabel->SetText(_currentChallenge->GetProgressAsString(kBeforeStep));
    _questLabel->SetText(_currentChallenge->GetTranslatedGoalText());
    co_await Seconds(kReading);

    const float from = _currentChallenge->GetProgressionNormalized(kBeforeStep);
    const float to = _currentChallenge->GetProgressionNormalized();
    for (const double start = Clock::Now(); Clock::Now() - start < _animationTime; co_await NextFrame())
        _progressBar->SetValue(Lerp(from, to, float(Clock::Now() - start) / _animationTime));
    _progressBar->SetValue(to);
    _progressLabel->SetText(_currentChallenge->GetProgressAsString());
    ServiceLocator::GetService<HapticManager>()->ApplyHaptic(HapticKind::MediumImpact);
    if (to >= 1) _openQuestsScreen();
}
