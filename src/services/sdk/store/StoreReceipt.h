#pragma once
#include "services/sdk/store/IPurchaseDelegate.h"

// What the store hands out for a purchase. Signed with a key that this install made for itself.
struct StoreReceipt {
    std::string content;  // JSON: which product, in which transaction
    std::string signature;

    static StoreReceipt Write(const std::string& productId, const std::string& transactionId);
};

// Lets nothing be granted for a receipt that the store didn't write, that is for another product, or that was used
// before.
class ReceiptValidator {
public:
    static std::optional<TamberPurchaseFailureReason> Check(const StoreReceipt& receipt, const std::string& productId);

    static std::vector<std::string> UsedTransactions();
    static void MarkUsed(const std::string& transactionId);
};
