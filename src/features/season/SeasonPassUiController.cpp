#include "features/season/SeasonPassUiController.h"

#include "city/CityController.h"
#include "city/CityMainScreenController.h"
#include "core/remote_config/records/SeasonPass.h"
#include "core/services/ServiceLocator.h"
#include "economy/currencies/LivesSystem.h"
#include "economy/rewards/RewardDefinition.h"
#include "economy/shop/screen/ShopScreen.h"
#include "engine/streams/Timers.h"
#include "features/season/SeasonPassConfigNRewards.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassEntries.h"
#include "features/season/SeasonPassRewards.h"
#include "features/season/SeasonPassSystem.h"
#include "features/season/popups/SeasonPassPopups.h"
#include "features/season/screen/SeasonPassScreen.h"
#include "presentation/animation/flights/TweenGroup.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/main_screen/events/EventsScreen.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

SeasonPassUiController::SeasonPassUiController(SeasonPassSystem& system, TooltipData* tooltipData)
    : _seasonPassSystem(system),
      _tooltipData(tooltipData),
      _seasonPassRewards(std::make_unique<SeasonPassRewards>(system, system.Config())),
      _shopShelfHandle(LoadHandle<Template>::Start("season/ShopSeasonPassItem")),
      _eventsButtonHandle(LoadHandle<Template>::Start("season/SeasonPassEventsButton")) {
    _disposables += UiSystem::OnScreenActivated().Subscribe([this](UiScreen* screen) { OnScreenActivated(*screen); });
    _disposables += UiSystem::OnScreenDeleted().Subscribe([this](UiScreen* screen) {
        if (dynamic_cast<MainScreen*>(screen)) _lastAvailableState.Set(false);  // the next one has no badge yet
    });
    _disposables += ShopScreen::OnShopOpen().Subscribe([this](ShopScreen* shop) {
        _disposables += Timers::NextFrame([this, shop = Ref(shop)] {
            if (shop) OnShopOpen(*shop);
        });
    });
}

SeasonPassUiController::~SeasonPassUiController() {
    auto* main = UiSystem::GetStackedUiScreen<MainScreen>();
    if (!main) return;
    if (auto* tooltip = main->PlayPanel().EventsButton().Owner().GetComponent<SeasonPassTooltipComponent>())
        tooltip->Destroy();
}

// --- the season's screen

void SeasonPassUiController::ShowMainScreen(CloseCallback closeCallback) {
    ShowPanels(false);
    _closeCallback = std::move(closeCallback);
    _specialRewardRd.reset();
    _seasonPassScreen = UiSystem::ShowScreen<SeasonPassScreen>([&](SeasonPassScreen& screen) {
        screen.Init(_seasonPassSystem, Buildings(),
                    {.giveRewardsAction = [this](int index, bool free,
                                                 Callback given) { _seasonPassSystem.GiveRewards(index, free, given); },
                     .buyPassAction = [this] { ShowBuyScreenFromShop(); },
                     .closeAction = [this] { CloseMainScreen(); },
                     .infoAction = [this] { ShowStepByStepScreen(); },
                     .closeAndExpiredAction = [this] { CloseAndExpiredMainScreen(); }});
    });
    if (!_seasonPassScreen) CloseMainScreen();
}

const BuildingSettings* SeasonPassUiController::Buildings() const {
    const auto* main = _seasonPassSystem.CityMainScreenController();
    return main && main->CityController() ? &main->CityController()->BuildingSettings() : nullptr;
}

void SeasonPassUiController::CloseMainScreen() {
    if (!_specialRewardRd) ShowPanels(true);
    UpdateBadge();
    if (const auto closed = std::exchange(_closeCallback, {})) closed(_specialRewardRd.get());
}

// Whoever waits for the screen to close goes on when the season has ended, and the main screen's buttons are back.
void SeasonPassUiController::CloseAndExpiredMainScreen() {
    _seasonPassSystem.EndCurrentSeasonPass([closed = std::exchange(_closeCallback, {})] {
        ShowPanels(true);
        if (closed) closed(nullptr);
    });
}

void SeasonPassUiController::SetSpecialRewardRd(const RewardDefinition& building) {
    _specialRewardRd = std::make_unique<RewardDefinition>(building);
    UiSystem::CloseScreen<SeasonPassScreen>([this] { CloseMainScreen(); });
}

