#pragma once
#include "engine/animation/AnimationCurve.h"
#include "engine/tasks/Routine.h"
#include "features/season/daily_bonus/DailyBonusRewards.h"
#include "ui/screens/UiScreen.h"

class CanScrollRect;
class DailyBonusItem;
class GameData;
class ParticlesManager;
class ScrollRectEnsureVisible;

// The days of the daily bonus, the farthest at the top. It goes down the list to today, fills the way from yesterday,
// and lays out today's cards.
class DailyBonusScreen : public UiScreen {
public:
    using Days = std::vector<DailyBonusDayNRewards>;

    void Init(const GameData& gameData, int currentDay, const Days& previous, const DailyBonusDayNRewards& today,
              const Days& following, DailyBonusRewards::RewardsCallback onCollected,
              DailyBonusRewards::RewardCallback onRvCollected, std::function<void()> onClose);

    FIELDS_OF(UiScreen, _closeButton, _scrollGroup, _scrollRect, _fromPreviousReward, _toPreviousReward,
              _scrollAnimationCurve, _scrollAnimationTime, _scrollSecondAnimationCurve, _scrollSecondAnimationTime,
              _scrollBarAnimTime, _scrollBarWaitTime, _waitForClaimed, _dailyBonusRewards)

protected:
    void OnRemove() override;

private:
    Routine SetupRewards(Days days);

    // --- the way to today, one after the other
    Routine GoToPreviousItem();  // where it begins, at once
    Routine GoToNextItem();
    Routine GoToCurrentItem();
    Routine PreviousProgressBarAnim();
    Routine CenterOnChild(int place, float seconds, AnimationCurve curve);
    int PlaceOfToday() const;
    int DaysAhead() const { return _currentDay > 1 ? _toPreviousReward : 1; }
    void AnimationFinished();

    void OnCloseRewardsScreen();
    void OnCloseClicked();

    Link<UiButton> _closeButton;
    Link<SceneObject> _scrollGroup;
    Link<CanScrollRect> _scrollRect;
    int _fromPreviousReward = 5, _toPreviousReward = 2;
    AnimationCurve _scrollAnimationCurve, _scrollSecondAnimationCurve;
    float _scrollAnimationTime = 2, _scrollSecondAnimationTime = 0.5f, _scrollBarAnimTime = 1;
    float _scrollBarWaitTime = 0, _waitForClaimed = 0;
    Link<DailyBonusRewards> _dailyBonusRewards;

    DailyBonusRewards::RewardsCallback _rewardsCollected;
    DailyBonusRewards::RewardCallback _rewardRvCollected;
    std::function<void()> _onClose;
    DailyBonusDayNRewards _dailyBonusDayNRewards;  // today's
    Ref<ScrollRectEnsureVisible> _scrollRectEnsure;
    Ref<DailyBonusItem> _currentItem, _previousItem;
    int _currentDay = 0, _siblingAnimation = 0;  // the place in the list that it went to last
    const IconRewardsData* _iconRewardsData = nullptr;
    ParticlesManager* _particlesManager = nullptr;
    std::vector<Ref<SceneObject>> _dailyBonusItemList;
};
