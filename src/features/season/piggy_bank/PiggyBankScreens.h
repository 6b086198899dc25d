#pragma once
#include "engine/tasks/Routine.h"
#include "features/season/piggy_bank/PiggyBankPigAnimator.h"
#include "ui/screens/UiScreen.h"

class Label;
class ProductPackageDefinition;
class UiButton;
namespace UiPackage {
class RvButton;
}

// What is in the pig, and what breaking it costs. With videos it also offers more coins; as a reminder it offers only
// the one thing that can be done now.
class PiggyBankBuyScreen : public UiScreen {
public:
    using Callback = std::function<void()>;

    void Init(const PiggyBankFeature& feature, const ProductPackageDefinition* product, bool isReminder, Callback onBuy,
              Callback onClose, Callback onMoreCoins);
    void OnMoreCoins();  // they are in the pig

    FIELDS_OF(UiScreen, _closeButton, _buyButton, _moreCoinsButton, _moreCoinsText, _title, _description, _coinsLbl,
              _hardCurrencyLbl, _pigAnimator, _coinsLblIncrementAnimationTime)

protected:
    void OnShow() override { ShowPig(true); }
    void OnClose() override { ShowPig(false); }
    void OnFocused() override { ShowPig(true); }
    void OnUnfocused(UiScreen&) override { ShowPig(false); }

private:
    void UpdateState();
    void UpdateCoinsLabel(int coins);
    void ShowPig(bool show);
    Routine StartCoinsLabelAnimation();

    Link<UiButton> _closeButton, _buyButton;
    Link<UiPackage::RvButton> _moreCoinsButton;
    Link<Label> _moreCoinsText, _title, _description, _coinsLbl, _hardCurrencyLbl;
    Link<PiggyBankPigAnimator> _pigAnimator;
    float _coinsLblIncrementAnimationTime = 0.5f;

    const PiggyBankFeature* _feature = nullptr;
    std::string _descriptionTerm;  // when nothing special is to be said
    bool _reminderMode = false;
};

// There is a pig: what it is good for.
class PiggyBankPresentationScreen : public UiScreen {
public:
    void Init(std::function<void()> onClose, float coinsFloor);

    FIELDS_OF(UiScreen, _closeButton, _pigAnimator, _description)

protected:
    void OnShow() override { ShowPig(true); }
    void OnClose() override { ShowPig(false); }
    void OnFocused() override { ShowPig(true); }
    void OnUnfocused(UiScreen&) override { ShowPig(false); }

private:
    void ShowPig(bool show) { _pigAnimator->ShowPig(show, PiggyBankFeature::PiggyBankState::AlmostEmpty); }

    Link<UiButton> _closeButton;
    Link<PiggyBankPigAnimator> _pigAnimator;
    Link<Label> _description;
};
