#pragma once
#include "ui/screens/CloseButtonPopup.h"

class Animator;
class Label;
class Picture;
class ProductPackageDefinition;
class TutorialActionDefinition;
class TutorialSystem;
class UiButton;
struct RewardDefinition;
namespace UiPackage {
class RvButton;
}

// What the season tells the player besides its own screen. Each of these only shows; what follows is its caller's, who
// hears of it when the screen has gone.

// A new season begins.
class SeasonPassWelcomeScreen : public CloseButtonPopup {
public:
    using CloseButtonPopup::Init;
    void Init(const std::string& title, std::function<void()> onRemove);  // a term

    FIELDS_OF(CloseButtonPopup, _title, _description)

private:
    Link<Label> _title, _description;
};

// It ends in some days.
class SeasonPassInGameNotificationScreen : public UiScreen {
public:
    void SetDays(int daysLeft, const std::string& seasonTitle, std::function<void()> finishCallback);

    FIELDS_OF(UiScreen, _step2Lbl, _daysLeftLbl, _closeButton)

private:
    Link<Label> _step2Lbl, _daysLeftLbl;
    Link<UiButton> _closeButton;
};

// One is over, and the next to come.
class SeasonPassComingSoonScreen : public UiScreen {
public:
    void Init(std::function<void()> finishCallback);

    FIELDS_OF(UiScreen, _closeButton)

private:
    Link<UiButton> _closeButton;
};

// What players of the premium track would still get.
struct SeasonPassPremiumRewards {
    int infiniteTime = 0;  // in seconds
    int coins = 0;         // at most
    int preBoosters = 0, boosters = 0, specialBuildings = 0, chests = 0;

    void Add(const RewardDefinition& reward);
};

// Offers the premium track.
class SeasonPassBuyScreen : public UiScreen {
public:
    void Init(int maxSeasonPassLives, int maxLives, const SeasonPassPremiumRewards& rewards,
              const ProductPackageDefinition& product, std::function<void()> onBuy, std::function<void()> onClose);

    FIELDS_OF(UiScreen, _closeButton, _buyButton, _hardCurrencyLbl, _maxLivesLbl, _maxBoostersLbl, _maxInfiniteTimeLbl,
              _maxCoins, _noAdsObj)

private:
    Link<UiButton> _closeButton, _buyButton;
    Link<Label> _hardCurrencyLbl, _maxLivesLbl, _maxBoostersLbl, _maxInfiniteTimeLbl, _maxCoins;
    Link<SceneObject> _noAdsObj;
};

// Shows what a tier gives. A video doubles it.
class SeasonPassGiveRewardScreen : public UiScreen {
public:
    using ButtonCallback = std::function<void(const RewardDefinition&)>;

    SeasonPassGiveRewardScreen();
    ~SeasonPassGiveRewardScreen() override;
    void Init(const RewardDefinition& rewardDefinition, ButtonCallback buttonCallback);

    FIELDS_OF(UiScreen, _rvButton, _cancelButton, _rewardImage, _rewardQuantity)

private:
    void RvButtonCallback();
    void CancelButtonCallback();

    Link<UiPackage::RvButton> _rvButton;
    Link<UiButton> _cancelButton;
    Link<Picture> _rewardImage;
    Link<Label> _rewardQuantity;
    std::shared_ptr<RewardDefinition> _rewardDefinition;
    ButtonCallback _buttonCallback;
};

// Explains seasons, step by step. It can be closed when all is said.
class SeasonPassStepByStepScreen : public UiScreen {
public:
    void Init(std::function<void()> onRemoved) { _onRemoved = std::move(onRemoved); }

    FIELDS_OF(UiScreen, _animator, _closeButton, _definition, _tutorialSystem)
    METHODS(OnAnimationEnd)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    enum class State { Introducing, AwaitingTap, Hiding };

    void Hide();
    void OnAnimationEnd();

    Link<Animator> _animator;
    Link<UiButton> _closeButton;
    Link<TutorialActionDefinition> _definition;
    Link<TutorialSystem> _tutorialSystem;
    State _state = State::Introducing;
    std::function<void()> _onRemoved;
};
