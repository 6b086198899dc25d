#include "economy/currencies/CoinTransactions.h"

#include "engine/assets/Assets.h"

REGISTER_ASSET(CoinTransactions);

void CoinTransactions::AddTransaction(int amount, TransactionLocation location) {
    if (std::ranges::find(_acceptedLocations, location) == _acceptedLocations.end()) return;
    auto entry = std::ranges::find(_pendingTransactions, location, &CoinTransaction::type);
    if (entry == _pendingTransactions.end())
        entry = _pendingTransactions.insert(entry, {.coinsAmount = 0, .type = location});
    entry->coinsAmount += amount;
}

void CoinTransactions::TakeOut(int amount) {
    for (CoinTransaction& pending : _pendingTransactions) {
        const int taken = std::clamp(pending.coinsAmount, 0, std::max(amount, 0));
        pending.coinsAmount -= taken;
        amount -= taken;
    }
}