void SeasonPassUiController::ShowMainScreenFromEvents() {
    _seasonPassSystem.ShowMainScreen([this](const RewardDefinition* building) {
        auto* city = _seasonPassSystem.CityMainScreenController();
        if (!building || !city) return;
        UiSystem::CloseScreen<EventsScreen>(
            [city, building = *building] { city->AddSpecialBuildingLeftoverToPlayerState(building, true, {}); });
    });
}

void SeasonPassUiController::OpenSeasonPassFromTooltip() {
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>())
        main->OpenEvents([this] { ShowMainScreenFromEvents(); });
}

void SeasonPassUiController::OnRewardGiven(int index, bool free) {
    if (_seasonPassScreen) _seasonPassScreen->OnRewardGiven(index, free);
}
void SeasonPassUiController::ToggleMainScreenScrollInteraction(bool enabled) {
    if (_seasonPassScreen) _seasonPassScreen->ToggleScrollRect(enabled);
}

void SeasonPassUiController::AnimateRewards(const std::vector<RewardDefinition>& rewards, Callback rewardsGiven) {
    if (_seasonPassScreen) return _seasonPassScreen->AnimateRewards(rewards, std::move(rewardsGiven));
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>()) return main->AnimateRewards(rewards, rewardsGiven);
    if (rewardsGiven) rewardsGiven();
}

// --- pop-ups

void SeasonPassUiController::ShowWelcomeScreen(const std::string& title, Callback closeCallback) {
    ShowPanels(false);
    UiSystem::ShowScreen<SeasonPassWelcomeScreen>([&](SeasonPassWelcomeScreen& screen) {
        screen.Init(title, [closeCallback = std::move(closeCallback)] {
            ShowPanels(true);
            if (closeCallback) closeCallback();
        });
    });
}

void SeasonPassUiController::ShowGameNotificationReminder(int daysLeft, Callback finishCallback) {
    ShowPanels(false);
    UiSystem::ShowScreen<SeasonPassInGameNotificationScreen>([&](SeasonPassInGameNotificationScreen& screen) {
        screen.SetDays(daysLeft, _seasonPassSystem.Config().EventName(), [finishCallback = std::move(finishCallback)] {
            if (finishCallback) finishCallback();
            ShowPanels(true);
        });
    });
}

void SeasonPassUiController::ShowComingSoonScreen(Callback finishCallback) {
    UiSystem::ShowScreen<SeasonPassComingSoonScreen>(
        [&](SeasonPassComingSoonScreen& screen) { screen.Init(std::move(finishCallback)); });
}

void SeasonPassUiController::ShowStepByStepScreen() {
    UiSystem::ShowScreen<SeasonPassStepByStepScreen>([](SeasonPassStepByStepScreen& screen) { screen.Init({}); });
}

void SeasonPassUiController::ShowBuyScreen(const TransactionInfo& info, const SharedProduct& product,
                                           OnPurchased onProductPurchased) {
    if (_seasonPassSystem.PremiumBought().Get() || !product) return;
    const auto buy = [=, &system = _seasonPassSystem] { system.BuyProduct(info, product, onProductPurchased); };
    UiSystem::ShowScreen<SeasonPassBuyScreen>([&](SeasonPassBuyScreen& screen) {
        screen.Init(_seasonPassSystem.SeasonPassMaxLives(), ServiceLocator::GetService<LivesSystem>()->MaxLives(),
                    GetPremiumRewardsNotClaimed(_seasonPassSystem.Config().GetRewardsAmount()), *product, buy, {});
    });
}

void SeasonPassUiController::ShowBuyScreenFromShop() {
    ShowBuyScreen({.location = TransactionLocation::SeasonPass,
                   .placement = Tracking::TransactionPlacement::iap,
                   .subPlacement = Tracking::TransactionSubPlacement::vortle_pass_from_events},
                  _seasonPassSystem.Product(),
                  [this](const SharedProduct& bought) { OnPurchaseSeasonPassPremiumScreenClosed(bought); });
}

void SeasonPassUiController::ShowGiveRewardScreen(const RewardDefinition& reward,
                                                  std::function<void(const RewardDefinition&)> onClosed) {
    auto* screen = UiSystem::ShowScreen<SeasonPassGiveRewardScreen>(
        [&](SeasonPassGiveRewardScreen& shown) { shown.Init(reward, onClosed); });
    if (!screen) onClosed(reward);
}

// --- elsewhere

