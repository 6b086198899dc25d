/*
 * Shows the free and the premium chest with their card counts and the price, and switches the free
 * chest between a button and a countdown. Init has to come first, as it stores the feature that
 * OnUpdate asks. Counts and price are pushed in through UpdateRewards, while readiness is polled
 * and goes through SetReady, which keeps the flag and the two objects in step.
 */
#include "economy/shop/chests/ShopChestSelectionScreen.h"

#include "economy/rewards/StringExtensions.h"
#include "economy/shop/chests/ShopChestFeature.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "services/ads/RvButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(ShopChestSelectionScreen);
REGISTER_COMPONENT(ShopChestSelectionInfoScreen);

void ShopChestSelectionScreen::Init(ShopChestFeature& feature, std::function<void()> onCloseScreen,
                                    std::function<void()> onBuyPremium, std::function<void()> onBuyFree) {
    _shopChestFeature = &feature;
    _closeButton->Init(std::move(onCloseScreen));
    _buyPremiumButton->Init(std::move(onBuyPremium));
    _rvFreeChestButton->Init(std::move(onBuyFree));
    for (const Link<UiButton>& button : {_infoButton, _infoButtonBig})
        button->Init([] { UiSystem::ShowScreen<ShopChestSelectionInfoScreen>(); });
    // Brings the objects in line with the flag's starting value. OnUpdate acts only on a change,
    // so a chest that isn't ready would otherwise leave them as they were.
    SetReady(false);
}

void ShopChestSelectionScreen::UpdateRewards(int freeRewardsCount, int premiumRewardsCount, int premiumPriceCoins) {
    ShowCards(_freeCardList, *_freeCardsNumberLbl, freeRewardsCount);
    ShowCards(_premiumCardList, *_premiumCardsNumberLbl, premiumRewardsCount);
    _buyPremiumCoinsLbl->SetText(StringExtensions::WithGroups(premiumPriceCoins));
}

void ShopChestSelectionScreen::ShowCards(const Cards& cards, Label& number, int count) {
    number.SetText(fmt::format("x{}", count));
    // With 3 card objects, a count of 5 shows all 3 beside "x5", and a count of 0 hides them all.
    for (int i = 0; i < int(cards.size()); ++i) cards[std::size_t(i)]->SetActive(i < count);
}

void ShopChestSelectionScreen::OnUpdate() {
    const bool isReady = _shopChestFeature->IsChestReady();
    // Set before SetReady can bring the countdown up, so that it appears with the current time.
    if (!isReady) _freeChestTimer->SetText(_shopChestFeature->FreeChestTimeToBeReadyFormatted());
    if (isReady != _isFreeChestReady) SetReady(isReady);
}

void ShopChestSelectionScreen::SetReady(bool isReady) {
    _isFreeChestReady = isReady;
    _rvFreeChestButton->Owner().SetActive(isReady);
    _freeChestCountdownObj->SetActive(!isReady);
}
