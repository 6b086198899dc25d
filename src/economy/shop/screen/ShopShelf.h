/*
 * Declares the component that shows one product and hands it to a callback when its buy button is
 * pressed. SetupRewards and Consumed are virtual, so a derived shelf can lay out the contents in
 * its own way or play an animation once bought, while price, clock and ribbon are handled here.
 */
#pragma once
#include "economy/shop/ProductPackageDefinition.h"
#include "economy/shop/screen/ShopItem.h"

class Button;
class Label;

// One product in the shop: what is in it, what it costs, and how long it will be there. Features sell theirs on shelves
// of their own.
class ShopShelf : public Component {
public:
    // The values serve as indexes into _panelColors, so both must keep the same order.
    enum class ShelfColor { BLUE, GOLDEN, SILVER };
    using OnStartPurchase = std::function<void(const SharedProduct& product)>;

    void Init(const SharedProduct& product, LayoutType layoutType, OnStartPurchase onStartPurchase, ShelfColor color);
    void SetupProduct(const SharedProduct& product, LayoutType layoutType, ShelfColor color);
    virtual void SetupRewards(const std::vector<RewardDefinition>& rewards);
    // Whoever calls this waits for the callback, so an override has to call it when its animation
    // is over.
    virtual void Consumed(const std::function<void()>& onAnimationEnded) { onAnimationEnded(); }

    const SharedProduct& Product() const { return _product; }

    FIELDS(_titleText, _coinsAmountText, _coinPiles, _infiniteLivesText, _infiniteLivesItem, _rewardSlots,
           _oldPriceRoot, _oldProductCostText, _productCostText, _shopItemTemplate, _ribbonRoot, _ribbonText,
           _panelColors, _buyButton)

protected:
    Link<Button> _buyButton;
    Link<Label> _productCostText;

private:
    // How that many coins look.
    struct CoinPile {
        int from = 0;
        Link<SceneObject> pile;
        FIELDS(from, pile)
    };

    void SelectPanel(ShelfColor color);
    void SetupExpirationTime(std::int64_t end);
    void ShowTimeLeft();
    void SetupRibbon();
    std::string_view RibbonTerm() const;
    void ShowCoins(const RewardDefinition& reward);
    void AddItem(const RewardDefinition& reward);

    std::vector<Link<Label>> _titleText;
    Link<Label> _coinsAmountText, _infiniteLivesText;
    // ShowCoins compares a pile with the next one only, so out of order two could show at once.
    std::vector<CoinPile> _coinPiles;  // from few to many
    Link<SceneObject> _infiniteLivesItem;
    std::vector<Link<SceneObject>> _rewardSlots;
    Link<SceneObject> _oldPriceRoot;
    Link<Label> _oldProductCostText;
    Link<ShopItem> _shopItemTemplate;
    Link<SceneObject> _ribbonRoot;
    Link<Label> _ribbonText;
    std::vector<Link<SceneObject>> _panelColors;  // by colour

    SharedProduct _product;
    std::vector<Ref<ShopItem>> _items;
    // Empty until a colour is selected, which small shelves skip.
    Link<SceneObject> _panelSelected;
    Link<Label> _expirationTime;  // on that panel
    // Its callback uses this shelf, so it must not outlast it.
    Subscription _timeDisposable;
};
