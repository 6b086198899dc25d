/*
 * Passes each request for a screen to the creators registered for its type, one after another,
 * until one returns a screen. The three public methods differ only in creator type and arguments,
 * and AskAll does the work for them. Init registers the defaults before it reports that it is
 * ready.
 */
#include "ui/screens/ScreenFactorySystem.h"

#include "ui/screens/DefaultScreensCreator.h"

REGISTER_ASSET(ScreenFactorySystem);

namespace {
template <class Creator, class... Arguments>
auto AskAll(const DelegateStorage& creators, const Arguments&... arguments) {
    // Stays null when there are no creators or each of them declines, and the caller gets that
    // null.
    typename Creator::result_type screen = nullptr;
    for (int i = 0; !screen && i < creators.GetDelegatesCount<Creator>(); ++i)
        screen = creators.GetDelegate<Creator>(i)(arguments...);
    return screen;
}
}  // namespace

void ScreenFactorySystem::Init(OnSystemInit onSystemInit) {
    DefaultScreensCreator::Register(*this);
    OnInit(onSystemInit);
}

LevelWonScreen* ScreenFactorySystem::LevelWonScreen(const Goals& goals, int levelNumber, int starsCount,
                                                    const CloseCallback& closeCallback) const {
    return AskAll<LevelWonScreenCreator>(_delegateStorage, goals, levelNumber, starsCount, closeCallback);
}

ShopPurchaseSuccessPopup* ScreenFactorySystem::ShopPurchaseSuccessPopup(TransactionLocation location,
                                                                        const SharedProduct& product,
                                                                        const std::function<void()>& onRemoved) const {
    return AskAll<ShopPurchaseSuccessPopupCreator>(_delegateStorage, location, product, onRemoved);
}

ShopPurchaseLoading* ScreenFactorySystem::ShopPurchaseLoadingScreen(TransactionLocation location) const {
    return AskAll<ShopPurchaseLoadingCreator>(_delegateStorage, location);
}
