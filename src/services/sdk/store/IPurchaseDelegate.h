/*
 * Names the ways a purchase can fail, describes a product and declares the callbacks by which a
 * store reports. LocalStore calls OnPurchaseComplete for a purchase just made and also for one
 * that was left open, so an implementation has to expect a transaction it has met before.
 */
#pragma once
#include <string>

#include "engine/data/FieldTable.h"

enum class TamberPurchaseFailureReason {
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
    IAPValidationFailed,
    IAPValidationAbortedEmptyReceipt,
    Unknown
};
// Repeats the enumerators above, so a new reason goes into both lists; LocalStore logs failures by
// these names.
ENUM_NAMES(TamberPurchaseFailureReason, PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable,
           SignatureInvalid, UserCancelled, PaymentDeclined, DuplicateTransaction, IAPValidationFailed,
           IAPValidationAbortedEmptyReceipt, Unknown)

// A product as the app store knows it.
struct StoreProduct {
    std::string id;
    double localizedPrice = 0;
    std::string localizedPriceString;  // "$4.99"
    std::string isoCurrencyCode;
    std::string transactionID;  // of a purchase; else empty
};

// Who is told how purchases end.
class IPurchaseDelegate {
public:
    virtual ~IPurchaseDelegate() = default;
    virtual void OnInitializeSuccess() = 0;
    virtual void OnInitializeFailure(const std::string& reason) = 0;
    virtual void OnPurchaseComplete(const StoreProduct& product) = 0;
    // The transactionId is empty for a failure that comes before there is a transaction, such as
    // UserCancelled.
    virtual void OnPurchaseFailure(const std::string& productId, TamberPurchaseFailureReason reason,
                                   const std::string& transactionId) = 0;
};
