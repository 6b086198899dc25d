#include "economy/currencies/panels/CoinsButton.h"

#include "core/services/ServiceLocator.h"
#include "economy/rewards/StringExtensions.h"
#include "economy/shop/purchases/PurchaseSystem.h"
#include "engine/ui/graphics/Label.h"

REGISTER_COMPONENT(CoinsButton);

void CoinsButton::Init(int coins, ButtonListener buttonListener) {
    UiButton::Init(std::move(buttonListener));
    _coinsText->SetText(StringExtensions::WithGroups(coins));
}

CoinsButtonController::CoinsButtonController(const TransactionInfo& info,
                                             std::shared_ptr<ProductPackageDefinition> product, CoinsButton& button,
                                             std::function<void()> onPurchased)
    : _purchaseLocation(info), _product(std::move(product)), _onPurchasedDelegate(std::move(onPurchased)) {
    button.Init(int(_product->Price()), [this] { OnButtonClick(); });
}

// A purchase that fails has been explained to the player.
void CoinsButtonController::OnButtonClick() {
    _purchase = ServiceLocator::GetService<Purchases::PurchaseSystem>()
                    ->Buy(_purchaseLocation, _product)
                    ->Subscribe([this](const SharedProduct&) {
                        if (_onPurchasedDelegate) _onPurchasedDelegate();
                    });
}
