/*
 * Registers the fallback creators for three screens, all under the id "default" and with priority
 * 0. Each one shows its screen through UiSystem and hands back the pointer it gets.
 */
#include "ui/screens/DefaultScreensCreator.h"

#include "economy/shop/screen/PurchasePopups.h"
#include "hud/level_end/won/ClearScoreLevelWonScreen.h"
#include "ui/screens/ScreenFactorySystem.h"
#include "ui/screens/UiSystem.h"

void DefaultScreensCreator::Register(ScreenFactorySystem& factory) {
    using Factory = ScreenFactorySystem;
    factory.AddDelegate<Factory::LevelWonScreenCreator>(
        [](const Factory::Goals& goals, int levelNumber, int starsCount,
           const Factory::CloseCallback& closeCallback) -> LevelWonScreen* {
            // UiSystem::Show runs its init function before it returns, so capturing the arguments
            // by reference is enough here.
            return UiSystem::ShowScreen<ClearScoreLevelWonScreen>(
                [&](ClearScoreLevelWonScreen& screen) { screen.Init(goals, levelNumber, starsCount, closeCallback); });
        },
        Id, Default);
    // Each creator type is registered on its own, so the same id can serve for all three.
    factory.AddDelegate<Factory::ShopPurchaseSuccessPopupCreator>(
        [](TransactionLocation location, const SharedProduct& product, const std::function<void()>& onRemoved) {
            return UiSystem::ShowScreen<ShopPurchaseSuccessPopup>(
                [&](ShopPurchaseSuccessPopup& popup) { popup.Init(location, product, onRemoved); });
        },
        Id, Default);
    factory.AddDelegate<Factory::ShopPurchaseLoadingCreator>(
        [](TransactionLocation) { return UiSystem::ShowScreen<ShopPurchaseLoading>(); }, Id, Default);
}
