#pragma once
#include "ui/screens/UiButton.h"
#include "ui/screens/UiScreen.h"

class Animator;
class ProductPackageDefinition;

// Sells a game without ads between the levels, and what comes with it.
class NoAdsScreen : public UiScreen {
public:
    void Init(const ProductPackageDefinition& product, std::function<void()> onBuy, std::function<void()> onCancel);

    FIELDS_OF(UiScreen, _cancelButton, _buyButton, _buyLbl, _coinsAmountLbl, _livesAmountLbl, _dynamiteAmountLbl,
              _fireworkAmountLbl, _starkAmountLbl)

private:
    Link<UiButton> _cancelButton, _buyButton;
    Link<Label> _buyLbl, _coinsAmountLbl, _livesAmountLbl, _dynamiteAmountLbl, _fireworkAmountLbl, _starkAmountLbl;
};

// The small button that leads to that screen. It hides from players who see no ads.
class NoAdsTooltip : public Component {
public:
    void TryShowTooltip();
    void SetInteractable(bool interactable);

    FIELDS(_animator, _button)

protected:
    void Awake() override;
    void Update() override;

private:
    static bool IsWanted();

    Link<Animator> _animator;
    Link<UiButton> _button;
    bool _isAboutToShow = false;
    Subscription _disposable;
};
