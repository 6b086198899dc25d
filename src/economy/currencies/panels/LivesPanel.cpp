#include "economy/currencies/panels/LivesPanel.h"

#include "core/services/ServiceLocator.h"
#include "core/time/TimeUtils.h"
#include "economy/currencies/LivesSystem.h"
#include "economy/currencies/panels/NoMoreLivesScreen.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/streams/Timers.h"
#include "engine/ui/graphics/Label.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(LivesPanel);

void LivesPanel::Awake() {
    _livesSystem = ServiceLocator::GetService<LivesSystem>();
    UpdatePanel();
}

void LivesPanel::Start() {
    _addLiveButton->Init([this] { OpenNoMoreLivesScreen(); });
    _disposable += _livesSystem->IsInfiniteLives().OnChange([this] { UpdatePanel(); });
    _disposable += Timers::NowAndEvery(1, [this] { UpdatePanel(); });
}

void LivesPanel::CanUpdateTimer(bool canUpdate) {
    _updateTimer = canUpdate;
    UpdatePanel();
}

void LivesPanel::ShowButton(bool isShown) {
    _addLiveButton->Owner().SetActive(isShown);
    UpdatePanel();
}

void LivesPanel::UpdatePanel() {
    if (!_updateTimer || !_livesSystem) return;
    const bool isInfinite = _livesSystem->HasInfiniteLives(), isFull = !isInfinite && _livesSystem->HasMaxLives();
    const bool isCounting = !isInfinite && !isFull;
    _infiniteLives->SetActive(isInfinite);
    _liveIconTransform->SetActive(!isInfinite);
    _livesCounterText->Owner().SetActive(!isInfinite);
    _fullLivesLabel->SetActive(isFull);
    _timeForNewLiveText->Owner().SetActive(isCounting);
    if (_updateAddLivesButton || !isCounting) _addLiveButton->Owner().SetActive(isCounting);

    _livesCounterText->SetText(fmt::to_string(isFull ? _livesSystem->Lives() : _livesSystem->UsableLives()));
    const auto secondsLeft = isInfinite ? _livesSystem->GetInfiniteLivesDurationSeconds()
                                        : std::max<std::int64_t>(_livesSystem->GetTimeForNextLive(), 0);
    (isInfinite ? _timeInfiniteLiveText : _timeForNewLiveText)->SetText(TimeUtils::FormatTime(float(secondsLeft)));
}

void LivesPanel::OpenNoMoreLivesScreen() {
    UiSystem::ShowScreen<NoMoreLivesScreen>([](NoMoreLivesScreen& screen) { screen.Init(true); });
}

void LivesPanel::PlayIconBounceAnimation() {
    constexpr float kSeconds = 0.5f;
    for (const auto& icon : {_liveIconTransform, _infiniteLiveIconTransform})
        Tween::PunchScale(*icon, Vec3(0.3f), kSeconds);
}
