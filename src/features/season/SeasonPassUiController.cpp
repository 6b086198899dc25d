#include "features/season/SeasonPassUiController.h"

#include "core/remote_config/records/SeasonPass.h"
#include "economy/currencies/TransactionInfo.h"
#include "economy/rewards/RewardDefinition.h"
#include "features/season/SeasonPassConfigNRewards.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassRewards.h"
#include "features/season/SeasonPassSystem.h"
#include "presentation/animation/flights/TweenGroup.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

SeasonPassUiController::SeasonPassUiController(SeasonPassSystem& system, const TooltipData*)
    : _seasonPassSystem(system), _seasonPassRewards(std::make_unique<SeasonPassRewards>(system, system.Config())) {}
SeasonPassUiController::~SeasonPassUiController() = default;

// --- the season's screen

void SeasonPassUiController::ShowMainScreen(CloseCallback closeCallback) {
    Log::Missing("SeasonPassScreen");
    if (closeCallback) closeCallback(nullptr);
}
void SeasonPassUiController::SetSpecialRewardRd(const RewardDefinition&) { Log::Missing("SeasonPassScreen"); }
void SeasonPassUiController::OnRewardGiven(int, bool) {}
void SeasonPassUiController::ToggleMainScreenScrollInteraction(bool) {}

void SeasonPassUiController::AnimateRewards(const std::vector<RewardDefinition>& rewards, Callback rewardsGiven) {
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>()) return main->AnimateRewards(rewards, rewardsGiven);
    if (rewardsGiven) rewardsGiven();
}

// --- pop-ups

void SeasonPassUiController::ShowWelcomeScreen(const std::string&, Callback closeCallback) {
    Log::Missing("SeasonPassWelcomeScreen");
    if (closeCallback) closeCallback();
}
void SeasonPassUiController::ShowGameNotificationReminder(int, Callback finishCallback) {
    Log::Missing("SeasonPassInGameNotificationScreen");
    if (finishCallback) finishCallback();
}
void SeasonPassUiController::ShowComingSoonScreen(Callback finishCallback) {
    Log::Missing("SeasonPassComingSoonScreen");
    if (finishCallback) finishCallback();
}
void SeasonPassUiController::ShowBuyScreen(const TransactionInfo&, const SharedProduct&, OnPurchased) {
    Log::Missing("SeasonPassBuyScreen");
}
void SeasonPassUiController::ShowGiveRewardScreen(const RewardDefinition& reward,
                                                  std::function<void(const RewardDefinition&)> onClosed) {
    Log::Missing("SeasonPassGiveRewardScreen");
    onClosed(reward);
}

// --- the end of a season

void SeasonPassUiController::ShowSeasonPassEndsScreen(Callback rewardsFinished) {
    const SeasonPassData& data = _seasonPassSystem.Data();
    const auto& settings = _seasonPassSystem.Settings();
    if (!data.HasMilestoneRewards()) {
        if (rewardsFinished) rewardsFinished();
        return;
    }
    _rewardsFinished = std::move(rewardsFinished);
    _seasonPassRewards->Clear();
    if (settings.ClaimFreeLeftovers()) _seasonPassRewards->FillFreeRewardList();
    if (data.PremiumBought() && settings.ClaimPremiumLeftovers()) _seasonPassRewards->FillPremiumRewardList();
    if (_seasonPassSystem.IsBankUnlocked() && !data.IsBankPaid()) PayBank();
    ClaimLeftovers();
}

void SeasonPassUiController::PayBank() {
    const auto& settings = _seasonPassSystem.Settings();
    const bool isPremium = _seasonPassSystem.Data().PremiumBought();
    const int perStar = isPremium ? settings.SafePremiumCoinsPerStar() : settings.SafeFreeCoinsPerStar();
    const int minimum = isPremium ? settings.SafePremiumMinCoins() : settings.SafeFreeMinCoins();
    const RewardDefinition coins{ERewardType::Coins, minimum + _seasonPassSystem.SpecialProgressBar() * perStar};
    _seasonPassSystem.AddSafeReward(coins,
                                    {TransactionLocation::SeasonPass, Tracking::TransactionPlacement::vortle_pass_end,
                                     Tracking::TransactionSubPlacement::from_events});
}

void SeasonPassUiController::ClaimLeftovers() {
    _seasonPassRewards->FillRewardLists();
    _seasonPassSystem.AddLeftoversRewardsAfterSeasonEnds(*_seasonPassRewards, std::exchange(_rewardsFinished, {}));
}

void SeasonPassUiController::OnPurchaseSeasonPassPremiumScreenClosed(const SharedProduct&) {}

// --- elsewhere

void SeasonPassUiController::ShowPanels(bool show) {
    auto* main = UiSystem::GetStackedUiScreen<MainScreen>();
    if (!main) return;
    if (show)
        main->ShowHideAll().PlayBackward();
    else
        main->ShowHideAll().PlayForward();
}

void SeasonPassUiController::UpdateProgressBar(bool) {
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>()) main->UpdateSeassonPassBarStats(/*barCompleted=*/true);
}
void SeasonPassUiController::UpdateShopPages() {}

bool SeasonPassUiController::HaveRewardsReadyToClaimed() const {
    const SeasonPassData& data = _seasonPassSystem.Data();
    const int reached = std::min(data.RewardsMilestoneCount(), _seasonPassSystem.Config().GetRewardsAmount() - 1);
    for (int i = 0; i <= reached; ++i) {
        if (!data.IsClaimedMilestoneReward(i, /*premium=*/false)) return true;
        if (data.PremiumBought() && !data.IsClaimedMilestoneReward(i, /*premium=*/true)) return true;
    }
    return false;
}
