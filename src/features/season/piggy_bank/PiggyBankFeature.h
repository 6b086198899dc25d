#pragma once
#include "economy/shop/ProductPackageDefinition.h"
#include "engine/assets/LoadHandle.h"
#include "engine/assets/Template.h"
#include "game/features/Feature.h"

class GameTrackingSystem;
class HapticManager;
class MainScreenCommandQueue;
class PiggyBankData;
class PiggyBankLevelWonScreen;
class PiggyBankUiController;
class PromotionsSystem;
class RemoteSettingsSystem;
class ScreenFactorySystem;
class TooltipData;
enum class LevelLabelingType : int;
namespace Tamber::Data::Remote::Config::Model {
class RCM_PiggyBank;
}

// A pig into which each star of a won level drops some coins. Once there are enough in it the player can buy them all,
// which breaks it; the next one comes after a while.
class PiggyBankFeature : public Feature {
public:
    enum class PiggyBankState { NotAvailable, NotShown, AlmostEmpty, Loaded, Full, WaitingNext };
    using Callback = std::function<void()>;

    PiggyBankFeature();
    ~PiggyBankFeature() override;

    void Enable() override;
    void Disable() override;
    std::unique_ptr<DebugPanels::FeatureDebug> CreateDebug() override;

    // --- what is in it
    PiggyBankData& Data() const;
    int Coins() const;
    int CoinsCap() const;         // 0 until the settings are read
    int CoinsPiggyFloor() const;  // from here on it can be broken
    void AddCoins(int coins);     // what finds no room is lost
    void AddCoinsLost(int coins);
    int CoinsEarnedInLevel(int star, LevelLabelingType labeling) const;  // by that star, the first being 0

    // --- how it is
    PiggyBankState State() const { return _state; }
    void UpdateState();
    bool IsPiggyBankAvailable() const { return IsEnabled() && IsRightLevel(); }
    bool CanBeShown() const;  // the player knows it
    bool IsFullState() const { return _state == PiggyBankState::Full; }
    bool IsWaitingNext() const { return _state == PiggyBankState::WaitingNext; }
    const Reactive<bool>& HasEnoughCoinsToBreak() const { return _hasEnoughCoinsToBreak; }
    bool Available() const { return _available.Get(); }
    void EnableFeature();
    bool ShowBadgeIfNeeded() const;
    void SetShowBadgeIfNeeded(bool show);

    // --- with videos: they bring more coins, and the player is reminded of it every few levels
    bool RVEnabled() const;
    void AddCoinsFromRV();
    int RVCoinsToAdd() const { return _rvCoinsToAdd; }
    void SetRVCoinsToAdd(int coins) { _rvCoinsToAdd = coins; }
    std::int64_t RVWaitNextSecs() const { return _rvWaitNextSecs; }  // also without videos
    void SetRVWaitNextSecs(std::int64_t seconds) { _rvWaitNextSecs = seconds; }
    int RVGamesPlayedReminderInterval() const { return _rvGamesPlayedReminderInterval; }
    void SetRVGamesPlayedReminderInterval(int levels) { _rvGamesPlayedReminderInterval = levels; }
    bool NeedToShowReminder() const;
    void OnLevelStarted();
    void OnReminderShown();

    // --- what is shown of it
    void ShowPresentationScreen(Callback onClose);
    void InitWinScreen(PiggyBankLevelWonScreen& screen);
    void OnPurchasePurchased(const SharedProduct& product);  // and all of it was seen

    FIELDS_OF(Feature, _mainScreenCommandQueue, _remoteSettingsSystem, _promotionsSystem, _screenFactorySystem,
              _tooltipData, _piggyBankEventsTemplate, _mainScreenTemplate)

private:
    SharedProduct FindProduct() const;
    void TakeCoinsToCome();
    void SetState(PiggyBankState state);
    bool IsWaitOver();
    void PresentNext();
    void Empty();

    Link<MainScreenCommandQueue> _mainScreenCommandQueue;
    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<PromotionsSystem> _promotionsSystem;
    Link<ScreenFactorySystem> _screenFactorySystem;
    Link<TooltipData> _tooltipData;
    AssetReference<Template> _piggyBankEventsTemplate, _mainScreenTemplate;

    const Tamber::Data::Remote::Config::Model::RCM_PiggyBank* _piggyBankSettings = nullptr;
    GameTrackingSystem* _gameTrackingSystem = nullptr;
    HapticManager* _hapticManager = nullptr;
    std::unique_ptr<PiggyBankUiController> _uiController;

    PiggyBankState _state = PiggyBankState::NotAvailable;
    Reactive<bool> _hasEnoughCoinsToBreak;
    int _rvCoinsToAdd = 0, _rvGamesPlayedReminderInterval = 0;
    std::int64_t _rvWaitNextSecs = 0;
    std::optional<int> _balancePaid;  // what was in the pig that the player is just breaking, and what it had lost
};
