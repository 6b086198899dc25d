#pragma once
#include "economy/shop/screen/PurchasePopups.h"
#include "features/season/piggy_bank/PiggyBankFeature.h"

class Animator;

// The pig that was bought, still whole, and how it breaks.
class PiggyBankSuccessPopup : public Component {
public:
    using PiggyBankState = PiggyBankFeature::PiggyBankState;

    void Init(PiggyBankState state, std::function<void()> onFinished);
    void OpenPiggyBank();

    FIELDS(_pigAnimator, _pigLoaded, _pigFull)
    METHODS(OpenEvent)

private:
    void OpenEvent();

    Link<Animator> _pigAnimator;
    Link<SceneObject> _pigLoaded, _pigFull;
    std::function<void()> _animationFinished;
};

// The coins of a piggy bank are the player's: a tap breaks it, and there they are.
class PiggyBankShopPurchaseSuccessPopup : public ShopPurchaseSuccessPopup {
public:
    void InitPiggyBank(const PiggyBankFeature& feature);

    FIELDS_OF(ShopPurchaseSuccessPopup, _successPopup, _piggyBankPopup, _coinsLbl, _activateObjsWhenOpenPopup)

protected:
    void InitUi() override;
    void OnShow() override {}
    void OnUpdate() override;

private:
    void OnPiggyBankOpen();

    Link<Animator> _successPopup;
    Link<PiggyBankSuccessPopup> _piggyBankPopup;
    Link<Label> _coinsLbl;
    std::vector<Link<SceneObject>> _activateObjsWhenOpenPopup;
    bool _pigState = true;  // it is whole
};

class PiggyBankShopPurchaseLoading : public ShopPurchaseLoading {
public:
    FIELDS_OF(ShopPurchaseLoading)
};
