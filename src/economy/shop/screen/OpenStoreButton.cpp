#include "economy/shop/screen/OpenStoreButton.h"

#include "economy/shop/screen/ShopScreen.h"
#include "engine/ui/controls/Button.h"

REGISTER_COMPONENT(OpenStoreButton);

void OpenStoreButton::Start() {
    _buttonDisposable = Owner().GetComponent<Button>()->Clicked().Subscribe([] {
        const TransactionInfo info{.location = TransactionLocation::Store,
                                   .placement = Tracking::TransactionPlacement::iap,
                                   .subPlacement = Tracking::TransactionSubPlacement::shop_from_meta_add_coins};
        ShopScreen::Open(info, /*autoClose=*/false);
    });
}
