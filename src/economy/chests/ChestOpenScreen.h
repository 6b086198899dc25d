#pragma once
#include "economy/chests/ChestRewardItemUI.h"
#include "economy/chests/ChestType.h"
#include "economy/rewards/RewardDefinition.h"
#include "engine/animation/AnimatorBehaviour.h"
#include "ui/screens/UiScreen.h"

class IconChestsData;
class IconRewardsData;
class Picture;
class RewardsAnimator;
class UiButton;
enum class RvType : int;
namespace UiPackage {
class RvButton;
}

// Hears a chest's animation: the moment in which the cards fly out.
class ChestAnimationEventListener : public Component {
public:
    void Init(std::function<void()> onStartThrowingCards) { _onStartThrowingCards = std::move(onStartThrowingCards); }
    void StartThrowCards();

    METHODS(StartThrowCards)

private:
    std::function<void()> _onStartThrowingCards;
};

// Tells the screen when its chest has landed, a little before it lies still.
class ChestAnimationBehaviour : public AnimatorBehaviour {
public:
    void OnStateEnter(Animator&, const AnimatorStateInfo&) override { _lastTime = 0; }
    void OnStateUpdate(Animator& animator, const AnimatorStateInfo& state) override;
    void OnStateExit(Animator& animator, const AnimatorStateInfo& state) override;

private:
    void Pass(float time, Animator& animator, const AnimatorStateInfo& state);

    float _lastTime = 0;
};

// Where the cards of a chest lie, for one number of them.
struct CardPositions {
    std::vector<Link<SceneObject>> positions;
    FIELDS(positions)
};

// A chest is opened: it lands, the player taps it open, and out fly its rewards as cards. A video can double the coins.
// The screen only shows; whoever opened it gives the rewards when it tells that it is closed, which it does exactly
// once, whatever closes it.
class ChestOpenScreen : public UiScreen {
public:
    using RarityCard = ChestRewardItemUI::RarityCard;

    void SetupRewards(ChestType chestType, const std::vector<RewardDefinition>& rewards,
                      const IconRewardsData& iconRewards, const IconChestsData& iconChests,
                      const std::vector<RarityCard>& rarities, std::function<void()> onCloseChestScreen,
                      std::function<void(int)> rvMultiplier, float bgAlpha);
    // The chest opens by a video alone, or is left closed. Of these two callbacks one comes: what it holds is the
    // player's as soon as he has watched. Say it after SetupRewards.
    void SetupOpenByRV(RvType type, std::function<void()> onWatched, std::function<void()> onCloseChestScreen);
    void ModifyRewards(std::vector<RewardDefinition> rewards) { _rewards = std::move(rewards); }

    void ShowPopup();    // lets the chest land anew
    void ChestLanded();  // it can be opened

    FIELDS_OF(UiScreen, _bg, _openButton, _claimButton, _rvCoinsMultiplierButton, _coinsRvMultiplier, _rvOpenButton,
              _closeButton, _rewardTemplate, rewardsAniamtionDelay, rewardsSyncDelay, _rewardsRoot, cardsPositions,
              _chestRoot, _purchaseAnimator)
    METHODS(ShowPopup)

protected:
    void OnRemove() override { TellClosed(); }

private:
    // --- setting up
    void SetupChest(const IconChestsData& iconChests);
    void SetupButtons();
    void SetupCards(const IconRewardsData& iconRewards, const std::vector<RarityCard>& rarities);
    ChestRewardItemUI& CardAt(std::size_t number);
    std::vector<Vec3> PlacesOf(std::size_t count) const;

    // --- its course
    void OpenChest();
    void OpenRvChest();
    void OnChestOpened();
    Routine ThrowCards();
    void CoinsMultiplierRewardVideo();
    void OnCardFlip(ChestRewardItemUI& card);
    void ClaimPopup();
    void PutAway();
    void ClosePopup();
    void TellClosed();

    Link<Picture> _bg;
    Link<UiButton> _openButton, _claimButton, _closeButton;
    Link<UiPackage::RvButton> _rvCoinsMultiplierButton, _rvOpenButton;
    int _coinsRvMultiplier = 2;
    Link<ChestRewardItemUI> _rewardTemplate;
    float rewardsAniamtionDelay = 0.1f, rewardsSyncDelay = 0.2f;
    Link<SceneObject> _rewardsRoot, _chestRoot;
    std::vector<CardPositions> cardsPositions;
    Link<RewardsAnimator> _purchaseAnimator;

    std::function<void()> _onClosed, _onWatched, _onClosedUnopened;
    std::function<void(int)> _onRvMultiplierClicked;
    std::vector<Ref<ChestRewardItemUI>> _currentRewards;
    ChestType _chestType = ChestType::None;
    std::vector<RewardDefinition> _rewards;
    std::size_t _rewardsCount = 0;
    bool _rvClicked = false;
    Routine _throwing;
    Ref<Animator> _chestAnimator;
};

class ChestUtils {
public:
    // Shows a chest with these contents. They are to be given when it calls back; the multiplier is told when the
    // player doubles the coins.
    static ChestOpenScreen* OpenChest(ChestType chestType, const std::vector<RewardDefinition>& rewards,
                                      std::function<void()> onRewardGiven, std::function<void(int)> rvMultiplier,
                                      float bgAlpha);
};
