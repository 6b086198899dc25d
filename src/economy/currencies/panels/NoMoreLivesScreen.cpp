#include "economy/currencies/panels/NoMoreLivesScreen.h"

#include "core/services/ServiceLocator.h"
#include "core/time/TimeUtils.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/LivesSystem.h"
#include "economy/shop/purchases/PurchaseSystem.h"
#include "economy/shop/screen/ShopScreen.h"
#include "engine/streams/Timers.h"
#include "engine/ui/graphics/Label.h"
#include "game/features/ABTestUtils.h"
#include "game/player/PlayerDataSystem.h"
#include "services/ads/AdsSystem.h"
#include "services/ads/NoLivesScreenRV.h"
#include "services/ads/RvButton.h"
#include "services/tracking/GameTrackingSystem.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(NoMoreLivesScreen);

void NoMoreLivesScreen::Start() {
    UiScreen::Start();
    _livesSystem = ServiceLocator::GetService<LivesSystem>();
    _fullLivesProduct = _livesSystem->FullLivesProduct();

    const bool hasVideo = ABTestUtils::IsRvAvailable(RvType::GetLive);
    adsAvailableRoot->SetActive(hasVideo);
    noAdsRoot->SetActive(!hasVideo);
    if (hasVideo) _rvAddLivesButton->Init([this] { BuyWithRewardVideo(); });
    for (const auto& button : _coinsAddLivesButtons) button->Init([this] { BuyWithCoins(); });
    for (const auto& label : _coinsCostLabels)
        if (_fullLivesProduct) label->SetText(fmt::format("{}", _fullLivesProduct->Price()));
    _closeButton->Init([] { UiSystem::CloseScreen<NoMoreLivesScreen>(); });
    _disposable += Timers::NowAndEvery(1, [this] { ShowTime(); });
}

void NoMoreLivesScreen::ShowLives(int lives) {
    for (const auto& label : _livesCounterTexts) label->SetText(fmt::to_string(lives));
}

void NoMoreLivesScreen::ShowTime() {
    if (_isDone) return;
    ShowLives(_livesSystem->UsableLives());
    const auto left = TimeSpan::FromSeconds(double(std::abs(_livesSystem->GetTimeForNextLive())));
    _timer->SetText(TimeUtils::FormatTime(left, "{2:00}:{3:00}"));
}

// Full: they came with time, or from elsewhere.
void NoMoreLivesScreen::OnUpdate() {
    if (_isDone || !_livesSystem || !_livesSystem->HasMaxLives()) return;
    _isDone = true;
    ShowLives(_livesSystem->Lives());
    _timer->SetText("ID_FULL");
    _rvAddLivesButton->SetInteractable(false);
    for (const auto& button : _coinsAddLivesButtons) button->SetInteractable(false);
    UiSystem::CloseScreen<NoMoreLivesScreen>();
}

// The player went to the shop instead.
void NoMoreLivesScreen::OnUnfocused(UiScreen& topScreen) {
    if (_shownFromLivesPanel && dynamic_cast<ShopScreen*>(&topScreen)) UiSystem::CloseScreen<NoMoreLivesScreen>();
}

// --- more lives

// One video may lead to the next, which would give nothing to who is full now.
void NoMoreLivesScreen::BuyWithRewardVideo() {
    if (_livesSystem->HasMaxLives()) return;
    _livesSystem->AddLive();
    const bool isMore = ServiceLocator::GetService<Corvex::AdsSystem>()->CanShowRv(RvType::AdditionalGetLive);
    if (!isMore || _livesSystem->HasMaxLives()) return Finish();
    _isDone = true;
    UiSystem::InstantCloseScreen<NoMoreLivesScreen>();
    UiSystem::ShowScreen<NoLivesScreenRV>([this](NoLivesScreenRV& screen) { screen.Init(_onPurchased); });
}

void NoMoreLivesScreen::BuyWithCoins() {
    const auto& coins = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->CoinsData();
    if (!_fullLivesProduct || coins.CanSpendCoins(int(_fullLivesProduct->Price()))) return Buy();
    const bool isInShop = UiSystem::GetStackedUiScreen<ShopScreen>();
    if (!isInShop && !(_shownFromLivesPanel && ShopScreen::IsInMainScreen())) return Buy();
    ServiceLocator::GetService<GameTrackingSystem>()->TrackNoCoinsShow();
    UiSystem::CloseScreen<NoMoreLivesScreen>();
    if (!isInShop)
        ShopScreen::Open({TransactionLocation::Store, Tracking::TransactionPlacement::iap,
                          Tracking::TransactionSubPlacement::shop_from_meta_lives_popup},
                         false);
}

// Where the coins don't suffice, the shop opens over this screen.
void NoMoreLivesScreen::Buy() {
    using enum Tracking::TransactionSubPlacement;
    const TransactionInfo info{TransactionLocation::NoMoreLives, Tracking::TransactionPlacement::lives_popup,
                               _shownFromLivesPanel ? from_meta : from_level};
    _disposable +=
        ServiceLocator::GetService<Purchases::PurchaseSystem>()
            ->Buy(info, _fullLivesProduct)
            ->Subscribe([this](const SharedProduct&) { Finish(); },
                        [](const Purchases::PurchaseException*) { UiSystem::CloseScreen<NoMoreLivesScreen>(); });
}

void NoMoreLivesScreen::Finish() {
    _isDone = true;
    UiSystem::CloseScreen<NoMoreLivesScreen>([onPurchased = _onPurchased] {
        if (onPurchased) onPurchased();
        if (auto* shop = UiSystem::GetStackedUiScreen<ShopScreen>()) shop->RefreshCoins();
    });
}
