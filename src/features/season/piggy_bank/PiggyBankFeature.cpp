#include "features/season/piggy_bank/PiggyBankFeature.h"

#include "core/messages/GameplayMessages.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Events.h"
#include "core/remote_config/records/Products.h"
#include "core/services/ServiceLocator.h"
#include "core/time/GameTime.h"
#include "economy/currencies/CoinsData.h"
#include "economy/shop/promotions/PromotionsSystem.h"
#include "economy/shop/purchases/PurchaseSystem.h"
#include "engine/streams/Broker.h"
#include "features/season/piggy_bank/PiggyBankData.h"
#include "features/season/piggy_bank/PiggyBankDebug.h"
#include "features/season/piggy_bank/PiggyBankLevelWonScreen.h"
#include "features/season/piggy_bank/PiggyBankUiController.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/LevelInfo.h"
#include "presentation/audio/HapticManager.h"
#include "services/tracking/GameTrackingSystem.h"
#include "ui/main_screen/play_panel/Tooltip.h"
#include "ui/screens/ScreenFactorySystem.h"

using Tamber::Data::Remote::Config::Model::RCM_PiggyBank;

REGISTER_ASSET(PiggyBankFeature);

PiggyBankFeature::PiggyBankFeature() = default;
PiggyBankFeature::~PiggyBankFeature() = default;

std::unique_ptr<DebugPanels::FeatureDebug> PiggyBankFeature::CreateDebug() {
    return std::make_unique<DebugPanels::PiggyBankFeatureDebug>(*this);
}

// --- on and off

void PiggyBankFeature::Enable() {
    _piggyBankSettings = _remoteSettingsSystem->GetConfigModel<RCM_PiggyBank>();
    if (!_piggyBankSettings) throw std::runtime_error("the piggy bank isn't configured");
    _rvCoinsToAdd = _piggyBankSettings->RvCoinsToAdd();
    _rvWaitNextSecs = _piggyBankSettings->RvWaitNextSecs();
    _rvGamesPlayedReminderInterval = _piggyBankSettings->RvReminderInterval();
    _gameTrackingSystem = ServiceLocator::GetService<GameTrackingSystem>();
    _hapticManager = ServiceLocator::GetService<HapticManager>();

    const SharedProduct product = FindProduct();
    _available.Set(Data().CanBeShown());
    _uiController = std::make_unique<PiggyBankUiController>(
        *this, *_tooltipData, *_mainScreenCommandQueue, *_piggyBankEventsTemplate.Load(), *_mainScreenTemplate.Load(),
        *_screenFactorySystem, product);
    UpdateState();
    TakeCoinsToCome();

    Disposables += Broker::On<GlobalGameMessages::GameplayMessages::LevelStartedMessage>().Subscribe([this] {
        if (IsPiggyBankAvailable()) OnLevelStarted();
    });
    Disposables += ServiceLocator::GetService<Purchases::PurchaseSystem>()->ProductPurchased().Subscribe(
        [this, product](const SharedProduct& purchased) {
            if (!product || purchased->PackageId() != product->PackageId()) return;
            Empty();
            UpdateState();
        });
}

void PiggyBankFeature::Disable() { _uiController->DeInit(); }

SharedProduct PiggyBankFeature::FindProduct() const {
    const auto* row = _piggyBankSettings->Product();
    const auto products = _promotionsSystem->GetAllInAppProducts();
    const auto found = std::ranges::find_if(
        products, [row](const SharedProduct& product) { return row && product->ProductId() == row->ProductId(); });
    return found == products.end() ? nullptr : *found;
}

// --- what is in it

PiggyBankData& PiggyBankFeature::Data() const { return _playerDataSystem->PlayerData()->PiggyBankData(); }
int PiggyBankFeature::Coins() const { return Data().Coins(); }
int PiggyBankFeature::CoinsCap() const { return _piggyBankSettings ? _piggyBankSettings->CoinsPiggyCap() : 0; }
int PiggyBankFeature::CoinsPiggyFloor() const { return _piggyBankSettings->CoinsPiggyFloor(); }

// The cap may have been lowered since: then what is above it is lost as well.
void PiggyBankFeature::AddCoins(int coins) {
    const int all = Coins() + coins;
    if (all >= CoinsCap()) AddCoinsLost(all - CoinsCap());
    Data().SetCoins(std::min(all, CoinsCap()));
    UpdateState();
}

// The game ended before its last won level had dropped them all.
void PiggyBankFeature::TakeCoinsToCome() {
    const int coins = Data().CoinsToCome();
    if (coins == 0) return;
    Data().SetCoinsToCome(0);
    AddCoins(coins);
}

void PiggyBankFeature::AddCoinsLost(int coins) {
    Data().AddCoinsLost(coins);
    UpdateState();
}

