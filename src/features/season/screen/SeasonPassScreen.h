#pragma once
#include "engine/animation/AnimationCurve.h"
#include "engine/tasks/Routine.h"
#include "features/season/screen/SeasonPassTier.h"
#include "tutorials/observers/TutorialActionObserver.h"
#include "ui/screens/UiScreen.h"

class CanScrollRect;
class RewardGiverWithBlackCurtain;
class RewardsAnimator;
class ScrollRectEnsureVisible;
class SeasonPassBar;
class SeasonPassSystem;
class UiButton;
namespace MBTweens {
class MBTweenAnimationAbstract;
}

// The season as the player sees it: a track that climbs from tier to tier up to the bank, the free gifts on its left
// and the premium ones on its right.
class SeasonPassScreen : public UiScreen {
public:
    using Callback = std::function<void()>;
    // What it leaves to its owner. Closing comes when the screen has gone, and so does the season's end.
    struct Actions {
        SeasonPassTrack::GiveRewards giveRewardsAction;
        Callback buyPassAction, closeAction, infoAction, closeAndExpiredAction;
    };

    SeasonPassScreen();
    ~SeasonPassScreen() override;

    void Init(SeasonPassSystem& system, const BuildingSettings* buildingSettings, Actions actions);

    // --- what happens meanwhile
    void OnPurchaseSeasonPassPremium();
    void OnRewardGiven(int index, bool free);
    void ToggleScrollRect(bool enabled);
    void AnimateRewards(const std::vector<RewardDefinition>& rewards, Callback animFinished);
    void PlayTutorialScrollAnimation();  // down the whole track, to its first gift

    FIELDS_OF(UiScreen, _tierTemplate, _bankTemplate, _buyPremiumButton, _closeButton, _infoButton, _tierParent,
              _premiumTitleBar, _titleText, _timerText, _scrollRectEnsure, _scrollRect, _rewardsAnimator, _blackCurtain,
              _tutorialScrollAnimationDuration, _tutorialScrollAnimationInitialWaitDuration,
              _tutorialScrollAnimationCurve, _scrollUpAfterClaimRewardDuration, _seasonPassBar, _seasonPassBarPremium,
              _seasonBasicIcon, _basicBankImage, _basicBank, _premiumkBank)

protected:
    void OnUpdate() override;
    void OnDestroy() override { _updateTimerDisposable.End(); }

private:
    // --- building it
    void InitButtons();
    void CreateTiers(const SeasonPassTrack& track);
    void ShowTrack(bool isPremium);
    void ShowBankState();
    void ShowTimeLeft();

    void GiveRewards(int level, bool free, Callback onRewardsGiven);
    void OnRewardClaimed(int index);
    void CloseScreenWhenSeasonEnds();
    void CenterOnTier(int index, float seconds, AnimationCurve curve, Callback finished = {});
    Routine CenterNextFrame(int index);
    Routine TutorialScroll();

    Link<SeasonPassTier> _tierTemplate;
    Link<SeasonPassBank> _bankTemplate;
    Link<UiButton> _buyPremiumButton, _closeButton, _infoButton;
    Link<SceneObject> _tierParent, _premiumTitleBar;
    std::vector<Link<Label>> _titleText;
    Link<Label> _timerText;
    Link<ScrollRectEnsureVisible> _scrollRectEnsure;
    Link<CanScrollRect> _scrollRect;
    Link<RewardsAnimator> _rewardsAnimator;
    Link<MBTweens::MBTweenAnimationAbstract> _blackCurtain;
    float _tutorialScrollAnimationDuration = 4, _tutorialScrollAnimationInitialWaitDuration = 1;
    AnimationCurve _tutorialScrollAnimationCurve;
    float _scrollUpAfterClaimRewardDuration = 1;
    Link<SeasonPassBar> _seasonPassBar, _seasonPassBarPremium;
    Link<SceneObject> _seasonBasicIcon;
    Link<Picture> _basicBankImage;
    Link<Sprite> _basicBank, _premiumkBank;

    SeasonPassSystem* _seasonPassSystem = nullptr;
    SeasonPassData* _data = nullptr;
    Actions _actions;
    bool _allRewardsUnlocked = false;  // the bank is open
    std::vector<Ref<SeasonPassTier>> _tiers;
    Ref<SeasonPassBank> _bank;
    std::unique_ptr<RewardGiverWithBlackCurtain> _rewardGiver;
    Subscription _updateTimerDisposable;
};

// A step of the lesson on seasons: the track runs by, from its end to its beginning.
class SeasonPassScreenScrollObserver : public TutorialActionObserver {
public:
    FIELDS_OF(TutorialActionObserver, delay)

protected:
    void OnActionStarted() override;

private:
    void Scroll(SeasonPassScreen& screen);

    float delay = 0;
};
