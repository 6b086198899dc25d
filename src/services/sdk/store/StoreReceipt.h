#pragma once
#include "services/sdk/store/IPurchaseDelegate.h"

// What the store hands out for a purchase. Signed with a key that this install made for itself.
struct StoreReceipt {
    std::string content;  // JSON: which product, in which transaction
    std::string signature;
    FIELDS(content, signature)

    static StoreReceipt Write(const std::string& productId, const std::string& transactionId);
    std::string ProductId() const;
    std::string TransactionId() const;
};

// The store's own record of what was paid: on the disk before anybody hears of it, and apart from the game's saves, so
// that no reset of the game forgets it.
class StoreBook {
public:
    static StoreBook Open();

    // Both return whether the disk has it.
    bool Add(const StoreReceipt& receipt);
    bool Close(const std::string& transactionId);

    const std::vector<StoreReceipt>& OpenReceipts() const { return _open; }
    bool IsClosed(const std::string& transactionId) const { return std::ranges::count(_closed, transactionId); }
    std::size_t Count() const { return _open.size() + _closed.size(); }

    FIELDS(_open, _closed)

private:
    bool Save() const;

    std::vector<StoreReceipt> _open;   // paid, and not yet given to the player for certain
    std::vector<std::string> _closed;  // transactions that count no more
};

// Lets nothing be granted for a receipt that the store didn't write, that is for another product, or that was closed
// before.
class ReceiptValidator {
public:
    static std::optional<TamberPurchaseFailureReason> Check(const StoreReceipt& receipt, const std::string& productId);
};
