#include "features/events/duels/DuelsButton.h"

#include "core/time/TimeUtils.h"
#include "economy/rewards/flights/RewardsAnimationInsideScreen.h"
#include "engine/animation/Animator.h"
#include "engine/animation/tweens/TweenAnimation.h"
#include "engine/streams/Timers.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Label.h"
#include "features/events/duels/DuelsData.h"
#include "features/events/duels/DuelsFeature.h"
#include "presentation/animation/flights/TweenGroup.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(DuelsButton);

void DuelsButton::Init(const DuelsFeature& duelsFeature, MainScreen& mainScreen,
                       std::function<void()> openDuelsAction) {
    _duelsFeature = &duelsFeature;
    _mainScreen = mainScreen;
    _playerButton->Init(openDuelsAction);
    _opponentButton->Init(openDuelsAction);
    _disposable.Clear();
    _disposable +=
        duelsFeature.Data().IsPlayerTurnReactive().Subscribe([this](bool playerTurn) { UpdatePlayerTurn(playerTurn); });
    _disposable += Timers::NowAndEvery(1, [this] { UpdateTimers(); });
}

void DuelsButton::UpdatePlayerTurn(bool playerTurn) {
    _playerButton->Owner().SetActive(playerTurn);
    _opponentButton->Owner().SetActive(!playerTurn);
}

void DuelsButton::UpdateTimers() {
    const DuelsData& data = _duelsFeature->Data();
    if (!data.IsPlayerTurn()) return;
    ShowTimer(!data.IsTurnExpired());
    if (!data.IsTurnExpired()) _playerTimerLbl->SetText(TimeUtils::FormatTime(float(data.GetTurnRemainingTime())));
}

void DuelsButton::ShowTimer(bool active) {
    _playerTurnLbl->SetActive(!active);
    _playerTimerLbl->Owner().SetActive(active);
}

Routine DuelsButton::GiveRewardWhenLevelUpCoroutine(Sprite* goalSprite, int oldProgress, int newProgress, int total) {
    struct State {
        int reached;
        bool hasEnded = false;
    };
    const auto state = std::make_shared<State>(State{oldProgress});
    const auto showReached = [this, state, total] {
        _progressBarImage->SetValue(std::min(float(state->reached) / float(std::max(total, 1)), 1.f));
    };

    _canvas->overridesSorting = true;
    _buttonAnimation->PlayForward();
    co_await Seconds(0.5);
    showReached();
    _progressBarImage->ShowNow();
    _progressBarAnimator->SetTrigger("show");
    _rewardsAnimationInsideScreen->SpawnEarnedRewards(
        newProgress - oldProgress, Interface::WorldToScreen(_mainScreen->RewardRectTransform().Owner().Position()),
        RectTransform::Of(_playerButton->Owner()),
        [=] {  // one icon may have stood for several
            state->reached = newProgress;
            state->hasEnded = true;
            showReached();
        },
        [=] {
            ++state->reached;
            showReached();
        },
        goalSprite);
    co_await Until([state] { return state->hasEnded; });
    co_await Seconds(0.1);
    _progressBarAnimator->SetTrigger("hide");
    co_await Seconds(0.1);
    _buttonAnimation->PlayBackward();
    _canvas->overridesSorting = false;
}

Routine DuelsButton::DEBUG_SpawnGoal() {
    if (!_duelsFeature->Data().IsPlayerTurn()) co_return;
    _mainScreen->ShowHideAll().RewindToEnd();
    const Routine shown = GiveRewardWhenLevelUpCoroutine(nullptr, 2, 5, 10);
    co_await Until([shown] { return !shown.IsRunning(); });
    _mainScreen->ShowHideAll().PlayBackward();
}
