#include "ui/screens/DefaultScreensCreator.h"

#include "hud/level_end/won/ClearScoreLevelWonScreen.h"
#include "ui/screens/ScreenFactorySystem.h"
#include "ui/screens/UiSystem.h"

// The two of the shop aren't there yet: whoever waits for one goes on at once.
void DefaultScreensCreator::Register(ScreenFactorySystem& factory) {
    using Factory = ScreenFactorySystem;
    factory.AddDelegate<Factory::LevelWonScreenCreator>(
        [](const Factory::Goals& goals, int levelNumber, int starsCount,
           const Factory::CloseCallback& closeCallback) -> LevelWonScreen* {
            return UiSystem::ShowScreen<ClearScoreLevelWonScreen>(
                [&](ClearScoreLevelWonScreen& screen) { screen.Init(goals, levelNumber, starsCount, closeCallback); });
        },
        Id, Default);
    factory.AddDelegate<Factory::ShopPurchaseSuccessPopupCreator>(
        [](TransactionLocation, const ProductPackageDefinition&,
           const std::function<void()>& onRemoved) -> ShopPurchaseSuccessPopup* {
            Log::Missing("ShopPurchaseSuccessPopup");
            if (onRemoved) onRemoved();
            return nullptr;
        },
        Id, Default);
    factory.AddDelegate<Factory::ShopPurchaseLoadingCreator>(
        [](TransactionLocation) -> ShopPurchaseLoading* {
            Log::Missing("ShopPurchaseLoading");
            return nullptr;
        },
        Id, Default);
}
