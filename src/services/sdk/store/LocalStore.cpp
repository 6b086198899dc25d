/*
 * Sells products from a local price list and tells the registered delegates how each purchase
 * ends. Purchase leads on the next frame to AskPlayer, whose answer goes to Finish or Fail; Finish
 * looks for a reason to refuse, signs and checks a receipt and stores it in the StoreBook before
 * it reports success. _isBusy allows one question at a time. _delegates holds plain pointers, so a
 * delegate has to be removed before it is destroyed.
 */
#include "services/sdk/store/LocalStore.h"

#include "engine/Engine.h"
#include "engine/assets/Web.h"
#include "engine/base/Random.h"
#include "engine/streams/Timers.h"
#include "services/sdk/pages/PublisherPage.h"

REGISTER_ASSET(LocalStore);

void LocalStore::AddDelegate(IPurchaseDelegate& purchaseDelegate) {
    _delegates.push_back(&purchaseDelegate);
    Timers::NextFrame([this, added = &purchaseDelegate] {
        // The delegate may have been removed since the last frame, so its pointer is only compared
        // until it is found in the list.
        if (!std::ranges::count(_delegates, added)) return;
        added->OnInitializeSuccess();
        TellOfOpen(*added);
    }).Forget();
}

void LocalStore::TellOfOpen(IPurchaseDelegate& added) const {
    // This copy of the book stays as it is while a delegate closes its purchase inside
    // OnPurchaseComplete, since Close works on a copy of its own.
    const StoreBook book = StoreBook::Open();
    for (const StoreReceipt& receipt : book.OpenReceipts())
        if (!ReceiptValidator::Check(receipt, receipt.ProductId())) added.OnPurchaseComplete(ProductOf(receipt));
}

std::optional<StoreProduct> LocalStore::GetProduct(const std::string& productId) const {
    const auto price = _prices.find(productId);
    if (price == _prices.end()) return std::nullopt;
    return StoreProduct{.id = productId,
                        .localizedPrice = price->second,
                        .localizedPriceString = fmt::format("{}{:.2f}", _currencySign, price->second),
                        .isoCurrencyCode = _isoCurrencyCode,
                        .transactionID = ""};
}

void LocalStore::Purchase(std::string productId) {
    // Taken at the call and not on the next frame, so of two calls in one frame the second fails.
    // That failure leaves the flag alone, as it belongs to the first purchase.
    const bool wasBusy = std::exchange(_isBusy, true);
    Timers::NextFrame([this, wasBusy, productId = std::move(productId)] {
        if (wasBusy) return Fail(productId, Reason::ExistingPurchasePending);
        AskPlayer(productId);
    }).Forget();
}

void LocalStore::AskPlayer(const std::string& productId) {
    const auto answer = [this, productId](const std::string& answer) {
        // Cleared before the delegates are told, so one of them may start another purchase from
        // its callback. Any answer but "buy" cancels, the empty one from PublisherPage::Close
        // included.
        _isBusy = false;
        answer == "buy" ? Finish(productId) : Fail(productId, Reason::UserCancelled);
    };
    if (Engine::Options().isHeadless)
        answer("buy");
    else
        PublisherPage::Show("TestPurchase", answer);
}

void LocalStore::Finish(const std::string& productId) {
    if (const auto failure = FindFailure(productId)) return Fail(productId, *failure);
    StoreBook book = StoreBook::Open();
    // With Count() at 2 and 57 drawn, the id is local-3-000057.
    const std::string transactionId = fmt::format("local-{}-{:06}", book.Count() + 1, Random::Range(0, 1000000));
    const StoreReceipt receipt = StoreReceipt::Write(productId, transactionId);
    if (const auto problem = ReceiptValidator::Check(receipt, productId))
        return Fail(productId, *problem, transactionId);
    // The receipt has to be on the disk before the delegates hear of it, because the stored
    // receipt is what brings the purchase back if the game ends before delivery.
    if (!book.Add(receipt)) return Fail(productId, Reason::PurchasingUnavailable);  // nothing was paid

    Log::Event("purchase", productId, {{"transaction", transactionId}});
    // Walks a copy of the list, since a delegate may add or remove one while it is told.
    for (IPurchaseDelegate* told : std::vector(_delegates)) told->OnPurchaseComplete(ProductOf(receipt));
}

StoreProduct LocalStore::ProductOf(const StoreReceipt& receipt) const {
    // A product that is no longer in the price list is still reported, with its id and a price of
    // 0, so an old open purchase can be delivered.
    StoreProduct product = GetProduct(receipt.ProductId()).value_or(StoreProduct{.id = receipt.ProductId()});
    product.transactionID = receipt.TransactionId();
    return product;
}

std::optional<TamberPurchaseFailureReason> LocalStore::FindFailure(const std::string& productId) {
    // Comes first, so the reason a tester chose wins over the real ones, and the exchange uses it
    // up.
    if (const auto asked = std::exchange(nextFailure, std::nullopt)) return asked;
    if (!Web::IsReachable()) return Reason::PurchasingUnavailable;
    if (!GetProduct(productId)) return Reason::ProductUnavailable;
    return std::nullopt;
}

void LocalStore::Fail(const std::string& productId, Reason reason, const std::string& transactionId) {
    Log::Event("purchase", productId, {{"failure", EnumText(reason)}});
    for (IPurchaseDelegate* told : std::vector(_delegates)) told->OnPurchaseFailure(productId, reason, transactionId);
}
