#pragma once
#include <memory>

#include "engine/tasks/Routine.h"
#include "features/season/quests/QuestsChallengeWrapper.h"
#include "ui/screens/UiScreen.h"

class Animator;
class IconRewardsData;
class Label;
class Picture;
class QuestsFeature;
class RewardGiverWithBlackCurtain;
class RewardPanel;
class RewardsAnimator;
class Slider;
class UiButton;
namespace MBTweens {
class MBTweenAnimationAbstract;
}

// One quest in the list: how far it has come, and what it pays.
class QuestsScreenSlot : public Component {
public:
    // The first action pays, and says whether it did.
    void Init(QuestsChallengeWrapper& quest, const IconRewardsData& iconRewardsData,
              std::function<bool(QuestsChallengeWrapper&)> giveReward, std::function<void()> onCompletePlaySFX);
    void TakeBackOffer();  // it wasn't claimed in time

    FIELDS(_icon, _progressBar, _progressLabel, _rewardIcon, _rewardLabel, _questLabel, _animator, _claimButton)
    METHODS(PlayQuestCompletedSFX)

private:
    void OnClaim();
    void PlayQuestCompletedSFX() { _onCompletePlaySFX(); }

    Link<Picture> _icon, _rewardIcon;
    Link<Slider> _progressBar;
    Link<Label> _progressLabel, _rewardLabel, _questLabel;
    Link<Animator> _animator;
    Link<UiButton> _claimButton;

    Ref<QuestsChallengeWrapper> _myQuest;
    std::function<bool(QuestsChallengeWrapper&)> _giveReward;
    std::function<void()> _onCompletePlaySFX;
};

// The chest behind all quests. A tap shows what is in it, the next one anywhere hides that.
class QuestsScreenChest : public Component {
public:
    void Init(const IconRewardsData& iconRewardsData, const std::vector<RewardDefinition>& finalReward);

    FIELDS(_myButton, _myAnimator, _chestRewardInfoSlotTemplate, _chestRewardTransform)

protected:
    void Update() override;

private:
    void OnClick();

    Link<UiButton> _myButton;
    Link<Animator> _myAnimator;
    Link<RewardPanel> _chestRewardInfoSlotTemplate;
    Link<SceneObject> _chestRewardTransform;
};

// All quests of the running set, what they have paid and will pay, and the time that is left for them.
class QuestsScreen : public UiScreen {
public:
    QuestsScreen();
    ~QuestsScreen() override;

    void Init(QuestsFeature& feature);

    FIELDS_OF(UiScreen, _slotTemplate, _slotParent, _closeButton, _timerText, _generalQuestProgressBar,
              _generalQuestProgressBarLabel, _generalQuestClaimButton, _animator, _rewardsAnimator, _blackCurtain,
              _chest)
    METHODS(PlayChestUnlockedSFX)

protected:
    void OnRemove() override { _updateTimerDisposable.End(); }

private:
    Routine ShowQuests(std::vector<Ref<QuestsChallengeWrapper>> quests);
    void ShowState();
    void UpdateTimer();

    bool GiveReward(QuestsChallengeWrapper& quest);
    void GiveFinalReward();
    void OnCloseButtonPressed();

    void PlayQuestCompletedSFX();
    void PlayChestUnlockedSFX();

    Link<QuestsScreenSlot> _slotTemplate;
    Link<SceneObject> _slotParent;
    Link<UiButton> _closeButton, _generalQuestClaimButton;
    Link<Label> _timerText, _generalQuestProgressBarLabel;
    Link<Slider> _generalQuestProgressBar;
    Link<Animator> _animator;
    Link<RewardsAnimator> _rewardsAnimator;
    Link<MBTweens::MBTweenAnimationAbstract> _blackCurtain;
    Link<QuestsScreenChest> _chest;

    QuestsFeature* _feature = nullptr;
    const IconRewardsData* _iconRewardsData = nullptr;
    std::unique_ptr<RewardGiverWithBlackCurtain> _rewardGiver;
    bool _chestUnlocked = false, _questCompletedSFXPlayed = false;
    Subscription _updateTimerDisposable;
};
