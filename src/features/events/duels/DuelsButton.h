#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"
#include "engine/streams/Subscription.h"
#include "engine/tasks/Routine.h"

class Animator;
class Canvas;
class DuelsFeature;
class Label;
class MainScreen;
class RewardsAnimationInsideScreen;
class Slider;
class Sprite;
class TweenAnimation;
class UiButton;

// Stands on the main screen while a duel runs, and tells whose turn it is and how long the player has for his. What a
// level brought him flies there.
class DuelsButton : public Component {
public:
    void Init(const DuelsFeature& duelsFeature, MainScreen& mainScreen, std::function<void()> openDuelsAction);
    Routine GiveRewardWhenLevelUpCoroutine(Sprite* goalSprite, int oldProgress, int newProgress, int total);
    Routine DEBUG_SpawnGoal();  // the same for testers, without a level

    FIELDS(_playerButton, _opponentButton, _playerTurnLbl, _playerTimerLbl, _progressBarAnimator, _progressBarImage,
           _buttonAnimation, _canvas, _rewardsAnimationInsideScreen)

protected:
    void OnDestroy() override { _disposable.Clear(); }

private:
    void UpdatePlayerTurn(bool playerTurn);
    void UpdateTimers();
    void ShowTimer(bool active);

    Link<UiButton> _playerButton, _opponentButton;
    Link<SceneObject> _playerTurnLbl;
    Link<Label> _playerTimerLbl;
    Link<Animator> _progressBarAnimator;
    Link<Slider> _progressBarImage;
    Link<TweenAnimation> _buttonAnimation;  // brings it forward while the other panels are away
    Link<Canvas> _canvas;                   // and above the veil
    Link<RewardsAnimationInsideScreen> _rewardsAnimationInsideScreen;

    const DuelsFeature* _duelsFeature = nullptr;
    Ref<MainScreen> _mainScreen;
    Subscriptions _disposable;
};
