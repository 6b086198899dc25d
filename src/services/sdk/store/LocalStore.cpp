#include "services/sdk/store/LocalStore.h"

#include "engine/Engine.h"
#include "engine/assets/Web.h"
#include "engine/streams/Timers.h"
#include "services/sdk/pages/PublisherPage.h"

REGISTER_ASSET(LocalStore);

void LocalStore::AddDelegate(IPurchaseDelegate& purchaseDelegate) {
    _delegates.push_back(&purchaseDelegate);
    Timers::NextFrame([this, added = &purchaseDelegate] {
        if (std::ranges::count(_delegates, added)) added->OnInitializeSuccess();
    }).Forget();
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
    const bool wasBusy = std::exchange(_isBusy, true);
    Timers::NextFrame([this, wasBusy, productId = std::move(productId)] {
        if (wasBusy) return Fail(productId, Reason::ExistingPurchasePending);
        AskPlayer(productId);
    }).Forget();
}

void LocalStore::AskPlayer(const std::string& productId) {
    const auto answer = [this, productId](const std::string& answer) {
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
    const std::string transactionId = fmt::format("local-{}", ReceiptValidator::UsedTransactions().size() + 1);
    const StoreReceipt receipt = StoreReceipt::Write(productId, transactionId);
    if (const auto problem = ReceiptValidator::Check(receipt, productId))
        return Fail(productId, *problem, transactionId);

    ReceiptValidator::MarkUsed(transactionId);
    StoreProduct bought = *GetProduct(productId);
    bought.transactionID = transactionId;
    Complete(std::move(bought));
}

std::optional<TamberPurchaseFailureReason> LocalStore::FindFailure(const std::string& productId) {
    if (const auto asked = std::exchange(nextFailure, std::nullopt)) return asked;
    if (!Web::IsReachable()) return Reason::PurchasingUnavailable;
    if (!GetProduct(productId)) return Reason::ProductUnavailable;
    return std::nullopt;
}

void LocalStore::Complete(StoreProduct bought) {
    Log::Event("purchase", bought.id, {{"transaction", bought.transactionID}});
    for (IPurchaseDelegate* told : std::vector(_delegates)) told->OnPurchaseComplete(bought);
}

void LocalStore::Fail(const std::string& productId, Reason reason, const std::string& transactionId) {
    Log::Event("purchase", productId, {{"failure", EnumText(reason)}});
    for (IPurchaseDelegate* told : std::vector(_delegates)) told->OnPurchaseFailure(productId, reason, transactionId);
}
