#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/assets/LoadHandle.h"
#include "engine/assets/Template.h"
#include "engine/streams/Reactive.h"

class BuildingSettings;
class EventsScreen;
class MainScreen;
class ProductPackageDefinition;
class SeasonPassEndsLastCallScreen;
class SeasonPassEventsButton;
class SeasonPassRewards;
class SeasonPassScreen;
class SeasonPassSystem;
class ShopScreen;
class TooltipData;
class UiScreen;
struct RewardDefinition;
struct SeasonPassPremiumRewards;
struct TransactionInfo;

// Everything that the season shows: its own screen, its pop-ups, the show at its end, and its places in the shop and
// among the events.
class SeasonPassUiController {
public:
    using Callback = std::function<void()>;
    using CloseCallback = std::function<void(const RewardDefinition* specialReward)>;
    using SharedProduct = std::shared_ptr<ProductPackageDefinition>;
    using OnPurchased = std::function<void(const SharedProduct&)>;

    SeasonPassUiController(SeasonPassSystem& system, TooltipData* tooltipData);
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
    void ShowStepByStepScreen();
    void ShowBuyScreen(const TransactionInfo& info, const SharedProduct& product, OnPurchased onProductPurchased);
    // A video can double it; it is given when the callback has it.
    void ShowGiveRewardScreen(const RewardDefinition& reward, std::function<void(const RewardDefinition&)> onClosed);

    // --- the end of a season: a last call, the bank, what wasn't claimed
    void ShowSeasonPassEndsScreen(Callback rewardsFinished);
    void ForgetLeftovers();
    void OnPurchaseSeasonPassPremiumScreenClosed(const SharedProduct& product);

    // --- elsewhere
    static void ShowPanels(bool show);  // those of the main screen, if there is one
    void UpdateProgressBar(bool seasonPassEnds);
    void UpdateShopPages();
    bool HaveRewardsReadyToClaimed() const;
    SeasonPassPremiumRewards GetPremiumRewardsNotClaimed(int milestonesCount) const;  // up to that tier

private:
    // --- the season's screen
    const BuildingSettings* Buildings() const;  // none without a city
    void CloseMainScreen();
    void CloseAndExpiredMainScreen();
    void ShowMainScreenFromEvents();
    void OpenSeasonPassFromTooltip();
    void ShowBuyScreenFromShop();

    // --- the end of a season
    void ShowLastCall(bool isBankUnlocked);
    void OnBuyPremiumFromEndsScreen(const SharedProduct& product);
    void ClaimSeasonPassEndWithBank();
    void ClaimLeftovers();

    // --- elsewhere
    void OnScreenActivated(UiScreen& screen);
    void OnMainScreen(MainScreen& mainScreen);
    void OnEventsScreen(EventsScreen& events);
    void OnShopOpen(ShopScreen& shop);
    bool IsSeasonRunning() const;
    void UpdateBadge();

    SeasonPassSystem& _seasonPassSystem;
    TooltipData* _tooltipData;
    Ref<SeasonPassScreen> _seasonPassScreen;
    CloseCallback _closeCallback;
    std::unique_ptr<RewardDefinition> _specialRewardRd;  // the building that closed the season's screen, if one did

    std::unique_ptr<SeasonPassRewards> _seasonPassRewards;  // left over at the season's end
    Callback _rewardsFinished;
    bool _needsToClaimEndRewards = false;  // the premium track is being bought at the last call
    Ref<SeasonPassEndsLastCallScreen> _lastCallScreen;

    Ref<ShopScreen> _shopScreen;
    Ref<SeasonPassEventsButton> _eventsButton;
    LoadHandle<Template> _shopShelfHandle, _eventsButtonHandle;
    Reactive<bool> _lastAvailableState;  // as the main screen's badge has it
    Subscriptions _disposables;
};
