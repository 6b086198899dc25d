/*
 * Ties the piggy bank to the main screen, the events screen, the shop and the end of a won level.
 * The constructor registers screen creators and listens for activated screens, which then get
 * their button, tooltip, badge or queued pop-up as the feature's state demands. The ways to break
 * the pig meet in ShowBuyScreen, which stores one callback for closing and one for a purchase.
 * BuyCallback goes to the shop; a failure runs the first, TriggerBuyPiggyBankCallback the second.
 * DeInit takes back the registrations and releases what still waits.
 */
#include "features/season/piggy_bank/PiggyBankUiController.h"

#include "core/services/BreadcrumbsLogger.h"
#include "economy/shop/screen/ShopScreen.h"
#include "features/season/piggy_bank/PiggyBankButtons.h"
#include "features/season/piggy_bank/PiggyBankFeature.h"
#include "features/season/piggy_bank/PiggyBankLevelWonScreen.h"
#include "features/season/piggy_bank/PiggyBankPurchasePopups.h"
#include "features/season/piggy_bank/PiggyBankScreens.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/main_screen/events/EventsScreen.h"
#include "ui/screens/DefaultScreensCreator.h"
#include "ui/screens/ScreenFactorySystem.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

namespace {
constexpr std::string_view kPresentation = "piggyBankPresentation", kReminder = "piggyBankReminder";
constexpr const char *kCreator = "PiggyBank", *kBadge = "piggybank";
}  // namespace

PiggyBankUiController::PiggyBankUiController(PiggyBankFeature& feature, TooltipData& tooltipData,
                                             MainScreenCommandQueue& queue, const Template& eventsButton,
                                             const Template& mainScreenButton, ScreenFactorySystem& factory,
                                             SharedProduct product)
    : _feature(feature),
      _tooltipData(tooltipData),
      _mainScreenCommandQueue(queue),
      _piggyBankEventsTemplate(eventsButton),
      _mainScreenTemplate(mainScreenButton),
      _screenFactorySystem(factory),
      _piggyProduct(product),
      _piggyBankBuyController(product) {
    using Factory = ScreenFactorySystem;
    constexpr int kPriority = DefaultScreensCreator::PiggyBank;
    // The three creators return null for a case that isn't the piggy bank's. They capture this, so
    // DeInit has to remove them before the controller goes.
    factory.AddDelegate<Factory::LevelWonScreenCreator>(
        [this](const auto&... details) { return ShowWinScreen(details...); }, kCreator, kPriority);
    factory.AddDelegate<Factory::ShopPurchaseSuccessPopupCreator>(
        [this](const auto&... details) { return GetShopPurchaseSuccessPopup(details...); }, kCreator, kPriority);
    factory.AddDelegate<Factory::ShopPurchaseLoadingCreator>(
        [this](TransactionLocation location) { return GetShopPurchaseLoading(location); }, kCreator, kPriority);
    _disposable = UiSystem::OnScreenActivated().Subscribe([this](UiScreen* screen) { OnScreenActivated(*screen); });
}

// Whatever waits for the player's answer goes on without it.
void PiggyBankUiController::DeInit() {
    // The screen goes first, since its buttons call back into this controller.
    UiSystem::InstantCloseScreen<PiggyBankBuyScreen>();
    // No purchase has to have failed: this runs the close callback of the last ShowBuyScreen, so
    // that a reminder's command can finish. One that has finished already ignores it.
    OnProductFailed();
    // Comes before the buttons are deinitialised, as it still switches off the badge on one of
    // them.
    OnPiggyScreenClosed();
    if (_mainScreenButton) _mainScreenButton->Deinit();
    if (_piggyBankEventsButton) _piggyBankEventsButton->Deinit();
    _disposable.End();
    _screenFactorySystem.RemoveDelegate<ScreenFactorySystem::LevelWonScreenCreator>(kCreator);
    _screenFactorySystem.RemoveDelegate<ScreenFactorySystem::ShopPurchaseSuccessPopupCreator>(kCreator);
    _screenFactorySystem.RemoveDelegate<ScreenFactorySystem::ShopPurchaseLoadingCreator>(kCreator);
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>())
        if (auto* tooltip = main->PlayPanel().EventsButton().Owner().GetComponent<PiggyBankTooltipComponent>())
            tooltip->Destroy();
}

