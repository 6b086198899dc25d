/*
 * Sets up a screen whose owner hands in the callbacks and the reward counts, while the screen
 * itself watches the feature for the free chest. Either info button opens the second, bare popup.
 */
#pragma once
#include "ui/screens/CloseButtonPopup.h"

class Label;
class ShopChestFeature;
class UiButton;
namespace UiPackage {
class RvButton;
}

// The two chests of the shop side by side: how many cards each holds, and what it takes to open it.
class ShopChestSelectionScreen : public UiScreen {
public:
    void Init(ShopChestFeature& feature, std::function<void()> onCloseScreen, std::function<void()> onBuyPremium,
              std::function<void()> onBuyFree);
    // Nothing here refreshes these numbers, so call it again when the counts or the price change.
    void UpdateRewards(int freeRewardsCount, int premiumRewardsCount, int premiumPriceCoins);

    FIELDS_OF(UiScreen, _closeButton, _infoButton, _infoButtonBig, _rvFreeChestButton, _freeChestCountdownObj,
              _freeChestTimer, _freeCardsNumberLbl, _freeCardList, _buyPremiumButton, _buyPremiumCoinsLbl,
              _premiumCardsNumberLbl, _premiumCardList)

protected:
    void OnUpdate() override;

private:
    using Cards = std::vector<Link<SceneObject>>;

    void SetReady(bool isReady);
    static void ShowCards(const Cards& cards, Label& number, int count);

    Link<UiButton> _closeButton, _infoButton, _infoButtonBig;
    Link<UiPackage::RvButton> _rvFreeChestButton;
    Link<SceneObject> _freeChestCountdownObj;
    Link<Label> _freeChestTimer, _freeCardsNumberLbl;
    Cards _freeCardList;
    Link<UiButton> _buyPremiumButton;
    Link<Label> _buyPremiumCoinsLbl, _premiumCardsNumberLbl;
    Cards _premiumCardList;

    // Not owned: set by Init, which must run before the first OnUpdate, and the feature has to
    // outlive the updates.
    ShopChestFeature* _shopChestFeature = nullptr;
    // The state on display, compared with the feature on each update so that objects are switched
    // only when it changes.
    bool _isFreeChestReady = false;
};

// Tells what the chests are.
class ShopChestSelectionInfoScreen : public CloseButtonPopup {
public:
    FIELDS_OF(CloseButtonPopup)
};
