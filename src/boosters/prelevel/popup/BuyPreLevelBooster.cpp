#include "boosters/prelevel/popup/BuyPreLevelBooster.h"

#include "boosters/prelevel/PrelevelBoostersSystem.h"
#include "core/services/ServiceLocator.h"
#include "economy/rewards/StringExtensions.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(BuyPreLevelBoosterPopup);

void BuyPreLevelBoosterPopup::Init(const PreLevelBoosterDef& booster, std::function<void()> buyCallback,
                                   std::function<void()> closeCallback) {
    const ProductPackageDefinition& product = *booster.ProductDefinition();
    _title->SetText(product.Name());
    _description->SetText(product.Description());
    _icon->sprite = booster.Icon();
    _amount->SetText(fmt::format("x{}", product.Rewards().empty() ? 0 : product.Rewards().front().Amount));
    const float price = product.Price();
    _price->SetText(price == std::floor(price) ? StringExtensions::WithGroups(int(price)) : fmt::to_string(price));
    _buyButton->Init(std::move(buyCallback));
    _closeButton->Init(std::move(closeCallback));
}

void BuyPreLevelBoosterController::Show(const PreLevelBoosterDef& booster, std::function<void()> closeCallback) {
    if (!booster.ProductDefinition() || _popup) return;
    _preLevelDef = &booster;
    _closeCallback = std::move(closeCallback);
    const Ref controller(this);
    const auto whileHere = [controller](void (BuyPreLevelBoosterController::*call)()) {
        return [controller, call] {
            if (controller) (controller.Get()->*call)();
        };
    };
    _popup = UiSystem::ShowScreen<BuyPreLevelBoosterPopup>([&](BuyPreLevelBoosterPopup& popup) {
        popup.Init(booster, whileHere(&BuyPreLevelBoosterController::BuyProduct),
                   whileHere(&BuyPreLevelBoosterController::ClosePopup));
    });
}

// Where it fails the player has been told why, and may try again.
void BuyPreLevelBoosterController::BuyProduct() {
    if (!_popup) return;
    ServiceLocator::GetService<PrelevelBoostersSystem>()->BuyPreLevelBooster(*_popup, *_preLevelDef,
                                                                             [controller = Ref(this)] {
                                                                                 if (controller)
                                                                                     controller->ClosePopup();
                                                                             },
                                                                             {});
}

void BuyPreLevelBoosterController::ClosePopup() {
    if (std::exchange(_popup, nullptr)) UiSystem::CloseScreen<BuyPreLevelBoosterPopup>(std::move(_closeCallback));
}
