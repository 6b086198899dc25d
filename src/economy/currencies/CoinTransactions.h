#pragma once
#include <vector>

#include "economy/currencies/TransactionInfo.h"
#include "engine/scene/DataAsset.h"

// Coin changes that the coins counter hasn't shown yet, summed up by where they happened. Only some places are
// collected.
class CoinTransactions : public DataAsset {
public:
    struct CoinTransaction {
        int coinsAmount = 0;
        TransactionLocation type{};
    };

    const std::vector<CoinTransaction>& PendingTransactions() const { return _pendingTransactions; }
    void AddTransaction(int amount, TransactionLocation location);
    void TakeOut(int amount);  // so many coins that came are being shown
    void ClearTransactions() { _pendingTransactions.clear(); }

    FIELDS(_acceptedLocations)

private:
    std::vector<TransactionLocation> _acceptedLocations;
    std::vector<CoinTransaction> _pendingTransactions;
};
