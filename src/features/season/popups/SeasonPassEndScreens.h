#pragma once
#include "features/season/popups/SeasonPassPopups.h"

class Sprite;

// The end of a season: an offer to buy the premium track after all, and the bank that is opened.

// What the player has earned on the premium track, and would lose.
class SeasonPassEndsLastCallScreen : public UiScreen {
public:
    using SharedProduct = std::shared_ptr<ProductPackageDefinition>;

    void Init(const SeasonPassPremiumRewards& rewards, int bankMultiplierCoins, const ProductPackageDefinition& product,
              const SharedProduct& productOffer, std::function<void(const SharedProduct&)> onBuyPremium,
              std::function<void()> onClaim);
    void OnClaim();  // it goes, and the season's end goes on

    FIELDS_OF(UiScreen, _claimRewardsButton, _buyPremiumButton, _infiniteTimeLbl, _coinsLbl, _boostersLbl,
              _specialBuildingsLbl, _chestLbl, _hardOfferCurrencyLbl, _hardCurrencyLbl, _premiumBankValueLbl)

private:
    void OnBuyPremium() { _onBuyPremium(_productOffer); }

    Link<UiButton> _claimRewardsButton, _buyPremiumButton;
    Link<Label> _infiniteTimeLbl, _coinsLbl, _boostersLbl, _specialBuildingsLbl, _chestLbl;
    Link<Label> _hardOfferCurrencyLbl, _hardCurrencyLbl;  // what it costs now, and did before
    Link<Label> _premiumBankValueLbl;                     // there may be none

    SharedProduct _productOffer;
    std::function<void(const SharedProduct&)> _onBuyPremium;
    std::function<void()> _onClaim;
};

// The same for players who haven't opened the bank.
class SeasonPassEndsLastCallNoBankScreen : public SeasonPassEndsLastCallScreen {
public:
    FIELDS_OF(SeasonPassEndsLastCallScreen)
};

// The closed bank, before its tap.
class SeasonPassTapToOpenBank : public Component {
public:
    void InitOpenBank(bool premium, std::function<void()> onBankOpen);
    void OpenBank();

    FIELDS(_animator, _chestImage, _bankBasicSprite, _bankPremiumSprite)
    METHODS(OpenEvent)

private:
    void OpenEvent() { _onBankOpen(); }

    Link<Animator> _animator;
    Link<Picture> _chestImage;
    Link<Sprite> _bankBasicSprite, _bankPremiumSprite;
    std::function<void()> _onBankOpen;
};

// What was in it.
class SeasonPassBankRewardsScreen : public Component {
public:
    void SetCoins(int coins, int bonusCoins);

    FIELDS(_coinsLbl, _bonusCoinsLbl)

private:
    Link<Label> _coinsLbl, _bonusCoinsLbl;  // there may be no second one
};

class SeasonPassOpenBankScreen : public CloseButtonPopup {
public:
    void InitOpenBank(int coins, int bonusCoins, bool premium);

    FIELDS_OF(CloseButtonPopup, _successPopup, _tapToOpenBank, _bankRewardsScreen, _activateObjsWhenOpenPopup)

protected:
    void OnUpdate() override;

private:
    void OnBankOpen();

    Link<Animator> _successPopup;
    Link<SeasonPassTapToOpenBank> _tapToOpenBank;
    Link<SeasonPassBankRewardsScreen> _bankRewardsScreen;
    std::vector<Link<SceneObject>> _activateObjsWhenOpenPopup;
    bool _bankState = true;  // waiting for the tap
};
