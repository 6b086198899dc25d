#pragma once
#include "ui/screens/UiScreen.h"

class Label;
class LivesSystem;
class ProductPackageDefinition;
class UiButton;
namespace UiPackage {
class RvButton;
}

// The player has run out of lives, or wants more: they come for coins, for a video, or with time. It goes by itself
// when they are full.
class NoMoreLivesScreen : public UiScreen {
public:
    void Init(bool shownFromLivesPanel) { _shownFromLivesPanel = shownFromLivesPanel; }
    void SetOnPurchaseAction(std::function<void()> onPurchased) { _onPurchased = std::move(onPurchased); }

    FIELDS_OF(UiScreen, _timer, _livesCounterTexts, _coinsCostLabels, _rvAddLivesButton, _coinsAddLivesButtons,
              _closeButton, noAdsRoot, adsAvailableRoot)

protected:
    void Start() override;
    void OnUpdate() override;
    void OnUnfocused(UiScreen& topScreen) override;
    void OnRemove() override { _disposable.Clear(); }

private:
    void ShowLives(int lives);
    void ShowTime();

    // --- more lives
    void BuyWithRewardVideo();
    void BuyWithCoins();
    void OpenShop();
    void Buy();
    void Finish();

    Link<Label> _timer;
    std::vector<Link<Label>> _livesCounterTexts, _coinsCostLabels;
    Link<UiPackage::RvButton> _rvAddLivesButton;
    std::vector<Link<UiButton>> _coinsAddLivesButtons;
    Link<UiButton> _closeButton;
    Link<SceneObject> noAdsRoot, adsAvailableRoot;

    LivesSystem* _livesSystem = nullptr;
    std::shared_ptr<ProductPackageDefinition> _fullLivesProduct;
    std::function<void()> _onPurchased;
    bool _shownFromLivesPanel = false, _isDone = false;
    Subscriptions _disposable;
};
