/*
 * Splits the offer tooltip into an asset with its settings, a component that decides when to show
 * it, and the bubble itself. The two sides meet in GetProduct, by which the component learns what
 * the bubble is about.
 */
#pragma once
#include "economy/shop/ProductPackageDefinition.h"
#include "ui/main_screen/play_panel/FeatureTooltip.h"

class Label;
class PromotionsSystem;

class PromotionTooltipData : public TooltipData {
public:
    bool ShowOnNewOfferGenerated() const { return _showOnNewOfferGenerated; }

    FIELDS_OF(TooltipData, _showOnNewOfferGenerated)

private:
    // When off, a new offer isn't forced onto the screen and waits for the usual visibility
    // checks.
    bool _showOnNewOfferGenerated = false;
};

// Says over the shop's button that something can be had for a while only.
class PromotionTooltipComponent : public FeatureTooltipComponent {
public:
    void TryShowTooltip() override { QueueTooltip("PromotionTooltip", 1); }

    FIELDS_OF(FeatureTooltipComponent, _tooltipData)

protected:
    void OnEnable() override;
    bool HasNews() const override;

private:
    void OnMainScreen(MainScreen& mainScreen);
    void OnOfferGenerated(const SharedProduct& product);
    void OnOfferExpired(const SharedProduct& product);

    Link<PromotionTooltipData> _tooltipData;
    PromotionsSystem* _promotionsSystem = nullptr;
    // Cleared and filled again on each OnEnable, so that enabling it twice doesn't double the
    // reactions.
    Subscriptions _offers;
};

// Its bubble: the offer's name, and how long it lasts.
class PromotionTooltip : public Tooltip {
public:
    void Show() override;
    // Null until Show has found a time-limited offer.
    const SharedProduct& GetProduct() const { return _product; }

    FIELDS_OF(Tooltip, _time, _titleText)

private:
    void ShowTime();

    Link<Label> _time, _titleText;
    SharedProduct _product;
    // Keeps the one-second timer that refreshes the remaining time.
    Subscription _disposable;
};
