/*
 * Ties the free chest's tooltip to two events: it is forced away when the feature stops being
 * available or another screen than the main one is activated, and its visibility is checked again
 * once the main screen is back.
 */
#include "economy/shop/chests/ShopChestTooltip.h"

#include "economy/shop/chests/ShopChestFeature.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

void ShopChestTooltipComponent::SetFeature(ShopChestFeature& shopChestFeature) {
    _shopChestFeature = shopChestFeature;
    // Drops the earlier subscriptions, so that a second call doesn't react twice to each event.
    _changes.Clear();
    _changes += shopChestFeature.IsAvailable().OnChange([this](bool isAvailable) {
        if (!isAvailable) ForceHideTooltip();
    });
    _changes += UiSystem::OnScreenActivated().Subscribe([this](UiScreen* screen) {
        if (dynamic_cast<MainScreen*>(screen)) return StartCheckingVisibility();
        StopCheckingVisibility();
        ForceHideTooltip();
    });
}

bool ShopChestTooltipComponent::CanShow() const {
    return _shopChestFeature && _shopChestFeature->IsShopChestAvailable() &&
           _shopChestFeature->IsChestReadyToOpen().Get() && TooltipComponent::CanShow();
}
