#include "driver/Driver.h"
#include "economy/shop/screen/ShopScreen.h"

// The script line that opens the shop, wherever the player is.

namespace {
void OpenShop(Driver& driver, const ScriptLine&) {
    using enum Tracking::TransactionPlacement;
    ShopScreen::Open({TransactionLocation::Store, iap, Tracking::TransactionSubPlacement::shop_from_meta}, false);
    driver.PassFrame();
}
CHEAT_COMMAND("shop", "", OpenShop);
}  // namespace
