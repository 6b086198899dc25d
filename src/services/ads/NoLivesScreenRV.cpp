#include "services/ads/NoLivesScreenRV.h"

#include "core/services/ServiceLocator.h"
#include "core/time/TimeUtils.h"
#include "economy/rewards/RewardsSystem.h"
#include "engine/ui/controls/Button.h"
#include "hud/level_end/lost/EgpRVItem.h"
#include "services/ads/RvButton.h"
#include "services/sdk/Tamberkit.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(NoLivesScreenRV);

void NoLivesScreenRV::OnInitCanvas() {
    const auto settings = Tamberkit::GetItemOrDefault<GetLifeRVSettings>();
    _rewardsSystem = ServiceLocator::GetService<RewardsSystem>();
    hasAdsRoot->SetActive(true);
    allAdsWatchedRoot->SetActive(false);
    _rvItems.at(0)->SetupItem(1);
    _rvItems.at(1)->SetupItem(settings.LivesCount);
    _rvItems.at(2)->SetCustomText(TimeUtils::FormatTime(float(settings.InfiniteLivesDuration)));
    for (int i = 0; i <= currentIndex; ++i) _rvItems[std::size_t(i)]->SetCurrent();
    _rvItems[0]->SetPurchased();

    _rvButton->Init([this] { RvWatched(); });
    for (const Link<Button>& button : _keepPlayingButtons)
        _disposable += button->Clicked().Subscribe([this] { ReturnToGame(); });
}

void NoLivesScreenRV::OnHide() { _rvButton->Deinit(); }

void NoLivesScreenRV::ReturnToGame() { UiSystem::CloseScreen<NoLivesScreenRV>(_onClosed); }

void NoLivesScreenRV::RvWatched() {
    if (currentIndex >= int(_rvItems.size())) return;
    _rvButton->UpdateRvIcon(false);
    AddReward(currentIndex++);
    const bool isMore = currentIndex < int(_rvItems.size());
    if (isMore) return _rvItems[std::size_t(currentIndex)]->SetCurrent();
    hasAdsRoot->SetActive(false);
    allAdsWatchedRoot->SetActive(true);
}

void NoLivesScreenRV::AddReward(int index) {
    const auto settings = Tamberkit::GetItemOrDefault<GetLifeRVSettings>();
    const TransactionInfo info{.location = TransactionLocation::NoMoreLives,
                               .placement = Tracking::TransactionPlacement::egp,
                               .subPlacement = Tracking::TransactionSubPlacement::from_level};
    _rvItems[std::size_t(index)]->SetPurchased();
    if (index == 1)
        for (int i = 0; i < settings.LivesCount; ++i) _rewardsSystem->AddReward({ERewardType::OneLive, 1}, info);
    if (index == 2) _rewardsSystem->AddReward({ERewardType::InfiniteLives, settings.InfiniteLivesDuration}, info);
}
