#include "hud/level_end/offers/EGPScreen.h"

#include "boosters/prelevel/PreLevelBoosterDef.h"
#include "economy/currencies/panels/CoinsButton.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"

REGISTER_COMPONENT(EgpPowerupItem);
REGISTER_COMPONENT(EGPPowerUpNode);
REGISTER_COMPONENT(EGPScreen);

void EgpPowerupItem::Fill(Sprite* icon, int amount) {
    _icon->sprite = icon;
    _amount->SetText(fmt::to_string(amount));
}

EGPScreen::EGPScreen() = default;
EGPScreen::~EGPScreen() = default;

void EGPScreen::Init(int egpIndex, const std::shared_ptr<ProductPackageDefinition>& productDef,
                     const PowerUps& powerUps, Callback onEgp, Callback onClose) {
    Log::Missing("SeasonPassShopShelf");
    using enum Tracking::TransactionSubPlacement;
    const int offer = std::clamp(int(from_level_egp_1) + egpIndex - 1, int(from_level_egp_1), int(from_level_egp_8));
    const TransactionInfo info{.location = TransactionLocation::EGP,
                               .placement = Tracking::TransactionPlacement::egp,
                               .subPlacement = Tracking::TransactionSubPlacement(offer)};
    _exitButton->Init(std::move(onClose));
    _egpButtonController = std::make_unique<CoinsButtonController>(info, productDef, *_egpButton, std::move(onEgp));
    InitPowerUpsNode(productDef->Rewards().empty() ? 0 : productDef->Rewards().front().Amount, powerUps);
}

void EGPScreen::InitPowerUpsNode(int moves, const PowerUps& powerUps) {
    EGPPowerUpNode* shown = nullptr;
    for (const auto& node : _egpPowerUpNodes) {
        const bool fits = node->Items.size() == powerUps.size();
        node->Owner().SetActive(fits);
        if (fits) shown = node.Get();
    }
    if (!shown) return;
    shown->Moves->SetText(fmt::format("+{}", moves));
    auto item = shown->Items.begin();
    for (const auto& [type, count] : powerUps) {
        const auto icon = std::ranges::find(_icons, type, &PowerupTypeIcon::Type);
        (*item++)->Fill(icon != _icons.end() ? icon->Sprite.Get() : nullptr, count);
    }
}
