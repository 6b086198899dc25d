/*
 * Lets the player choose between moves for a video, more moves for coins, and giving up. The three
 * buttons end in Purchased, RvWatched and CloseWithoutPurchase, which share _isDecided so that the
 * first one wins. SetupCallbacks has to come before a choice is made, as these methods pass its
 * callbacks on when they close the screen.
 */
#include "hud/level_end/offers/EGPScreenRV.h"

#include "core/services/ServiceLocator.h"
#include "economy/currencies/panels/CoinsButton.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "engine/ui/graphics/Label.h"
#include "hud/level_end/offers/EGPScreenAds.h"
#include "services/ads/AdsSystem.h"
#include "services/ads/RvButton.h"
#include "services/tracking/GameTrackingSystem.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(EGPScreenRV);

EGPScreenRV::EGPScreenRV() = default;
EGPScreenRV::~EGPScreenRV() = default;

void EGPScreenRV::OnInitCanvas() {
    const std::vector<int> ladder = ServiceLocator::GetService<Corvex::AdsSystem>()->BallsForAdEPG();
    _adsMoves->SetText(fmt::format("+{}", ladder.empty() ? 0 : ladder.front()));
    _rvButton->Init([this] { RvWatched(); });
    _closeButton->Init([this] { CloseWithoutPurchase(); });
}

void EGPScreenRV::OnHide() { _rvButton->Deinit(); }

void EGPScreenRV::SetProductPackageDefinition(const std::shared_ptr<ProductPackageDefinition>& egp) {
    _eEgpDef = egp;
    int moves = 0;
    // Adds up the move rewards and skips other types: 5 moves, a booster and 3 moves show as "+8".
    for (const RewardDefinition& reward : egp->Rewards())
        if (reward.Type == ERewardType::Moves) moves += reward.Amount;
    _coinsMoves->SetText(fmt::format("+{}", moves));
    const TransactionInfo info{.location = TransactionLocation::EGP,
                               .placement = Tracking::TransactionPlacement::egp,
                               .subPlacement = Tracking::TransactionSubPlacement::from_level_egp_1};
    _coinsButtonController = std::make_unique<CoinsButtonController>(info, egp, *_buyButton, [this] { Purchased(); });
}

void EGPScreenRV::SetupCallbacks(std::function<void(bool)> onEgpBought, std::function<void()> onClosed) {
    _onEgpBought = std::move(onEgpBought);
    _onClosed = std::move(onClosed);
}

void EGPScreenRV::Purchased() {
    // The exchange sets the flag and returns its old value, so a late purchase or a second tap
    // stops here.
    if (std::exchange(_isDecided, true)) return;
    if (auto* tracking = GameTrackingSystem::Find(); tracking && !_eEgpDef->Rewards().empty())
        tracking->TrackEgpPurchased(&_eEgpDef->Rewards().front(), true);
    // The callback is copied into the lambda, so that it does not depend on this screen still
    // being there when the closing is over.
    UiSystem::CloseScreen<EGPScreenRV>([onEgpBought = _onEgpBought] { onEgpBought(true); });
}

void EGPScreenRV::RvWatched() {
    if (std::exchange(_isDecided, true)) return;
    UiSystem::CloseScreen<EGPScreenRV>();
    // Also a copy, because this screen is already closing while EGPScreenAds keeps the callback
    // until the player returns to the game.
    const auto goOn = [onEgpBought = _onEgpBought] { onEgpBought(false); };
    // If the next screen cannot be shown, the level goes on at once, without the rewards which
    // that screen would have added.
    if (!UiSystem::ShowScreen<EGPScreenAds>([&](EGPScreenAds& screen) { screen.Init(goOn); })) goOn();
}

void EGPScreenRV::CloseWithoutPurchase() {
    if (std::exchange(_isDecided, true)) return;
    UiSystem::CloseScreen<EGPScreenRV>(_onClosed);
}
