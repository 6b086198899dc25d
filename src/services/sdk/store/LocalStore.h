#pragma once
#include "engine/assets/Assets.h"
#include "services/sdk/store/StoreReceipt.h"

// The app store of a machine that has none: a price list in settings/LocalStore.json. It takes no money and tells the
// player so, except where there is no window. Testers can have a purchase fail.
//
// A purchase is paid first, and stays open until the game has what was bought on the disk. If the game is killed
// before, its next start hears of it again. So whoever sells hands over what was bought by PurchaseDelivery::Deliver,
// which gives it exactly once and closes the purchase.
class LocalStore : public DataAsset {
public:
    static LocalStore* Find() { return Assets::Get<LocalStore>("settings/LocalStore"); }

    std::optional<TamberPurchaseFailureReason> nextFailure;  // of the next purchase alone

    // A new delegate is told of every purchase that is still open, too.
    void AddDelegate(IPurchaseDelegate& purchaseDelegate);
    void RemoveDelegate(IPurchaseDelegate& purchaseDelegate) { std::erase(_delegates, &purchaseDelegate); }

    std::optional<StoreProduct> GetProduct(const std::string& productId) const;

    // The result reaches the delegates on a later frame.
    void Purchase(std::string productId);

    // What was bought is the player's for good. Returns whether the store has that on the disk.
    bool Close(const std::string& transactionId) { return StoreBook::Open().Close(transactionId); }

    FIELDS(_isoCurrencyCode, _currencySign, _prices)

private:
    using Reason = TamberPurchaseFailureReason;

    void AskPlayer(const std::string& productId);
    void Finish(const std::string& productId);
    std::optional<Reason> FindFailure(const std::string& productId);
    StoreProduct ProductOf(const StoreReceipt& receipt) const;
    void TellOfOpen(IPurchaseDelegate& added) const;
    void Fail(const std::string& productId, Reason reason, const std::string& transactionId = "");

    std::string _isoCurrencyCode, _currencySign;
    std::map<std::string, double> _prices;  // by product id
    std::vector<IPurchaseDelegate*> _delegates;
    bool _isBusy = false;
};
