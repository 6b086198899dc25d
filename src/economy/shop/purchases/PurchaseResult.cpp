#include "economy/shop/purchases/PurchaseResult.h"

#include "engine/assets/Terms.h"

using namespace Purchases;

InvalidProductException::InvalidProductException() : PurchaseException(Terms::Get("ID_SHOP_PRODUCT_UNAVAILABLE")) {}

Subscription PurchaseResult::Subscribe(OnPurchased onPurchased, OnFailed onFailed) {
    const auto tell = [onPurchased = std::move(onPurchased), onFailed = std::move(onFailed)](const Outcome& outcome) {
        if (outcome.product) {
            if (onPurchased) onPurchased(outcome.product);
        } else if (onFailed) {
            onFailed(outcome.error.get());
        }
    };
    if (!_outcome) return _ended.Subscribe(tell);
    tell(*_outcome);
    return {};
}

void PurchaseResult::End(Outcome outcome) {
    if (_outcome) return;
    _outcome = std::move(outcome);
    _ended.Emit(*_outcome);
}
