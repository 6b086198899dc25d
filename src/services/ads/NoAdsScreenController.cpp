#include "services/ads/NoAdsScreenController.h"

#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "economy/shop/promotions/PromotionsSystem.h"
#include "economy/shop/screen/ShopScreen.h"
#include "engine/base/Guard.h"
#include "presentation/animation/flights/TweenGroup.h"
#include "services/ads/NoAdsScreen.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

void NoAdsScreenController::ShowScreen(std::function<void()> noAdsClosed) {
    if (noAdsClosed) _noAdsClosed.push_back(std::move(noAdsClosed));
    if (!std::exchange(_isOpen, true)) OpenOffer();
}

void NoAdsScreenController::OpenOffer() {
    BreadcrumbsLogger::Log("NoAdsScreenController::Show NoAds ");
    const SharedProduct& product =
        ServiceLocator::GetService<PromotionsSystem>()->ProductsSettings().NoAdsBoostedProduct();
    if (!product) return Finish();
    auto* offer = UiSystem::ShowScreen<NoAdsScreen>([&](NoAdsScreen& screen) {
        screen.Init(
            *product, [this] { OnBuyNoAdsBoosted(); }, [] { UiSystem::CloseScreen<NoAdsScreen>(); });
    });
    if (!offer) return Finish();
    FinishWith(*offer);
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>()) main->ShowHideAll().PlayForward();
}

// The shop takes the offer's place. If nothing comes of it, the offer is there again.
void NoAdsScreenController::OnBuyNoAdsBoosted() {
    const bool isFromMeta = ShopScreen::IsInMainScreen();
    const TransactionInfo info{.location = TransactionLocation::Store,
                               .placement = Tracking::TransactionPlacement::iap,
                               .subPlacement = isFromMeta ? Tracking::TransactionSubPlacement::no_ads_popup_from_meta
                                                          : Tracking::TransactionSubPlacement::no_ads_popup_from_level};
    ShopScreen* shop = ShopScreen::OpenTill(info);
    if (!shop) return;
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>()) main->ShowHideAll().PlayBackward();
    UiSystem::InstantCloseScreen<NoAdsScreen>();
    FinishWith(*shop);
    shop->BuyProduct(
        info, ServiceLocator::GetService<PromotionsSystem>()->ProductsSettings().NoAdsBoostedProduct(),
        [this](const SharedProduct&) { Finish(); }, [this] { OpenOffer(); });
}

// Whoever closes it: a ball in flight may win the level under the offer.
void NoAdsScreenController::FinishWith(UiScreen& screen) {
    _screenGone = screen.RegisterOnDestroyListener([this](UiScreen&) { Finish(); });
}

void NoAdsScreenController::Finish() {
    if (!std::exchange(_isOpen, false)) return;
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>()) main->ShowHideAll().PlayBackward();
    for (const auto& closed : std::exchange(_noAdsClosed, {})) Guard("after the no-ads offer", closed);
}
