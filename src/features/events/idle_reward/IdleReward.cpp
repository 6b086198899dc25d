#include "features/events/idle_reward/IdleReward.h"

#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "core/time/TimeUtils.h"
#include "economy/rewards/RewardsSystem.h"
#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "engine/ui/graphics/Label.h"
#include "features/events/idle_reward/IdleRewardFeature.h"
#include "presentation/audio/SoundsSystem.h"
#include "services/ads/RvButton.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(IdleReward);

namespace {
constexpr AnimatorName kIsFTUX = "IsFTUX", kIsReadyToCollect = "IsReadyToCollect", kCollect = "Collect",
                       kRestart = "Restart";
constexpr TransactionInfo kFromTownHall{.location = TransactionLocation::IdleReward,
                                        .placement = Tracking::TransactionPlacement::city_hall,
                                        .subPlacement = Tracking::TransactionSubPlacement::from_meta};
}  // namespace

void IdleReward::Init(IdleRewardFeature& feature) {
    BreadcrumbsLogger::Log("[IdleReward] Init - Initializing idle reward asset.");
    _idleRewardFeature = &feature;
    _coinButton->Init([this] { OnCoinsClicked(); });
    _rvButton->Init([this] { OnRvWatched(); }, [this] { OnRVCancelled(); });
    _animator->SetFlag(kIsFTUX, !feature.IsFTUXDone());
    _tutorialArrow->SetActive(!feature.IsFTUXDone());
    CheckAvailability();
}

void IdleReward::OnEnable() {
    if (_idleRewardFeature) CheckAvailability();
}

void IdleReward::LateUpdate() { Owner().SetPosition(ConvertToUIPosition(_place + offset)); }

// --- ready, or not yet

void IdleReward::SetAvailable(bool available) {
    const bool canSkip = _idleRewardFeature->CanCooldownBeRefreshed();
    _animator->SetFlag(kIsReadyToCollect, available);
    _readyRoot->SetActive(available);
    _cooldownRootRV->SetActive(!available && canSkip);
    _cooldownRoot->SetActive(!available && !canSkip);
}

void IdleReward::CheckAvailability() {
    _timer.Stop();
    _timer = UpdateTimer();
}

Routine IdleReward::UpdateTimer() {
    while (!_idleRewardFeature->CanCollectIdleReward()) {
        SetAvailable(false);
        ShowTime();
        co_await Seconds(1);
    }
    SetAvailable(true);
    if (!std::exchange(_isReadyTold, true)) _idleRewardFeature->TrackReady();
}

void IdleReward::ShowTime() {
    const std::string time = TimeUtils::FormatTime(float(_idleRewardFeature->CurrentCooldown()), 2);
    for (const auto& label : _timerLabels) label->SetText(time);
}

// --- taking them

// Once for each time: while the coins fly the button is still there.
void IdleReward::OnCoinsClicked() {
    if (!_idleRewardFeature->CanCollectIdleReward()) return;
    const int coins = _idleRewardFeature->GetRewardedCoins();
    SoundsSystem::Play("idle_reward_coins_appear");
    ServiceLocator::GetService<RewardsSystem>()->AddReward({ERewardType::Coins, coins}, kFromTownHall);
    _idleRewardFeature->RewardCollected();
    _isReadyTold = false;
    _timer.Stop();
    _tutorialArrow->SetActive(false);
    _animator->SetFlag(kIsFTUX, false);
    _animator->SetTrigger(kCollect);

    const Vec3 icon = _coinIcon->Position();
    const Vec3 from = IsInWorldCanvas() ? _worldCamera->WorldToScreenPoint(icon) : UiSystem::UiToScreen(icon);
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>())
        main->SpawnCoins(coins, Vec2(from), [self = Ref(this)] {
            if (self) self->OnCoinsAnimationFinished();
        });
    else
        OnCoinsAnimationFinished();
}

void IdleReward::OnCoinsAnimationFinished() {
    _animator->SetTrigger(kRestart);
    if (Owner().IsActive()) CheckAvailability();
}

// --- skipping the wait

void IdleReward::OnRvWatched() {
    _idleRewardFeature->ResetCooldown();
    CheckAvailability();
}

void IdleReward::OnRVCancelled() { _rvButton->SetInteractable(true); }
