#pragma once
#include "economy/currencies/TransactionInfo.h"

// Coins that came and went.
namespace GlobalGameMessages::EconomyMessages {

struct CoinsSpendMessage {
    int amount = 0;
    TransactionInfo source;
    std::string productPackageId;

    FIELDS(amount, source, productPackageId)
};

struct CoinsReceivedMessage {
    int amount = 0;
    TransactionInfo source;

    FIELDS(amount, source)
};

}  // namespace GlobalGameMessages::EconomyMessages
