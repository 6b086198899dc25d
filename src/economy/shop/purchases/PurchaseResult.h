#pragma once
#include <stdexcept>

#include "economy/shop/ProductPackageDefinition.h"
#include "engine/streams/Subject.h"

namespace Purchases {

// Why a purchase failed: a text for the player, mostly a term.
struct PurchaseException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The shop has stopped selling it.
struct InvalidProductException : PurchaseException {
    InvalidProductException();
};

// The store takes one purchase after the other.
struct PreviousPurchaseIsNotFinishedException : PurchaseException {
    PreviousPurchaseIsNotFinishedException() : PurchaseException("") {}
};

// The player has seen the shop and came back without enough.
struct NotEnoughCoinsException : PurchaseException {
    NotEnoughCoinsException() : PurchaseException("") {}
};

// How one purchase ends: it delivers the product or it fails, once. Who subscribes after that is told at once.
class PurchaseResult {
public:
    // Without an error when the player has been told already.
    using OnFailed = std::function<void(const PurchaseException* error)>;
    using OnPurchased = std::function<void(const SharedProduct& product)>;

    Subscription Subscribe(OnPurchased onPurchased, OnFailed onFailed = {});

    // --- for the purchase system
    void Deliver(const SharedProduct& product) { End({.product = product}); }
    void Fail(std::shared_ptr<const PurchaseException> error) { End({.error = std::move(error)}); }

private:
    struct Outcome {
        SharedProduct product;
        std::shared_ptr<const PurchaseException> error;
    };
    void End(Outcome outcome);

    std::optional<Outcome> _outcome;
    Subject<Outcome> _ended;
};

}  // namespace Purchases
