/*
 * Fills the screen that sells more moves for coins. Init wires the close button, gives the coins
 * button its controller and keeps the same onEgp callback in _onEgp, then sets up the season pass
 * shelf and the row of power-ups. Buying the season pass ends in that callback too, once its own
 * moves have been added as a reward.
 */
#include "hud/level_end/offers/EGPScreen.h"

#include "boosters/prelevel/PreLevelBoosterDef.h"
#include "core/services/ServiceLocator.h"
#include "economy/currencies/panels/CoinsButton.h"
#include "economy/rewards/RewardDefinition.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "features/season/SeasonPassEntries.h"
#include "features/season/SeasonPassSystem.h"

REGISTER_COMPONENT(EgpPowerupItem);
REGISTER_COMPONENT(EGPPowerUpNode);
REGISTER_COMPONENT(EGPScreen);

void EgpPowerupItem::Fill(Sprite* icon, int amount) {
    _icon->sprite = icon;
    _amount->SetText(fmt::to_string(amount));
}

// The header just forward-declares CoinsButtonController, and a unique_ptr needs the full type
// where it is destroyed.
EGPScreen::EGPScreen() = default;
EGPScreen::~EGPScreen() = default;

void EGPScreen::Init(int egpIndex, const std::shared_ptr<ProductPackageDefinition>& productDef,
                     const PowerUps& powerUps, Callback onEgp, Callback onClose) {
    using enum Tracking::TransactionSubPlacement;
    // Index 1 gives from_level_egp_1; 0 is pulled up to that same value, and an index past the
    // eighth stays at from_level_egp_8.
    const int offer = std::clamp(int(from_level_egp_1) + egpIndex - 1, int(from_level_egp_1), int(from_level_egp_8));
    const TransactionInfo info{.location = TransactionLocation::EGP,
                               .placement = Tracking::TransactionPlacement::egp,
                               .subPlacement = Tracking::TransactionSubPlacement(offer)};
    _exitButton->Init(std::move(onClose));
    _onEgp = std::move(onEgp);
    _egpButtonController = std::make_unique<CoinsButtonController>(info, productDef, *_egpButton, _onEgp);
    InitSeasonPass(offer);
    // The label takes the amount of the first reward, whatever its type, so the moves have to come
    // first in the package.
    InitPowerUpsNode(productDef->Rewards().empty() ? 0 : productDef->Rewards().front().Amount, powerUps);
}

void EGPScreen::InitSeasonPass(int offer) {
    _seasonPassSystem = ServiceLocator::GetService<SeasonPassSystem>();
    const auto& product = _seasonPassSystem->Product();
    const bool isOffered =
        product && _seasonPassSystem->IsSeasonPassAvailable() && !_seasonPassSystem->PremiumBought().Get();
    _shopShelf->Owner().SetActive(isOffered);
    if (!isOffered) return;
    const TransactionInfo info{.location = TransactionLocation::SeaonPassEGP,
                               .placement = Tracking::TransactionPlacement::egp,
                               .subPlacement = Tracking::TransactionSubPlacement(offer)};
    _shopShelf->Init(product, [=, this] {
        // The purchase may finish after this screen is gone; self is then empty and nothing is
        // called.
        _seasonPassSystem->ShowBuyScreen(info, product, [self = Ref(this)](const auto&) {
            if (self) self->OnSeasonPassPurchased();
        });
    });
}

void EGPScreen::OnSeasonPassPurchased() {
    _seasonPassSystem->AddReward({ERewardType::Moves, _seasonPassSystem->SeasonPassEgpExtraMoves()},
                                 {TransactionLocation::SeaonPassEGP, Tracking::TransactionPlacement::egp,
                                  Tracking::TransactionSubPlacement::from_level});
    _onEgp();
}

void EGPScreen::InitPowerUpsNode(int moves, const PowerUps& powerUps) {
    EGPPowerUpNode* shown = nullptr;
    for (const auto& node : _egpPowerUpNodes) {
        // Compares kinds, not pieces: two of one type and one of another need a node with two
        // items. If no node fits, the moves label stays unwritten too.
        const bool fits = node->Items.size() == powerUps.size();
        node->Owner().SetActive(fits);
        if (fits) shown = node.Get();
    }
    if (!shown) return;
    shown->Moves->SetText(fmt::format("+{}", moves));
    auto item = shown->Items.begin();
    for (const auto& [type, count] : powerUps) {
        // The sizes are equal, so item cannot run past the end. A type without an entry in _icons
        // gets a null sprite but still its amount.
        const auto icon = std::ranges::find(_icons, type, &PowerupTypeIcon::Type);
        (*item++)->Fill(icon != _icons.end() ? icon->Sprite.Get() : nullptr, count);
    }
}
