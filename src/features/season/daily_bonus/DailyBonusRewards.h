/*
 * Declares the panel on which today's cards are turned. Init hands it the day and three callbacks:
 * one for all the free rewards together, one for the reward of a video, and one for the closing.
 * Once it has closed, RewardsClaimed still tells its owner what was turned.
 */
#pragma once
#include "features/season/daily_bonus/DailyBonusData.h"
#include "features/season/daily_bonus/DailyBonusItemCard.h"

class IconRewardsData;
namespace Corvex {
class AdsSystem;
}
namespace MBTweens {
class MBTweenAnimationAbstract;
}

// Today's cards, from which the player turns some: the only one, one of two, or two of three. A video turns one more.
class DailyBonusRewards : public Component {
public:
    using RewardsCallback = std::function<void(const std::vector<RewardDefinition>&)>;
    using RewardCallback = std::function<void(const RewardDefinition&)>;
    using Callback = std::function<void()>;

    void Init(const DailyBonusDayNRewards& today, const IconRewardsData& icons, RewardsCallback onClaimed,
              RewardCallback onRvClaimed, Callback onClose);

    // In the order of turning, so the reward of a video comes last, after those already given to
    // the first callback.
    const std::vector<RewardDefinition>& RewardsClaimed() const { return _rewardsClaimed; }

    FIELDS(_dailyBonusItemCardTemplate, _cardsRewardsGroup, _blackCurtain, _chooseRewardDescription, _claimButton,
           _waitTimeBeforeClosing)

protected:
    void OnEnable() override;

private:
    void AddCard(const RewardDefinition& reward, int rarity, const IconRewardsData& icons);
    void OnCardClicked(DailyBonusItemCard& card);
    void AnimateCardReward(DailyBonusItemCard& card);
    void OnChosen();  // the free ones
    Routine CardAnimationFinished(Ref<DailyBonusItemCard> card);
    void OfferVideo();
    void CloseScreen();

    Link<DailyBonusItemCard> _dailyBonusItemCardTemplate;
    Link<SceneObject> _cardsRewardsGroup;
    Link<MBTweens::MBTweenAnimationAbstract> _blackCurtain;
    Link<Label> _chooseRewardDescription;
    Link<UiButton> _claimButton;
    // In seconds, and used just when no video can be offered.
    float _waitTimeBeforeClosing = 1.5f;

    int _cardsLeftToOpenForFree = 0;  // -1 once one was turned for a video
    std::vector<RewardDefinition> _rewardsClaimed;
    RewardsCallback _rewardsClaimedCallback;
    RewardCallback _rewardRvClaimedCallback;
    Callback _onCloseCallback;
    // True from the click until the turned card's animation has ended; clicks in between are
    // ignored.
    bool _isCardAnimationRunning = false;
    // Null until Init fetches it.
    Corvex::AdsSystem* _adsSystem = nullptr;
    // Holds the cards that were really created; a reward without a picture gets none.
    std::vector<Ref<DailyBonusItemCard>> _currentCards;
};
