#pragma once
#include <optional>
#include <string>

#include "core/time/DateTime.h"

// The last thing that the player paid money for. Who has just paid is offered fewer ads.
class PurchaseHistory {
public:
    struct Purchase {
        std::string productId;  // in the store
        DateTime date;          // game time
    };

    static std::optional<Purchase> LastPurchase();
    static void AddPurchase(const std::string& productId);

    // Whether it was within so many hours, in debug builds minutes. 0: whenever it was; below 0: never.
    static bool IsPayerBonusApply(int hours);
};