// --- where the player is

void PiggyBankUiController::OnScreenActivated(UiScreen& screen) {
    if (!_feature.IsEnabled()) return;
    if (auto* events = dynamic_cast<EventsScreen*>(&screen)) OnEventsScreen(*events);
    if (auto* main = dynamic_cast<MainScreen*>(&screen)) OnMainScreen(*main);
}

void PiggyBankUiController::OnEventsScreen(EventsScreen& events) {
    // With videos the button belongs on the main screen instead, where OnMainScreen has it made.
    if (!_feature.Available() || _feature.RVEnabled() || _feature.IsWaitingNext()) return;
    // Made once and then only refreshed. TriggerBuyPiggyBankCallback sets it back to null, so that
    // a later pig gets a new one.
    if (!_piggyBankEventsButton) {
        SceneObject& button = events.AddButton(_piggyBankEventsTemplate.Original());
        _piggyBankEventsButton = button.GetComponent<PiggyBankEventsButton>();
        _piggyBankEventsButton->Init(_feature, [this] { OnPiggyBankButton(); });
    }
    UpdateEventsButton();
    // The badge needs enough coins to break the pig and a raised flag: OnPiggyBankButton lowers
    // the flag, a purchase raises it again.
    _piggyBankEventsButton->UpdateBadge(_feature.ShowBadgeIfNeeded() && _feature.HasEnoughCoinsToBreak().Get());
}

void PiggyBankUiController::OnMainScreen(MainScreen& mainScreen) {
    if (NeedsToShowPresentationScreen()) {
        AddPresentationToQueue({});
        // The feature is enabled as soon as the command is queued, without waiting for the player
        // to close the presentation.
        _feature.EnableFeature();
    }
    if (!_feature.IsPiggyBankAvailable()) return;
    QueueReminder();
    _feature.UpdateState();
    // With videos the pig gets a button of its own here, and neither the tooltip nor the events
    // badge below.
    if (_feature.RVEnabled()) {
        if (!_feature.IsWaitingNext()) CreateMainScreenButton();
        return;
    }
    mainScreen.PlayPanel()
        .AddTooltip<PiggyBankTooltipComponent>(PlayPanel::PlayStates::Events, _tooltipData,
                                               [this] { OnPiggyBankButtonFromTooltip(); })
        .SetFeature(_feature);
    ShowBadge(true);
}

void PiggyBankUiController::QueueReminder() {
    // The main screen can be activated again while a reminder still waits in the queue; one is
    // enough.
    if (!_feature.NeedToShowReminder() || _mainScreenCommandQueue.Exists(kReminder)) return;
    _mainScreenCommandQueue.AddCommand(std::make_shared<PiggyBankCommandPresentation>(
        _feature, std::string(kReminder), [self = Ref(this)](Callback onClose) {
            // The command may run after the controller has gone. It is then told at once that all
            // is over, or the main screen's panels would stay away.
            if (self)
                self->ShowReminderScreen(std::move(onClose));
            else
                onClose();
        }));
}

// --- a new one

bool PiggyBankUiController::NeedsToShowPresentationScreen() const {
    return _feature.IsPiggyBankAvailable() && !_feature.CanBeShown();
}

void PiggyBankUiController::AddPresentationToQueue(Callback onClose) {
    if (_mainScreenCommandQueue.Exists(kPresentation)) return;
    _mainScreenCommandQueue.AddCommand(std::make_shared<PiggyBankCommandPresentation>(
        _feature, std::string(kPresentation),
        [&feature = _feature](Callback onClosed) { feature.ShowPresentationScreen(std::move(onClosed)); },
        std::move(onClose)));
}

void PiggyBankUiController::ShowPresentationScreen(Callback onClose) {
    // Without a callback of its own it falls back on the one that the last ShowBuyScreen stored.
    _piggyBankPresentationController.ShowScreen(onClose ? std::move(onClose) : _closeBuyScreen,
                                                float(_feature.CoinsPiggyFloor()));
}

// --- its buttons

