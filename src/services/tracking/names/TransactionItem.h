#pragma once
#include "engine/data/FieldTable.h"

namespace Tracking {

// What is gained or spent, as analytics names it.
enum class TransactionItem { unknown, coins, rocket, dynamite, bottle, star, hammer, glove, drums, magic_wand, stars };
enum class TransactionCurrency { iap, coins };

}  // namespace Tracking

ENUM_NAMES(Tracking::TransactionItem, unknown, coins, rocket, dynamite, bottle, star, hammer, glove, drums, magic_wand,
           stars)
ENUM_NAMES(Tracking::TransactionCurrency, iap, coins)