int PiggyBankFeature::CoinsEarnedInLevel(int star, LevelLabelingType labeling) const {
    const auto of = [star](const std::vector<int>& coins) {
        return star >= 0 && star < int(coins.size()) ? coins[std::size_t(star)] : 0;
    };
    switch (labeling) {
        using enum LevelLabelingType;
        case Normal: return of(_piggyBankSettings->CoinsGivenByNormalLevel());
        case Hard: return of(_piggyBankSettings->CoinsGivenByHardLevel());
        case SuperHard: return of(_piggyBankSettings->CoinsGivenBySuperHardLevel());
        case None: break;
    }
    return 0;
}

// --- how it is

void PiggyBankFeature::SetState(PiggyBankState state) {
    _state = state;
    _hasEnoughCoinsToBreak.Set(state == PiggyBankState::Loaded || state == PiggyBankState::Full);
}

void PiggyBankFeature::UpdateState() {
    using enum PiggyBankState;
    if (!IsPiggyBankAvailable()) {
        SetState(NotAvailable);
    } else if (!IsWaitOver()) {
        SetState(WaitingNext);
    } else if (!Data().CanBeShown()) {
        SetState(NotShown);
    } else if (IsWaitingNext()) {
        return PresentNext();
    } else if (Coins() < CoinsPiggyFloor()) {
        SetState(AlmostEmpty);
    } else if (Coins() < CoinsCap()) {
        SetState(Loaded);
    } else {
        if (!_hasEnoughCoinsToBreak.Get()) SetShowBadgeIfNeeded(true);
        SetState(Full);
    }
    _uiController->UpdateMainScreenButton();
}

// A clock that was ahead when the last one was broken lets nobody wait for longer than he would from now on.
bool PiggyBankFeature::IsWaitOver() {
    const std::int64_t now = GameTime::CurrentGameTimeTimestamp();
    if (Data().TimeNextSecs() > now + _rvWaitNextSecs) Data().SetTimeNextSecs(now + _rvWaitNextSecs);
    return now >= Data().TimeNextSecs();
}

// It is there once the player has seen it.
void PiggyBankFeature::PresentNext() {
    _uiController->AddPresentationToQueue([this] {
        SetState(PiggyBankState::AlmostEmpty);
        if (RVEnabled()) _uiController->CreateMainScreenButton();
    });
}

bool PiggyBankFeature::CanBeShown() const { return IsPiggyBankAvailable() && Data().CanBeShown(); }

void PiggyBankFeature::EnableFeature() {
    _available.Set(true);
    Data().SetCanBeShown(true);
}

bool PiggyBankFeature::ShowBadgeIfNeeded() const { return Data().ShowBadgeIfNeeded(); }
void PiggyBankFeature::SetShowBadgeIfNeeded(bool show) { Data().SetShowBadgeIfNeeded(show); }

// --- with videos

bool PiggyBankFeature::RVEnabled() const { return _piggyBankSettings->RvEnabled(); }

void PiggyBankFeature::AddCoinsFromRV() {
    AddCoins(_rvCoinsToAdd);
    _gameTrackingSystem->TrackPiggyBankRVWatched(int(_uiController->LastScreenShown()));
    _hapticManager->AddBoosterApplied();
}

bool PiggyBankFeature::NeedToShowReminder() const {
    return RVEnabled() && Data().GamesPlayed() >= _rvGamesPlayedReminderInterval;
}
void PiggyBankFeature::OnLevelStarted() { Data().OnGamePlayed(); }
void PiggyBankFeature::OnReminderShown() { Data().OnReminderShown(); }

// --- what is shown of it

void PiggyBankFeature::ShowPresentationScreen(Callback onClose) {
    _uiController->ShowPresentationScreen(std::move(onClose));
    Data().SetCanBeShown(true);
}

void PiggyBankFeature::InitWinScreen(PiggyBankLevelWonScreen& screen) {
    screen.InitPiggyBank(*this, [this] { _uiController->BuyPiggyBankOnGameplay(); });
}

// In the frame in which its coins are paid, so that nobody gets them twice, whatever happens to the game.
void PiggyBankFeature::Empty() {
    PiggyBankData& data = Data();
    _balancePaid = data.Coins() + data.CoinsLost();
    data.SetTimeNextSecs(GameTime::CurrentGameTimeTimestamp() + _rvWaitNextSecs);
    data.OpenPiggyBank();
}

void PiggyBankFeature::OnPurchasePurchased(const SharedProduct&) {
    if (!_balancePaid) Empty();
    _gameTrackingSystem->TrackPiggyBankPurchased(int(_uiController->LastScreenShown()),
                                                 _playerDataSystem->PlayerData()->CoinsData().Coins(),
                                                 *std::exchange(_balancePaid, std::nullopt));
    _uiController->TriggerBuyPiggyBankCallback();
    UpdateState();
    _uiController->UpdateEventsButton();
}