void PiggyBankUiController::CreateMainScreenButton() {
    auto* main = UiSystem::GetStackedUiScreen<MainScreen>();
    // The refresh stands first in the condition, so an existing button is updated even when no
    // main screen is stacked.
    if (UpdateMainScreenButton() || !main) return;
    SceneObject& button =
        main->AddButton(_mainScreenTemplate.Original(), /*isLeft=*/false, /*firstSibling=*/false, /*lastSibling=*/true);
    _mainScreenButton = button.GetComponent<PiggyBankMainScreenButton>();
    _mainScreenButton->Init(_feature, [this] { OnPiggyBankButton(); });
}

bool PiggyBankUiController::UpdateMainScreenButton() {
    if (_mainScreenButton) _mainScreenButton->UpdateState();
    return bool(_mainScreenButton);
}

void PiggyBankUiController::UpdateEventsButton() {
    if (_piggyBankEventsButton) _piggyBankEventsButton->SetButton();
}

void PiggyBankUiController::ShowBadge(bool active) {
    // Only switching on depends on the flag; with the flag down the badge is left as it is.
    // Switching on without enough coins passes false below and so turns it off.
    if (active && !_feature.ShowBadgeIfNeeded()) return;
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>())
        main->ShowEventsNotificationBadge(active && _feature.HasEnoughCoinsToBreak().Get(), kBadge);
}

// --- breaking it

void PiggyBankUiController::OnPiggyBankButton() {
    // Looking at a pig that can't be broken yet doesn't use up the badge: the flag stays up until
    // there are enough coins.
    if (_feature.HasEnoughCoinsToBreak().Get()) _feature.SetShowBadgeIfNeeded(false);
    ShowBuyScreen(
        false, [this] { OnPiggyScreenClosed(); }, [this] { OnBuyPiggyBankSuccess(); });
}

void PiggyBankUiController::OnPiggyBankButtonFromTooltip() {
    // The buy screen is asked for only when OpenEvents calls back, and the controller may have
    // gone by then.
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>())
        main->OpenEvents([self = Ref(this)] {
            if (self) self->OnPiggyBankButton();
        });
}

void PiggyBankUiController::ShowBuyScreen(bool isReminder, Callback onClose, Callback onBought) {
    BreadcrumbsLogger::Log("[PiggyBankSystem] ShowBuyScreen");
    // Both callbacks replace those of the screen before without running them. The bought one may
    // be called long after this method has returned, so what it captures has to last.
    _closeBuyScreen = std::move(onClose);
    _buyPiggyBankCallback = std::move(onBought);
    _lastScreenShown = isReminder ? ELastScreenShown::Reminder : ELastScreenShown::Buy;
    // The controller gets a copy of the close callback; the stored one stays for OnProductFailed
    // and DeInit.
    _piggyBankBuyController.ShowScreen(
        _feature, [this] { BuyCallback(); }, _closeBuyScreen, isReminder);
}

// The main screen waits until it is over, bought or not.
void PiggyBankUiController::ShowReminderScreen(Callback onClose) {
    _feature.OnReminderShown();
    // Never left empty, because the bought callback below calls it unchecked.
    if (!onClose) onClose = [this] { OnPiggyScreenClosed(); };
    ShowBuyScreen(true, onClose, [this, onClose] {
        OnBuyPiggyBankSuccess();
        onClose();
    });
}

void PiggyBankUiController::BuyCallback() {
    // A missing product, like a missing till below, ends as a failed purchase does, so a reminder
    // doesn't hold up the main screen.
    if (!_piggyProduct) return OnProductFailed();
    using enum Tracking::TransactionSubPlacement;
    // Looked up at the moment of buying: with an events screen on the stack the purchase is
    // tracked as piggy_from_events, otherwise as piggy_from_popup, whichever button led here.
    const bool isFromEvents = UiSystem::GetStackedUiScreen<EventsScreen>();
    const TransactionInfo info{.location = TransactionLocation::PiggyBank,
                               .placement = Tracking::TransactionPlacement::iap,
                               .subPlacement = isFromEvents ? piggy_from_events : piggy_from_popup};
    ShopScreen* shop = ShopScreen::OpenTill(info);
    if (!shop) return OnProductFailed();
    // A success is reported to the feature; the stored bought callback runs only in
    // TriggerBuyPiggyBankCallback. A failure comes back here, if the controller still exists.
    shop->BuyProduct(
        info, _piggyProduct,
        [&feature = _feature](const SharedProduct& bought) { feature.OnPurchasePurchased(bought); },
        [self = Ref(this)] {
            if (self) self->OnProductFailed();
        });
}

