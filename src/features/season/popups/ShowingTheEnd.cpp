#include "core/remote_config/records/SeasonPass.h"
#include "economy/currencies/TransactionInfo.h"
#include "economy/rewards/RewardDefinition.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassRewards.h"
#include "features/season/SeasonPassSystem.h"
#include "features/season/SeasonPassUiController.h"
#include "features/season/popups/SeasonPassEndScreens.h"
#include "features/season/screen/SeasonPassScreen.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "ui/screens/UiSystem.h"

// What the player sees when his season ends: a last call for those who didn't buy the premium track, the bank if he has
// opened it, and then all that he had reached but not claimed.

void SeasonPassUiController::ShowSeasonPassEndsScreen(Callback rewardsFinished) {
    const SeasonPassData& data = _seasonPassSystem.Data();
    const auto& settings = _seasonPassSystem.Settings();
    SoundsSystem::Play(SoundIds::JingleLevelComplete);
    _needsToClaimEndRewards = false;
    if (!data.HasMilestoneRewards()) {
        if (rewardsFinished) rewardsFinished();
        return;
    }
    ShowPanels(false);
    _rewardsFinished = std::move(rewardsFinished);
    _seasonPassRewards->Clear();
    if (settings.ClaimFreeLeftovers()) _seasonPassRewards->FillFreeRewardList();
    const bool isPremiumGiven = settings.ClaimPremiumLeftovers() || data.IsBoughtAtLastCall();
    if (data.PremiumBought() && isPremiumGiven) _seasonPassRewards->FillPremiumRewardList();

    const bool isBankUnlocked = _seasonPassSystem.IsBankUnlocked();
    if (isBankUnlocked && data.IsBankPaid()) return ClaimLeftovers();  // the game was closed since then
    if (!data.PremiumBought() &&
        (isBankUnlocked || data.RewardsMilestoneCount() >= settings.ShowLastCallAfterXMilestone()))
        return ShowLastCall(isBankUnlocked);
    if (isBankUnlocked) return ClaimSeasonPassEndWithBank();
    ClaimLeftovers();
}

void SeasonPassUiController::ForgetLeftovers() { _seasonPassRewards->Clear(); }

// --- the last call

void SeasonPassUiController::ShowLastCall(bool isBankUnlocked) {
    const auto goOn = [this, isBankUnlocked] {
        _lastCallScreen = nullptr;
        if (isBankUnlocked) return ClaimSeasonPassEndWithBank();
        ClaimLeftovers();
    };
    const SharedProduct& offer =
        isBankUnlocked ? _seasonPassSystem.LastCallBankProduct() : _seasonPassSystem.LastCallNoBankProduct();
    if (!offer || !_seasonPassSystem.Product()) return goOn();
    const auto init = [&](SeasonPassEndsLastCallScreen& screen) {
        screen.Init(
            GetPremiumRewardsNotClaimed(_seasonPassSystem.Data().RewardsMilestoneCount()),
            _seasonPassSystem.Settings().SafePremiumCoinsPerStar(), *_seasonPassSystem.Product(), offer,
            [this](const SharedProduct& product) { OnBuyPremiumFromEndsScreen(product); }, goOn);
    };
    if (isBankUnlocked)
        _lastCallScreen = UiSystem::ShowScreen<SeasonPassEndsLastCallScreen>(init);
    else
        _lastCallScreen = UiSystem::ShowScreen<SeasonPassEndsLastCallNoBankScreen>(init);
    if (!_lastCallScreen) goOn();
}

void SeasonPassUiController::OnBuyPremiumFromEndsScreen(const SharedProduct& product) {
    _needsToClaimEndRewards = true;
    _seasonPassSystem.BuyProduct(
        {.location = TransactionLocation::SeaonPassLastCall,
         .placement = Tracking::TransactionPlacement::iap,
         .subPlacement = Tracking::TransactionSubPlacement::vortle_pass_from_events},
        product, [this](const SharedProduct& bought) { OnPurchaseSeasonPassPremiumScreenClosed(bought); },
        [this] { _needsToClaimEndRewards = false; });
}

void SeasonPassUiController::OnPurchaseSeasonPassPremiumScreenClosed(const SharedProduct&) {
    if (_seasonPassScreen) _seasonPassScreen->OnPurchaseSeasonPassPremium();
    if (!std::exchange(_needsToClaimEndRewards, false)) return;
    _seasonPassRewards->FillPremiumRewardList();
    if (_lastCallScreen) _lastCallScreen->OnClaim();
}

// --- the bank, which pays before it shows

void SeasonPassUiController::ClaimSeasonPassEndWithBank() {
    const auto& settings = _seasonPassSystem.Settings();
    const bool isPremium = _seasonPassSystem.Data().PremiumBought();
    const int perStar = isPremium ? settings.SafePremiumCoinsPerStar() : settings.SafeFreeCoinsPerStar();
    const int minimum = isPremium ? settings.SafePremiumMinCoins() : settings.SafeFreeMinCoins();
    const int coins = minimum + _seasonPassSystem.SpecialProgressBar() * perStar;
    _seasonPassSystem.AddSafeReward({ERewardType::Coins, coins},
                                    {TransactionLocation::SeasonPass, Tracking::TransactionPlacement::vortle_pass_end,
                                     Tracking::TransactionSubPlacement::from_events});
    auto* screen = UiSystem::ShowScreen<SeasonPassOpenBankScreen>([&](SeasonPassOpenBankScreen& shown) {
        shown.InitOpenBank(coins, minimum, isPremium);
        shown.Init([this] { ClaimLeftovers(); });
    });
    if (!screen) ClaimLeftovers();
}

void SeasonPassUiController::ClaimLeftovers() {
    _seasonPassRewards->FillRewardLists();
    _seasonPassSystem.AddLeftoversRewardsAfterSeasonEnds(*_seasonPassRewards, std::exchange(_rewardsFinished, {}));
}
