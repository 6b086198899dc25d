#pragma once
#include <functional>

#include "economy/shop/ProductPackageDefinition.h"
#include "services/sdk/store/IPurchaseDelegate.h"

class PromotionsSystem;

namespace Purchases {

// Speaks with the store, and finds the product that its answers are about.
class PurchaseDelegate : public IPurchaseDelegate {
public:
    // Without a product when the game doesn't know what the store speaks of.
    using OnBuySuccess = std::function<void(const SharedProduct& product, const StoreProduct& bought)>;
    using OnBuyFailed = std::function<void(const SharedProduct& product, const std::string& error)>;

    void Init(OnBuySuccess onBuySuccess, OnBuyFailed onBuyFailed);
    void Deinit();

    void Purchase(const SharedProduct& product);

    void OnInitializeSuccess() override {}
    void OnInitializeFailure(const std::string& reason) override {}
    void OnPurchaseComplete(const StoreProduct& bought) override;
    void OnPurchaseFailure(const std::string& productId, TamberPurchaseFailureReason reason,
                           const std::string& transactionId) override;

    static std::string GetErrorString(TamberPurchaseFailureReason reason);  // a term

private:
    SharedProduct FindProduct(const std::string& productId) const;

    OnBuySuccess _onBuySuccess;
    OnBuyFailed _onBuyFailed;
    PromotionsSystem* _promotionsSystem = nullptr;

    // What is being paid for. It may be sold under another id, or not at all, by the time that the store answers.
    SharedProduct _product;
    std::string _productId;
};

}  // namespace Purchases
