#include "economy/currencies/CoinsData.h"

#include "economy/currencies/EconomyMessages.h"
#include "engine/streams/Broker.h"

void CoinsData::SetCoins(int coins) {
    coins = std::max(coins, 0);
    Change(_coins, coins);
    SetMaxCoins(std::max(_maxCoins, coins));
}

void CoinsData::AddCoins(int coins, const TransactionInfo& info) {
    SetCoins(Coins() + coins);
    Collect(coins, info.location);
    Broker::Publish(GlobalGameMessages::EconomyMessages::CoinsReceivedMessage{.amount = coins, .source = info});
}

void CoinsData::SpendCoins(int coins, const TransactionInfo& info, const std::string& productPackageId) {
    Change(_coins, Coins() - coins);
    SetSpentCoins(_spentCoins + coins);
    Collect(-coins, info.location);
    Broker::Publish(GlobalGameMessages::EconomyMessages::CoinsSpendMessage{
        .amount = coins, .source = info, .productPackageId = productPackageId});
}

void CoinsData::Collect(int amount, TransactionLocation location) {
    if (_coinTransactions) _coinTransactions->AddTransaction(amount, location);
}

void CoinsData::InternalReset() {
    Change(_coins, 0);
    SetMaxCoins(0);
    SetSpentCoins(0);
    if (_coinTransactions) _coinTransactions->ClearTransactions();
}

void CoinsData::Loaded() {
    Change(_coins, std::clamp(Coins(), 0, kMostSaved));
    SetMaxCoins(std::clamp(_maxCoins, 0, kMostSaved));
    SetSpentCoins(std::clamp(_spentCoins, 0, kMostSaved));
}
