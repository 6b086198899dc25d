/*
 * Decides when the offer tooltip may appear, and fills its bubble. The component listens to
 * PromotionsSystem for offers that begin or end, and to UiSystem for the active screen; visibility
 * is checked only after the main screen has been activated. The bubble picks its own product in
 * Show, which the component reads back to tell whether an expired offer is the one on display.
 */
#include "economy/shop/promotions/PromotionTooltip.h"

#include "core/services/ServiceLocator.h"
#include "core/time/GameTime.h"
#include "core/time/TimeUtils.h"
#include "economy/shop/promotions/PromotionsSystem.h"
#include "engine/animation/Animator.h"
#include "engine/streams/Timers.h"
#include "engine/ui/graphics/Label.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_ASSET(PromotionTooltipData);
REGISTER_COMPONENT(PromotionTooltipComponent);
REGISTER_COMPONENT(PromotionTooltip);

void PromotionTooltipComponent::OnEnable() {
    TooltipComponent::OnEnable();
    _promotionsSystem = ServiceLocator::GetService<PromotionsSystem>();
    _offers.Clear();
    _offers += _promotionsSystem->OfferGenerated().Subscribe(
        [this](const SharedProduct& product) { OnOfferGenerated(product); });
    _offers +=
        _promotionsSystem->OfferExpired().Subscribe([this](const SharedProduct& product) { OnOfferExpired(product); });
    _offers += UiSystem::OnScreenActivated().Subscribe([this](UiScreen* screen) {
        if (auto* main = dynamic_cast<MainScreen*>(screen)) return OnMainScreen(*main);
        StopCheckingVisibility();
        ForceHideTooltip();
    });
}

void PromotionTooltipComponent::OnMainScreen(MainScreen& mainScreen) {
    // At a required level of 10, a player on level 9 gets no setup and no checks; the level is
    // read again at the next activation of the main screen.
    if (PlayerData().PlayerProgressionData().CurrentLevel() < _tooltipData->RequiredLevel()) return;
    SetupCommandQueue(mainScreen.PlayPanel().ShopTooltipsQueue());
    SetData(*_tooltipData, [main = Ref(mainScreen)] { main->OpenShop(); });
    FollowCity();
    StartCheckingVisibility();
}

void PromotionTooltipComponent::OnOfferGenerated(const SharedProduct& product) {
    // A product without an end time has nothing to count down, and a bubble that is already up
    // isn't replaced.
    if (product && product->CurrentExpirationTimeSecs() > 0 && _tooltipData->ShowOnNewOfferGenerated() && !IsShowing())
        ForceShow(true);
}

void PromotionTooltipComponent::OnOfferExpired(const SharedProduct& product) {
    // Null when nothing is shown or when the bubble is of another type; then there is nothing to
    // hide.
    const auto* shown = dynamic_cast<const PromotionTooltip*>(Shown());
    const SharedProduct& told = shown ? shown->GetProduct() : nullptr;
    // Compares package ids, not pointers, because a remote settings update rebuilds the catalogue
    // and the same offer may then be another object.
    if (told && product && told->PackageId() == product->PackageId()) ForceHideTooltip();
}

bool PromotionTooltipComponent::HasNews() const { return !_promotionsSystem->GetTimeLimitedOffers().empty(); }

void PromotionTooltip::Show() {
    const auto offers = ServiceLocator::GetService<PromotionsSystem>()->GetTimeLimitedOffers();
    if (offers.empty()) return;
    // The first in the order of GetCurrentOfferPackages: the beginners' product if it is
    // time-limited, then the running offer, then the alternatives.
    _product = offers.front();
    _titleText->SetText(_product->Name());
    // Has to follow the assignment of the product, which ShowTime reads on its immediate first
    // run.
    _disposable = Timers::NowAndEvery(1, [this] { ShowTime(); });
}

void PromotionTooltip::ShowTime() {
    // Can fall below 0, as expiry is checked only once a second: an end of 1000 at time 1001 gives
    // -1, which is shown as 0.
    const std::int64_t left = _product->CurrentExpirationTimeSecs() - GameTime::CurrentGameTimeTimestamp();
    _time->SetText(TimeUtils::FormatTime(float(std::max<std::int64_t>(left, 0)), 2));
}
