#pragma once
#include "engine/animation/tweens/Tween.h"
#include "engine/tasks/Routine.h"
#include "ui/screens/UiScreen.h"

class Animator;
class HudController;
class Label;
class MainScreen;
class UiButton;

namespace RestingBonus {

class RestingBonusFeature;

// How many moves there are.
class RestingBonusIndicator : public Component {
public:
    void SetMoves(int moves, bool plusLabel);  // hidden while there are none

    FIELDS(_moves)

private:
    Link<Label> _moves;
};

// The moves jump into the counter of a level that begins. Its animation calls it at two moments.
class RestingBonusGameplayAnim : public Component {
public:
    void Init(int extraMoves, int moves, HudController& hudController, std::function<void()> animationDoneCallback);

    FIELDS(_movesText, _AddBallsTime, _indicatorTemplate)
    METHODS(OnAddBalls, OnAnimationDone)

private:
    void OnAddBalls();
    void OnAnimationDone();
    Routine AddBalls();

    Link<Label> _movesText;
    float _AddBallsTime = 2;  // for all of them
    Link<RestingBonusIndicator> _indicatorTemplate;

    std::function<void()> _animationDoneCallback;
    HudController* _hudController = nullptr;
    int _extraMoves = 0, _totalMoves = 0;
};

// Welcomes a player who has rested, and hands him the moves: they fly to the play button when he goes on.
class RestingBonusWelcomePopup : public UiScreen {
public:
    void Init(RestingBonusFeature& feature, RestingBonusIndicator* indicator, MainScreen* mainScreen,
              std::function<void()> closeCallback);

    FIELDS_OF(UiScreen, _okButton, _movesAmount, _paramsManager, _animator, _notificationOffset, _projectileTime)
    METHODS(LaunchProjectile, ShowPlayButton, CloseOutFinish)

protected:
    void OnRemove() override;

private:
    void OnCloseButton();

    // --- called by its animation
    void LaunchProjectile();
    void ShowPlayButton();
    void CloseOutFinish();

    Link<UiButton> _okButton;
    Link<Label> _movesAmount, _paramsManager;
    Link<::Animator> _animator;
    float _notificationOffset = 20;
    float _projectileTime = 1;

    std::function<void()> _closeCallback;
    RestingBonusFeature* _feature = nullptr;
    Ref<MainScreen> _mainScreen;
    Ref<RestingBonusIndicator> _indicator;
    bool _isPlayButtonShown = true;
};

// The same while the pets are about.
class PetsRestingBonusWelcomePopup : public RestingBonusWelcomePopup {};

}  // namespace RestingBonus
