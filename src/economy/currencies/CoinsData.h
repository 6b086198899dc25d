#pragma once
#include "core/persistence/PersistentBaseData.h"
#include "economy/currencies/CoinTransactions.h"

// The player's coins. Every gain and every spending says where it happened.
class CoinsData : public PersistentBaseData {
public:
    explicit CoinsData(CoinTransactions* coinTransactions) : _coinTransactions(coinTransactions) {}

    int Coins() const { return _coins.Get(); }
    void SetCoins(int coins);  // as a server balance
    const Reactive<int>& CoinsReactive() const { return _coins; }
    int SpentCoins() const { return _spentCoins; }
    void SetSpentCoins(int coins) { Change(_spentCoins, coins); }
    int MaxCoins() const { return _maxCoins; }
    void SetMaxCoins(int coins) { Change(_maxCoins, coins); }

    void AddCoins(int coins, const TransactionInfo& info);
    bool CanSpendCoins(int coins) const { return Coins() >= coins; }
    void SpendCoins(int coins, const TransactionInfo& info,
                    const std::string& productPackageId);  // ask CanSpendCoins first

    void InternalReset() override;
    void Loaded() override;

    FIELDS(_coins, _spentCoins, _maxCoins)

private:
    static constexpr int kMostSaved = 1'000'000'000;  // more is a damaged file, and would soon overflow

    void Collect(int amount, TransactionLocation location);

    Reactive<int> _coins;
    int _spentCoins = 0, _maxCoins = 0;
    Link<CoinTransactions> _coinTransactions;
};