void PiggyBankUiController::OnProductFailed() {
    // The callback stays stored and can run more than once, so whatever is passed as onClose has
    // to bear repeated calls.
    if (_closeBuyScreen) _closeBuyScreen();
}

void PiggyBankUiController::TriggerBuyPiggyBankCallback() {
    // Taken out before it is called, so it runs once, and a new one stored during the call isn't
    // wiped out afterwards.
    if (const Callback onBought = std::exchange(_buyPiggyBankCallback, {})) onBought();
    if (_piggyBankEventsButton) _piggyBankEventsButton->Deinit();
    _piggyBankEventsButton = nullptr;
    if (auto* events = UiSystem::GetStackedUiScreen<EventsScreen>()) events->OnEventRemoved();
}

void PiggyBankUiController::OnPiggyScreenClosed() {
    _lastScreenShown = ELastScreenShown::None;
    // The badges go off even if the pig could still be broken; they are judged anew when the main
    // or the events screen is next activated.
    ShowBadge(false);
    if (_piggyBankEventsButton) _piggyBankEventsButton->UpdateBadge(false);
}

void PiggyBankUiController::OnBuyPiggyBankSuccess() {
    OnPiggyScreenClosed();
    // Shows no badge by itself, but lets the next pig have one.
    _feature.SetShowBadgeIfNeeded(true);
}

// --- a won level

LevelWonScreen* PiggyBankUiController::ShowWinScreen(const std::vector<GoalDefinition>& goals, int levelNumber,
                                                     int starsCount, const std::function<void(bool)>& closeCallback) {
    if (!_feature.CanBeShown() || _feature.IsWaitingNext()) return nullptr;
    auto* screen =
        UiSystem::ShowScreen<ClearScorePiggyBankLevelWonScreen>([&](ClearScorePiggyBankLevelWonScreen& shown) {
            shown.Init(goals, levelNumber, starsCount, closeCallback);
            _feature.InitWinScreen(shown);
        });
    // Remembered so that a purchase made on top of it can reset what it shows, in
    // BuyPiggyBankSuccess.
    _levelWonScreen = screen;
    return screen;
}

void PiggyBankUiController::BuyPiggyBankOnGameplay() {
    // There is no close callback here, so OnProductFailed has nothing to run and the won screen is
    // left as it is.
    ShowBuyScreen(false, {}, [this] { BuyPiggyBankSuccess(); });
    // Has to follow ShowBuyScreen, which sets this to Buy.
    _lastScreenShown = ELastScreenShown::WonLevel;
}

void PiggyBankUiController::BuyPiggyBankSuccess() {
    // Unlike OnBuyPiggyBankSuccess this leaves the badges alone and resets the won screen instead.
    _feature.SetShowBadgeIfNeeded(true);
    if (_levelWonScreen) _levelWonScreen->ResetState();
}

// --- in the shop

ShopPurchaseSuccessPopup* PiggyBankUiController::GetShopPurchaseSuccessPopup(TransactionLocation location,
                                                                             const SharedProduct& product,
                                                                             const Callback& onRemoved) const {
    // Only a transaction from the piggy bank's own location, as BuyCallback sends it, gets the
    // pop-up with the pig.
    if (!_feature.IsPiggyBankAvailable() || location != TransactionLocation::PiggyBank) return nullptr;
    return UiSystem::ShowScreen<PiggyBankShopPurchaseSuccessPopup>([&](PiggyBankShopPurchaseSuccessPopup& popup) {
        popup.Init(location, product, onRemoved);
        popup.InitPiggyBank(_feature);
    });
}

ShopPurchaseLoading* PiggyBankUiController::GetShopPurchaseLoading(TransactionLocation location) const {
    if (!_feature.IsPiggyBankAvailable() || location != TransactionLocation::PiggyBank) return nullptr;
    return UiSystem::ShowScreen<PiggyBankShopPurchaseLoading>();
}
