/*
 * Walks the player up a ladder of move rewards, one step for each video. The video that opened the
 * screen pays for the first step on show, and the button's videos pay for the later ones through
 * the same RvWatched. currentIndex is the next unpaid step; when it reaches Steps(), the screen
 * switches to its "all watched" look.
 */
#include "hud/level_end/offers/EGPScreenAds.h"

#include "core/services/ServiceLocator.h"
#include "economy/currencies/TransactionInfo.h"
#include "economy/rewards/RewardsSystem.h"
#include "engine/ui/controls/Button.h"
#include "hud/level_end/lost/EgpRVItem.h"
#include "level/flow/LevelSnapshot.h"
#include "services/ads/AdsSystem.h"
#include "services/ads/RvButton.h"
#include "services/tracking/GameTrackingSystem.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(EGPScreenAds);

// A ladder of 5 amounts with 3 items on the screen gives 3 steps, so an index below this is valid
// in both lists.
std::size_t EGPScreenAds::Steps() const { return std::min(_ladder.size(), _rvItems.size()); }

void EGPScreenAds::OnInitCanvas() {
    _ladder = ServiceLocator::GetService<Corvex::AdsSystem>()->BallsForAdEPG();
    hasAdsRoot->SetActive(true);
    allAdsWatchedRoot->SetActive(false);
    for (std::size_t i = 0; i < Steps(); ++i) {
        _rvItems[i]->SetupItem(_ladder[i]);
        // Item 0 is about to be paid for by OnShow, so item 1 is the one to watch next and is
        // marked here as well.
        if (i <= 1) _rvItems[i]->SetCurrent();
    }
    _rvButton->Init([this] { RvWatched(); });
    for (const Link<Button>& button : _keepPlayingButtons)
        _disposable += button->Clicked().Subscribe([this] { ReturnToGame(); });
}

// The video that led here is paid for once, whatever covers the screen later.
void EGPScreenAds::OnShow() {
    if (currentIndex == 0) RvWatched();
}
void EGPScreenAds::OnHide() { _rvButton->Deinit(); }

void EGPScreenAds::RvWatched() {
    if (currentIndex >= Steps()) return;
    AddReward(currentIndex++);
    const bool isMore = currentIndex < Steps();
    // With three steps, the first call moves the index to 1, whose item is marked already; the
    // second moves it to 2 and marks that item; the third reaches 3 and swaps the roots.
    if (isMore && currentIndex > 1) _rvItems[currentIndex]->SetCurrent();
    hasAdsRoot->SetActive(isMore);
    allAdsWatchedRoot->SetActive(!isMore);
}

void EGPScreenAds::AddReward(std::size_t index) {
    _rvItems[index]->SetPurchased();
    ServiceLocator::GetService<RewardsSystem>()->AddReward(
        {ERewardType::Moves, _ladder[index]}, {.location = TransactionLocation::EGP,
                                               .placement = Tracking::TransactionPlacement::egp,
                                               .subPlacement = Tracking::TransactionSubPlacement::from_level});
}

void EGPScreenAds::ReturnToGame() {
    // Emptied before use, so a second tap neither tracks nor closes again.
    const auto onReturn = std::exchange(_onReturnToGame, {});
    if (!onReturn) return;
    const RewardDefinition moves(ERewardType::Moves, _levelSnapshot->EGPMoves());
    if (auto* tracking = GameTrackingSystem::Find()) tracking->TrackEgpPurchased(&moves, false);
    UiSystem::CloseScreen<EGPScreenAds>(onReturn);
}
