#pragma once
#include "engine/assets/Assets.h"
#include "services/sdk/store/StoreReceipt.h"

// The app store of a machine that has none: a price list in settings/LocalStore.json. It takes no money and tells the
// player so, except where there is no window. Testers can have a purchase fail.
class LocalStore : public DataAsset {
public:
    static LocalStore* Find() { return Assets::Get<LocalStore>("settings/LocalStore"); }

    std::optional<TamberPurchaseFailureReason> nextFailure;  // of the next purchase alone

    void AddDelegate(IPurchaseDelegate& purchaseDelegate);
    void RemoveDelegate(IPurchaseDelegate& purchaseDelegate) { std::erase(_delegates, &purchaseDelegate); }

    std::optional<StoreProduct> GetProduct(const std::string& productId) const;

    // The result reaches the delegates on a later frame.
    void Purchase(std::string productId);

    FIELDS(_isoCurrencyCode, _currencySign, _prices)

private:
    using Reason = TamberPurchaseFailureReason;

    void AskPlayer(const std::string& productId);
    void Finish(const std::string& productId);
    std::optional<Reason> FindFailure(const std::string& productId);
    void Complete(StoreProduct bought);
    void Fail(const std::string& productId, Reason reason, const std::string& transactionId = "");

    std::string _isoCurrencyCode, _currencySign;
    std::map<std::string, double> _prices;  // by product id
    std::vector<IPurchaseDelegate*> _delegates;
    bool _isBusy = false;
};
