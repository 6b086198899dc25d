#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/streams/Subscription.h"

class ProductPackageDefinition;
class SeasonPassRewards;
class SeasonPassSystem;
class TooltipData;
struct RewardDefinition;
struct TransactionInfo;

// Everything that the season shows: its own screen, its pop-ups, the show at its end, and its places in the shop and
// among the events. Until these are built it only lets the rules go their way.
class SeasonPassUiController {
public:
    using Callback = std::function<void()>;
    using CloseCallback = std::function<void(const RewardDefinition* specialReward)>;
    using SharedProduct = std::shared_ptr<ProductPackageDefinition>;
    using OnPurchased = std::function<void(const SharedProduct&)>;

    SeasonPassUiController(SeasonPassSystem& system, const TooltipData* tooltipData);
    ~SeasonPassUiController();

    // --- the season's screen
    void ShowMainScreen(CloseCallback closeCallback);
    void SetSpecialRewardRd(const RewardDefinition& building);  // closes it; its callback has the building
    void OnRewardGiven(int index, bool free);
    void ToggleMainScreenScrollInteraction(bool enabled);
    void AnimateRewards(const std::vector<RewardDefinition>& rewards, Callback rewardsGiven);

    // --- pop-ups
    void ShowWelcomeScreen(const std::string& title, Callback closeCallback);
    void ShowGameNotificationReminder(int daysLeft, Callback finishCallback);
    void ShowComingSoonScreen(Callback finishCallback);
    void ShowBuyScreen(const TransactionInfo& info, const SharedProduct& product, OnPurchased onProductPurchased);
    // A video can double it; it is given when the callback has it.
    void ShowGiveRewardScreen(const RewardDefinition& reward, std::function<void(const RewardDefinition&)> onClosed);

    // --- the end of a season: a last call, the bank, what wasn't claimed
    void ShowSeasonPassEndsScreen(Callback rewardsFinished);
    void OnPurchaseSeasonPassPremiumScreenClosed(const SharedProduct& product);

    // --- elsewhere
    static void ShowPanels(bool show);  // those of the main screen, if there is one
    void UpdateProgressBar(bool seasonPassEnds);
    void UpdateShopPages();
    bool HaveRewardsReadyToClaimed() const;

private:
    void PayBank();
    void ClaimLeftovers();

    SeasonPassSystem& _seasonPassSystem;
    std::unique_ptr<SeasonPassRewards> _seasonPassRewards;
    Callback _rewardsFinished;
};