void SeasonPassUiController::ShowPanels(bool show) {
    auto* main = UiSystem::GetStackedUiScreen<MainScreen>();
    if (!main) return;
    if (show)
        main->ShowHideAll().PlayBackward();
    else
        main->ShowHideAll().PlayForward();
}

void SeasonPassUiController::OnScreenActivated(UiScreen& screen) {
    if (auto* main = dynamic_cast<MainScreen*>(&screen)) OnMainScreen(*main);
    if (auto* events = dynamic_cast<EventsScreen*>(&screen)) OnEventsScreen(*events);
}

void SeasonPassUiController::OnMainScreen(MainScreen& mainScreen) {
    UpdateBadge();
    if (!_tooltipData) return;
    mainScreen.PlayPanel()
        .AddTooltip<SeasonPassTooltipComponent>(PlayPanel::PlayStates::Events, *_tooltipData,
                                                [this] { OpenSeasonPassFromTooltip(); })
        .Follow(_lastAvailableState);
}

void SeasonPassUiController::OnEventsScreen(EventsScreen& events) {
    if (!IsSeasonRunning() || !_eventsButtonHandle.Result()) return;
    if (!_eventsButton)
        _eventsButton =
            events.AddButton(_eventsButtonHandle.Result()->Original()).GetComponent<SeasonPassEventsButton>();
    _eventsButton->Init(_seasonPassSystem, [this] { ShowMainScreenFromEvents(); });
}

void SeasonPassUiController::OnShopOpen(ShopScreen& shop) {
    _shopScreen = shop;
    if (!IsSeasonRunning() || _seasonPassSystem.PremiumBought().Get() || !_shopShelfHandle.Result()) return;
    const auto& shelf = *_shopShelfHandle.Result()->Original().GetComponent<SeasonPassShopShelf>();
    for (ShopShelf* added : shop.AddShopShelf(shelf, /*pageId=*/-1))
        dynamic_cast<SeasonPassShopShelf&>(*added).Init(_seasonPassSystem.Product(),
                                                        [this] { ShowBuyScreenFromShop(); });
}

void SeasonPassUiController::UpdateShopPages() {
    if (!_seasonPassSystem.PremiumBought().Get() && _shopScreen) _shopScreen->UpdatePages();
}

void SeasonPassUiController::UpdateProgressBar(bool seasonPassEnds) {
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>()) main->UpdateSeassonPassBarStats(/*barCompleted=*/true);
    if (seasonPassEnds) UpdateBadge();
}

bool SeasonPassUiController::IsSeasonRunning() const {
    return _seasonPassSystem.IsSeasonPassAvailable() && !_seasonPassSystem.Data().Expired();
}

void SeasonPassUiController::UpdateBadge() {
    auto* main = UiSystem::GetStackedUiScreen<MainScreen>();
    const bool isAvailable = HaveRewardsReadyToClaimed();
    if (!main || isAvailable == _lastAvailableState.Get()) return;
    _lastAvailableState.Set(isAvailable);
    main->ShowEventsNotificationBadge(isAvailable, "seasonpass");
}

bool SeasonPassUiController::HaveRewardsReadyToClaimed() const {
    if (!IsSeasonRunning()) return false;
    const SeasonPassData& data = _seasonPassSystem.Data();
    const int reached = std::min(data.RewardsMilestoneCount(), _seasonPassSystem.Config().GetRewardsAmount() - 1);
    for (int i = 0; i <= reached; ++i) {
        if (!data.IsClaimedMilestoneReward(i, /*premium=*/false)) return true;
        if (data.PremiumBought() && !data.IsClaimedMilestoneReward(i, /*premium=*/true)) return true;
    }
    return false;
}

SeasonPassPremiumRewards SeasonPassUiController::GetPremiumRewardsNotClaimed(int milestonesCount) const {
    const SeasonPassConfigNRewards& config = _seasonPassSystem.Config();
    const int last = std::min(milestonesCount, config.GetRewardsAmount() - 1);
    SeasonPassPremiumRewards sum;
    for (int i = 0; i <= last; ++i) {
        if (_seasonPassSystem.Data().IsClaimedMilestoneReward(i, /*premium=*/true)) continue;
        if (config.GetChestType(i, /*free=*/false) != ChestType{}) ++sum.chests;
        for (const RewardDefinition& reward :
             SeasonPassConfigNRewards::GetRewardDefs(config.GetMilestoneRewards(i, /*free=*/false)))
            sum.Add(reward);
    }
    return sum;
}
