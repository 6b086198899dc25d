#pragma once
#include "economy/shop/screen/ShopShelf.h"
#include "ui/main_screen/events/EventsButton.h"
#include "ui/main_screen/play_panel/FeatureTooltip.h"

class Picture;
class Slider;
class SeasonPassSystem;
class Sprite;

// Where the player finds the season besides the main screen's bar.

// Offers the premium track in the shop. Its button opens the season's own offer.
class SeasonPassShopShelf : public ShopShelf {
public:
    void Init(const SharedProduct& product, std::function<void()> onOpenClicked);
    void SetupRewards(const std::vector<RewardDefinition>& rewards) override;

    FIELDS_OF(ShopShelf, _noAdsLayout, _noAdsPurchasedLayout)

private:
    Link<SceneObject> _noAdsLayout, _noAdsPurchasedLayout;
};

// Among the events: the next tier and the stars on the way to it, or the stars in the bank.
class SeasonPassEventsButton : public EventsTimerButton {
public:
    void Init(const SeasonPassSystem& seasonPassSystem, std::function<void()> onOpen);

    FIELDS_OF(EventsTimerButton, _seasonPassObj, _bankIcon, _bankObj, _starsLbl, _tierLbl, _starsFill,
              _seasonPassFreeBank, _seasonPassPremiumBank)

protected:
    void UpdateTimer() override;

private:
    Link<SceneObject> _seasonPassObj, _bankObj;
    Link<Picture> _bankIcon;
    Link<Slider> _starsFill;
    Link<Label> _starsLbl, _tierLbl;
    Link<Sprite> _seasonPassFreeBank, _seasonPassPremiumBank;
    const SeasonPassSystem* _seasonPassSystem = nullptr;
};

// Says over the events' button that gifts of the season wait.
class SeasonPassTooltipComponent : public FeatureTooltipComponent {
public:
    void TryShowTooltip() override { QueueTooltip("SeasonPassTooltip", 1); }
};
