#pragma once
#include "economy/currencies/TransactionInfo.h"
#include "economy/shop/screen/ShopShelf.h"
#include "engine/ui/CanvasGroup.h"
#include "ui/screens/UiScreen.h"

class CoinsPanel;
class LivesPanel;
class PromotionsSystem;
class RewardsAnimator;
class ScreenFactorySystem;
class ScrollRect;
class ShopPurchaseLoading;
namespace MBTweens {
class MBTweenAnimationAbstract;
}
namespace Purchases {
struct PurchaseException;
class PurchaseSystem;
}  // namespace Purchases

// The shop: the offers of the day on its first page, what there always is on the second. Features put shelves of their
// own on top. Whoever sells something elsewhere lets it be paid here too, so that all purchases look alike.
class ShopScreen : public UiScreen {
public:
    using OnPurchased = std::function<void(const SharedProduct& product)>;
    using OnFailed = std::function<void()>;

    // The main screen has a way back of its own; over anything else the player closes the shop.
    static ShopScreen* Open(const TransactionInfo& openTransaction, bool autoClose, std::function<void()> onShown = {});
    // Where what is sold elsewhere is paid: over the player's own screen, of which only his counters are new. A shop
    // that is open already will do. None without a network, which the player reads.
    static ShopScreen* OpenTill(const TransactionInfo& openTransaction);
    static bool IsInMainScreen();                                      // the player, not yet on his way into a level
    static Subject<ShopScreen*>& OnShopOpen() { return _onShopOpen; }  // its pages are new

    void Init(const TransactionInfo& openTransaction, bool autoClose, bool showCloseButton);
    bool IsTill() const { return _room->alpha == 0; }
    const TransactionInfo& OpenTransaction() const { return _openTransaction; }

    void BuyProduct(const TransactionInfo& transactionInfo, const SharedProduct& product, OnPurchased onPurchased,
                    OnFailed onFailed);

    // On top of one page, or of all of them with -1. Nothing for any other page.
    std::vector<ShopShelf*> AddShopShelf(const ShopShelf& shelfTemplate, int pageId);
    void UpdatePages();
    void RefreshCoins();

    FIELDS_OF(UiScreen, _bigPackageTemplate, _smallPackageTemplate, _scrollGroup, _scrollRect, _closeButton,
              _showAllButton, _showAllObject, _moreOffersLbl, _moreOffersArrow, purchaseAnimator, _room, blackCurtain,
              _coinsPanel, _livesPanel)

protected:
    void OnInitCanvas() override;
    void OnRemove() override;

private:
    using ShelfColor = ShopShelf::ShelfColor;
    using Page = std::vector<Ref<ShopShelf>>;  // from top to bottom

    void StandBelowPlayPanel();

    // --- its pages
    void CreatePages();
    void CreateProductShelves(const std::vector<SharedProduct>& products);
    ShopShelf& CreateShelf(const SharedProduct& product);
    ShelfColor GetShelfColor(const ProductPackageDefinition& product) const;
    void SetShopPage(int page);
    void OnOfferGenerated(const SharedProduct& product);
    void AddNewProductShelf(const SharedProduct& product);

    // --- a purchase
    void BuyProductWithLocation(const TransactionInfo& transactionInfo, const SharedProduct& product);
    void ShowWaiting(const SharedProduct& inProcess);
    void OnBought(const SharedProduct& product);
    void OnRewardsShown(const SharedProduct& product);
    void RemoveConsumedProduct(const ProductPackageDefinition& product);
    void OnBuyFailed(const Purchases::PurchaseException* error);
    void EndFailedPurchase();

    static inline Subject<ShopScreen*> _onShopOpen;

    Link<ShopShelf> _bigPackageTemplate, _smallPackageTemplate;
    Link<SceneObject> _scrollGroup;
    Link<ScrollRect> _scrollRect;
    Link<Button> _closeButton, _showAllButton;
    Link<SceneObject> _showAllObject;
    Link<Label> _moreOffersLbl;
    Link<SceneObject> _moreOffersArrow;
    Link<CanvasGroup> _room;
    Link<MBTweens::MBTweenAnimationAbstract> blackCurtain;  // takes all touches while it is down
    Link<CoinsPanel> _coinsPanel;
    Link<LivesPanel> _livesPanel;
    Link<RewardsAnimator> purchaseAnimator;

    PromotionsSystem* _promotionsSystem = nullptr;
    ScreenFactorySystem* _screenFactory = nullptr;
    Purchases::PurchaseSystem* _purchaseSystem = nullptr;

    std::vector<Page> _pages;
    int _currentPageIndex = 0;
    bool isShowingSuccess = false, _autoClose = false;
    SharedProduct _newOfferPending;
    SharedProduct _bought;  // and still on its way to the counters
    OnPurchased _onProductPurchased;
    OnFailed _onProductFailed;
    Ref<ShopPurchaseLoading> _purchaseLoading;
    TransactionInfo _transactionInfo, _openTransaction;
    Subscriptions _disposable;
};
