#pragma once
#include "ui/screens/UiScreen.h"

class CoinsButton;
class CoinsButtonController;
class Label;
class ProductPackageDefinition;
class UiButton;
namespace UiPackage {
class RvButton;
}

// Offers the player of a lost level to go on: with some moves for a video, or with more for coins.
class EGPScreenRV : public UiScreen {
public:
    EGPScreenRV();
    ~EGPScreenRV() override;

    void SetProductPackageDefinition(const std::shared_ptr<ProductPackageDefinition>& egp);
    // One of the two is called, once.
    void SetupCallbacks(std::function<void(bool paidWithCoins)> onEgpBought, std::function<void()> onClosed);

    FIELDS_OF(UiScreen, _closeButton, _rvButton, _buyButton, _adsMoves, _coinsMoves)

protected:
    void OnInitCanvas() override;
    void OnHide() override;

private:
    void Purchased();
    void RvWatched();
    void CloseWithoutPurchase();

    Link<UiButton> _closeButton;
    Link<UiPackage::RvButton> _rvButton;
    Link<CoinsButton> _buyButton;
    Link<Label> _adsMoves, _coinsMoves;
    std::unique_ptr<CoinsButtonController> _coinsButtonController;
    std::shared_ptr<ProductPackageDefinition> _eEgpDef;
    std::function<void(bool)> _onEgpBought;
    std::function<void()> _onClosed;
    bool _isDecided = false;
};
