#pragma once
#include "economy/currencies/TransactionInfo.h"
#include "ui/screens/UiButton.h"

class ProductPackageDefinition;

// A button that buys something for coins: it shows the price.
class CoinsButton : public UiButton {
public:
    using UiButton::Init;
    void Init(int coins, ButtonListener buttonListener);

    FIELDS_OF(UiButton, _coinsText)

private:
    Link<Label> _coinsText;
};

// Sells a product at such a button.
class CoinsButtonController {
public:
    CoinsButtonController(const TransactionInfo& info, std::shared_ptr<ProductPackageDefinition> product,
                          CoinsButton& button, std::function<void()> onPurchased);
    void OnButtonClick();

private:
    TransactionInfo _purchaseLocation;
    std::shared_ptr<ProductPackageDefinition> _product;
    std::function<void()> _onPurchasedDelegate;
    Subscription _purchase;
};
