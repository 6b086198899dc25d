#pragma once
#include <functional>

struct StoreProduct;

// Gives the player what was paid for exactly once, at whatever moment the game is killed: what the grant changes in the
// saved records and the note that it was given reach the disk together, and only then is the purchase closed at the
// store. A purchase system calls it from OnPurchaseComplete:
//
//     PurchaseDelivery::Deliver(bought, [&] { ...sound, tracking, rewards... });
//
// The grant is done when it returns: nothing of it waits for a later frame. It isn't called for a purchase that an
// earlier run has given already. If it throws, or if Deliver isn't called since the product is unknown, the store tells
// of the purchase again at the next start.
class PurchaseDelivery {
public:
    static void Deliver(const StoreProduct& bought, const std::function<void()>& grant);
};
