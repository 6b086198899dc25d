#pragma once
#include "features/season/daily_bonus/DailyBonusData.h"
#include "features/season/daily_bonus/DailyBonusItemCard.h"

class IconRewardsData;
class RectTransform;

// One day in the list of the daily bonus: its number, and its cards.
class DailyBonusItem : public Component {
public:
    using DailyStates = DailyBonusDayNRewards::DailyStates;
    using Rewards = std::vector<RewardDefinition>;

    void Init(int currentDay, const DailyBonusDayNRewards& day, const IconRewardsData& icons);
    void UpdateRewardsClaimed(const Rewards& rewards);

    // --- the way from yesterday to today
    void UpdatePreviousBar();
    void PlayPreviousBar(float seconds);
    void PlayNewDayReady();

    FIELDS(_animator, _place, _way, _greatObj, _greatHeight, _dayNumberText, _dayCurrent, _dayPrevious, _dayNext,
           _dayCurrentColor, _dayPreviousColor, _dayNextColor, _progressBarPrevious, _cardsGoldParent,
           _cardsSilverParent, _cardsBronzeParent, _claimedObj, _tomorrowObj, _cardsGold, _cardsSilver, _cardsBronze,
           _cardsClaimed)
    METHODS(OnNewDayReadyChangeSprite)

private:
    using Cards = std::vector<Link<DailyBonusItemCard>>;

    void TakePlace(bool isGreat);
    void HideCards();
    void UpdateItemState(DailyStates state, const Rewards& rewards);
    void ShowClaimed(const Rewards& rewards);
    const Cards& UpdateRarity(int rewardsCount, bool isClaimed, bool isBack);
    void ShowDay(DailyStates state);
    void OnNewDayReadyChangeSprite() { ShowDay(DailyStates::Previous); }  // it is reached

    Link<Animator> _animator;
    Link<RectTransform> _place;  // its cloud, left and right in turn
    Link<SceneObject> _way;
    Link<SceneObject> _greatObj;  // a chest, on days with the most cards that are still to come
    float _greatHeight = 0;
    Link<Label> _dayNumberText;
    Link<SceneObject> _dayCurrent, _dayPrevious, _dayNext;  // behind the number
    Color _dayCurrentColor, _dayPreviousColor, _dayNextColor;
    Link<Picture> _progressBarPrevious;  // from here to the next day
    Link<SceneObject> _cardsGoldParent, _cardsSilverParent, _cardsBronzeParent, _claimedObj, _tomorrowObj;
    Cards _cardsGold, _cardsSilver, _cardsBronze, _cardsClaimed;

    const IconRewardsData* _iconRewardsData = nullptr;
    int _day = 0, _currentDay = 0, _rewardsCount = 0;
};
