#pragma once
#include "economy/shop/ProductPackageDefinition.h"
#include "engine/base/Ref.h"
#include "features/season/piggy_bank/PiggyBankPopupControllers.h"
#include "level/goals/GoalDefinition.h"

class LevelWonScreen;
class MainScreen;
class MainScreenCommandQueue;
class PiggyBankEventsButton;
class PiggyBankLevelWonScreen;
class PiggyBankMainScreenButton;
class ScreenFactorySystem;
class ShopPurchaseLoading;
class ShopPurchaseSuccessPopup;
class Template;
class TooltipData;
class UiScreen;
enum class TransactionLocation;

// Shows the piggy bank where the player is: among the events, or on the main screen when there are videos for it; over
// the main screen when there is a new one; on the screen of a won level. And it lets the shop sell what is in it.
class PiggyBankUiController : public Object {
public:
    using Callback = std::function<void()>;
    enum class ELastScreenShown { None, Buy, Reminder, WonLevel };  // from where the player came to buy it

    PiggyBankUiController(PiggyBankFeature& feature, TooltipData& tooltipData, MainScreenCommandQueue& queue,
                          const Template& eventsButton, const Template& mainScreenButton, ScreenFactorySystem& factory,
                          SharedProduct product);
    void DeInit();

    ELastScreenShown LastScreenShown() const { return _lastScreenShown; }

    // --- a new one
    bool NeedsToShowPresentationScreen() const;
    void AddPresentationToQueue(Callback onClose);  // unless one waits there
    void ShowPresentationScreen(Callback onClose);

    // --- its buttons
    void CreateMainScreenButton();
    bool UpdateMainScreenButton();  // whether there is one
    void UpdateEventsButton();
    void ShowBadge(bool active);

    // --- breaking it
    void OnPiggyBankButton();
    void OnPiggyBankButtonFromTooltip();
    void ShowBuyScreen(bool isReminder, Callback onClose, Callback onBought);
    void ShowReminderScreen(Callback onClose);
    void BuyPiggyBankOnGameplay();
    void TriggerBuyPiggyBankCallback();  // it is broken

private:
    void OnScreenActivated(UiScreen& screen);
    void OnEventsScreen(class EventsScreen& events);
    void OnMainScreen(MainScreen& mainScreen);
    void QueueReminder();

    void BuyCallback();
    void OnProductFailed();
    void OnPiggyScreenClosed();
    void OnBuyPiggyBankSuccess();
    void BuyPiggyBankSuccess();

    // --- screens that it shows in its own way
    LevelWonScreen* ShowWinScreen(const std::vector<GoalDefinition>& goals, int levelNumber, int starsCount,
                                  const std::function<void(bool)>& closeCallback);
    ShopPurchaseSuccessPopup* GetShopPurchaseSuccessPopup(TransactionLocation location, const SharedProduct& product,
                                                          const Callback& onRemoved) const;
    ShopPurchaseLoading* GetShopPurchaseLoading(TransactionLocation location) const;

    PiggyBankFeature& _feature;
    TooltipData& _tooltipData;
    MainScreenCommandQueue& _mainScreenCommandQueue;
    const Template &_piggyBankEventsTemplate, &_mainScreenTemplate;
    ScreenFactorySystem& _screenFactorySystem;
    SharedProduct _piggyProduct;  // none when the shop doesn't know it

    PiggyBankBuyController _piggyBankBuyController;
    PiggyBankPresentationController _piggyBankPresentationController;
    Ref<PiggyBankEventsButton> _piggyBankEventsButton;
    Ref<PiggyBankMainScreenButton> _mainScreenButton;
    Ref<PiggyBankLevelWonScreen> _levelWonScreen;

    Callback _closeBuyScreen, _buyPiggyBankCallback;  // of the purchase that goes on
    ELastScreenShown _lastScreenShown = ELastScreenShown::None;
    Subscription _disposable;
};
