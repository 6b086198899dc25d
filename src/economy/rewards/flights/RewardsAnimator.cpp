/*
 * Shows given rewards on a screen and reports once both the flights and the coins panel are done.
 * Coins are left to the panel if it can be seen; otherwise they fly like the other rewards. The
 * lives panel is told to hold its timer before the flights and to go on after them.
 * RewardGiverWithBlackCurtain wraps the same call in a fade.
 */
#include "economy/rewards/flights/RewardsAnimator.h"

#include "economy/currencies/panels/CoinsPanel.h"
#include "economy/currencies/panels/LivesPanel.h"
#include "engine/input/Input.h"
#include "engine/ui/Interface.h"
#include "presentation/tweens/MBTweenAnimation.h"

REGISTER_COMPONENT(RewardsAnimator);

namespace {
bool IsCoins(ERewardType type) {
    return type == ERewardType::Coins || type == ERewardType::SomeCoins || type == ERewardType::PiggyBank;
}
bool IsLives(ERewardType type) { return type == ERewardType::FullLives || type == ERewardType::InfiniteLives; }
}  // namespace

void RewardsAnimator::AnimateItems(const std::vector<RewardDefinition>& rewards, std::function<void()> onFinished) {
    const bool isCoinsPanelVisible = IsCoinsPanelVisible();
    const bool hasLives = std::ranges::any_of(rewards, IsLives, &RewardDefinition::Type);
    std::vector<AnimatedRewardsController::AnimatedRewardData> shown;
    // A visible coins panel shows the coins itself through RefreshPendingTransactions below, so
    // they would appear twice here.
    for (const RewardDefinition& reward : rewards)
        if (!isCoinsPanelVisible || !IsCoins(reward.Type)) shown.push_back({reward, DestinationOf(reward.Type)});

    NotifyLivesPanel(hasLives, false);
    // Two parts have to end, in either order: the flights and the coins. The count is shared
    // because each part holds its own copy. The animator may be gone by then, so it is held by a
    // Ref, and onFinished is called even without it.
    const auto partDone = [=, self = Ref(*this), left = std::make_shared<int>(2)] {
        if (--*left > 0) return;
        if (self) self->NotifyLivesPanel(hasLives, true);
        if (onFinished) onFinished();
    };
    AnimatedRewardsController(Owner(), *_template).SpawnAnimatedRewards(shown, partDone);
    if (_coinsPanel)
        _coinsPanel->RefreshPendingTransactions(partDone);
    else
        partDone();
}

void RewardsAnimator::NotifyLivesPanel(bool notify, bool updateTimer) {
    if (notify && _livesPanel) _livesPanel->CanUpdateTimer(updateTimer);
}

bool RewardsAnimator::IsCoinsPanelVisible() const {
    if (!_coinsPanel || !_coinsPanel->IsLive()) return false;
    // Dividing by the screen's size gives shares: (540, 960) on a screen of 1080 by 1920 is (0.5,
    // 0.5). Just the panel's position is tested, not its whole area.
    const Vec2 place = Interface::WorldToScreen(_coinsPanel->Owner().Position()) / Input::ScreenSize();
    return Interface::SafeArea().Contains(place);
}

std::optional<Vec3> RewardsAnimator::DestinationOf(ERewardType type) const {
    // What is neither coins nor lives goes to the boosters. Without a target the reward vanishes
    // where it stands.
    const auto& target = IsCoins(type) ? _coinsTarget : IsLives(type) ? _livesTarget : _boostersTarget;
    if (!target) return std::nullopt;
    return target->Position();
}

void RewardGiverWithBlackCurtain::AnimateRewards(const std::vector<RewardDefinition>& rewards,
                                                 std::function<void()> onFinished) {
    // The fade comes first because AnimateItems can finish within the call, and the curtain would
    // then stay dark. The callback holds this, so the giver must live until it comes.
    ShowFade(true);
    _purchaseAnimator.AnimateItems(rewards, [this, onFinished = std::move(onFinished)] {
        ShowFade(false);
        if (onFinished) onFinished();
    });
}

void RewardGiverWithBlackCurtain::ShowFade(bool fadeIn) {
    // Asking for the state that it already has does nothing, so the curtain's animation isn't
    // started again.
    if (std::exchange(_fadeState, fadeIn) == fadeIn) return;
    if (fadeIn)
        _blackCurtain.SetEndState(0);
    else
        _blackCurtain.SetBeginState(0);
}
