#pragma once
#include "core/services/System.h"
#include "economy/currencies/TransactionInfo.h"
#include "economy/shop/purchases/PurchaseDelegate.h"
#include "economy/shop/purchases/PurchaseResult.h"

class GameTrackingSystem;
class PlayerData;
class RewardsSystem;
class ShopSettings;

namespace Purchases {

// Buys products, for money or for coins, and gives the player what is in them. Whoever sells something calls Buy.
//
// However the game ends, nothing paid is lost and nothing is given twice: all that a purchase changes happens in one
// frame, and is on the disk together or not at all. One for money that was cut off is finished at the next start.
class PurchaseSystem : public Corvex::System {
public:
    // Nothing begins before the end of this frame. Each purchase has one result; the caller hears it before the rewards
    // are there.
    std::shared_ptr<PurchaseResult> Buy(const TransactionInfo& transactionInfo, const SharedProduct& product);

    const Reactive<SharedProduct>& InAppPurchaseInProcess() const { return _inAppPurchaseInProcess; }
    Subject<SharedProduct>& ProductPurchased() { return _productPurchased; }  // and its rewards given

    void Init(OnSystemInit onSystemInit) override;
    void OnAllSystemsReady() override;
    void _OnApplicationQuit() override { _purchaseDelegate.Deinit(); }

    FIELDS()

private:
    struct Purchase {
        TransactionInfo info;
        SharedProduct product;
        std::shared_ptr<PurchaseResult> result;
    };

    // --- for money
    void BuyInApp();
    void OnBuyInAppSuccess(const SharedProduct& product, const StoreProduct& bought);
    void OnBuyInAppFailed(const SharedProduct& product, const std::string& error);
    void GiveBought(const SharedProduct& product, const StoreProduct& bought);
    bool IsBeingBought(const SharedProduct& product) const;

    // --- for coins
    void BuyWithCoins(const Purchase& purchase);
    bool CanPay(const Purchase& purchase) const;
    void PresentShopToBuyMissingCoins(const Purchase& purchase);
    void OnShopClosed();
    void OnBuyWithCoinsSuccess(const Purchase& purchase);

    // --- for both. Without a record of the store it was bought with coins.
    static void TellResult(const Purchase& purchase);
    void FinishSuccessPurchase(const Purchase& purchase, const StoreProduct* bought);
    void GiveRewards(const ProductPackageDefinition& product, const TransactionInfo& info, const StoreProduct* bought);

    PurchaseDelegate _purchaseDelegate;
    GameTrackingSystem* _gameTrackingSystem = nullptr;
    RewardsSystem* _rewardsSystem = nullptr;
    PlayerData* _playerData = nullptr;
    const ShopSettings* _shopSettings = nullptr;

    std::optional<Purchase> _currentInAppPurchase;
    Reactive<SharedProduct> _inAppPurchaseInProcess;
    Subject<SharedProduct> _productPurchased;
    std::vector<Purchase> _waitingForCoins;  // that the player may buy in the open shop
    Subscriptions _disposable;
};

}  // namespace Purchases
