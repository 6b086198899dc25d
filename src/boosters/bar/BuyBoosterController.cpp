#include "boosters/bar/BuyBoosterController.h"

#include "boosters/bar/BuyBoosterPopup.h"
#include "boosters/kinds/BoosterData.h"
#include "core/services/ServiceLocator.h"
#include "economy/rewards/StringExtensions.h"
#include "economy/shop/purchases/PurchaseSystem.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "services/tracking/GameTrackingSystem.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(BuyBoosterPopup);

void BuyBoosterController::Init(Boosters::BoosterData& boosterData, CloseCall onClosePopup) {
    _boosterData = &boosterData;
    _onClosePopup = std::move(onClosePopup);
    if (boosterData.ProductPackageDefinition())
        _popup = UiSystem::ShowScreen<BuyBoosterPopup>([this](BuyBoosterPopup& popup) { Fill(popup); });
    if (!_popup) Close(false);
}

// The level goes: nobody waits for the pop-up to be gone.
void BuyBoosterController::Deinit() {
    Close(false);
    if (const CloseCall onClosed = std::exchange(_onClosePopup, {})) onClosed(false);
}

void BuyBoosterController::Fill(BuyBoosterPopup& popup) {
    const ProductPackageDefinition& product = *_boosterData->ProductPackageDefinition();
    SetUpIcon(popup);
    popup.BoosterImage().sprite = _boosterData->IngameSelectedImage();
    popup.PopupTitle().SetText(product.Name());
    popup.Description().SetText(product.Description());
    popup.BoosterQuantity().SetText(fmt::format("x{}", product.Rewards().front().Amount));
    popup.BoosterCost().SetText(StringExtensions::WithGroups(int(product.Price())));
    popup.BuyButton().Init([this] { OnBuyButton(); });
    popup.CancelButton().Init([this] { CloseScreen(); });
}

void BuyBoosterController::SetUpIcon(const BuyBoosterPopup& popup) const {
    using enum Boosters::BoosterTypes;
    const Boosters::BoosterTypes type = _boosterData->Type();
    popup.DestroyIcon().SetActive(type == HAMMER);
    popup.BlockDestroyIcon().SetActive(type == HORIZONTAL_LINE_BLAST || type == VERTICAL_LINE_BLAST);
    popup.UpgradeIcon().SetActive(type == MAGIC_WAND);
}

// One at a time. After one that failed the player may try again.
void BuyBoosterController::OnBuyButton() {
    if (_purchase.IsLive()) return;
    const TransactionInfo info{.location = TransactionLocation::InGameBoosters,
                               .placement = Tracking::TransactionPlacement::in_game_booster_popup,
                               .subPlacement = Tracking::TransactionSubPlacement::from_level};
    auto* purchases = ServiceLocator::GetService<Purchases::PurchaseSystem>();
    _purchase = purchases->Buy(info, _boosterData->ProductPackageDefinition())
                    ->Subscribe([this](const SharedProduct&) { OnBuySuccess(); },
                                [this](const Purchases::PurchaseException*) { _purchase.End(); });
}

void BuyBoosterController::OnBuySuccess() {
    const PlayerData& playerData = *ServiceLocator::GetService<PlayerDataSystem>()->PlayerData();
    ServiceLocator::GetService<GameTrackingSystem>()->TrackBoosterPurchase(
        playerData.PlayerProgressionData().CurrentLevel(), _boosterData->Type(),
        *_boosterData->ProductPackageDefinition());
    Close(true);
}

void BuyBoosterController::Close(bool isBought) {
    _purchase.End();
    const auto finish = [self = Ref(this), isBought] {
        if (!self) return;
        if (const CloseCall onClosed = std::exchange(self->_onClosePopup, {})) onClosed(isBought);
    };
    BuyBoosterPopup* popup = _popup.Get();
    _popup = nullptr;
    if (!popup) return finish();
    popup->BuyButton().Deinit();
    popup->CancelButton().Deinit();
    UiSystem::CloseScreen<BuyBoosterPopup>(finish);
}
