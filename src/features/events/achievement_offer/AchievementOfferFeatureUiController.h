#pragma once
#include "economy/shop/ProductPackageDefinition.h"
#include "features/events/achievement_offer/AchievementOfferTooltip.h"

class AchievementOfferData;
class AchievementOfferEventsButton;
class EventsScreen;
class MainScreen;
class Template;

// Shows the golden tickets where the player is: over the events' button, among the events, and what they unlocked.
class AchievementOfferFeatureUiController : public Object {
public:
    using Callback = std::function<void()>;

    AchievementOfferFeatureUiController(AchievementOfferData& data, TooltipData& tooltipData,
                                        const Template& eventsButton, SharedProduct normalProduct,
                                        SharedProduct offerProduct);
    void Dispose();

    AchievementOfferTooltipComponent* TicketTooltip() const { return _tooltip.Get(); }
    void ResetData();  // the next round of tickets begins

    // --- each calls back when it has gone, or at once when there is nothing to show
    void ShowOnBoarding(Callback closeCallback);
    void ShowAnimatedOfferPopup(Callback closeOfferPopup);
    void OnShowOfferTicket();  // as the player asked for it

private:
    void OnMainScreen(MainScreen& mainScreen);
    void OnEventsScreen(EventsScreen& events);
    void CreateTooltip(MainScreen& mainScreen);
    void OnAchievementOfferButtonFromTooltip();
    void CloseOnBoardingPopup(const Callback& closeCallback);
    void ShowBuyScreen(bool animated, Callback onClose);
    void CloseBuyPopup();
    void ShowBadge(bool active);

    AchievementOfferData& _data;
    TooltipData& _tooltipData;
    const Template& _achievementOfferEventsButtonTemplate;
    SharedProduct _normalProduct, _offerProduct;  // none when the shop doesn't know them
    Ref<AchievementOfferTooltipComponent> _tooltip;
    Ref<AchievementOfferEventsButton> _achievementOfferEventsButton;
    Subscriptions _disposables;
};
