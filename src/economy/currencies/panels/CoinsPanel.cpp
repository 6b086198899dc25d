#include "economy/currencies/panels/CoinsPanel.h"

#include "core/services/ServiceLocator.h"
#include "economy/currencies/CoinsData.h"
#include "economy/rewards/StringExtensions.h"
#include "engine/input/Input.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Label.h"
#include "game/player/PlayerDataSystem.h"
#include "presentation/tweens/MBTweenBase.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(CoinsPanel);

void CoinsPanel::Awake() {
    PlayerData& player = *ServiceLocator::GetService<PlayerDataSystem>()->PlayerData();
    _coins = &player.CoinsData();
    _parentScreen = Owner().GetComponentInParents<UiScreen>();
    _disposable +=
        _currentCoins.OnChange([this](int coins) { _coinsText->SetText(StringExtensions::WithGroups(coins)); });
    _disposable += player.StateUpdatedFromServer().Subscribe([this] { SetActualStateImmediately(); });
    if (_autoUpdateOnScreenFocus)
        _disposable += UiSystem::OnScreenActivated().Subscribe([this](const UiScreen* screen) {
            if (screen == _parentScreen) SetActualStateImmediately();
        });
    ShowCoins();
}

int CoinsPanel::PendingCoins() const {
    int coins = 0;
    for (const auto& pending : _coinTransactions->PendingTransactions())
        if (std::ranges::find(acceptedLocations, pending.type) != acceptedLocations.end())
            coins += std::max(pending.coinsAmount, 0);
    return coins;
}

void CoinsPanel::ShowCoins() {
    _currentCoins.Set(std::max(0, _coins->Coins() - PendingCoins() - _flyingCoins.AmountInFlight()));
}

void CoinsPanel::LateUpdate() {
    ShowForgottenCoins();
    ShowCoins();
}

// Whoever gives coins mostly asks for their flight as well. When nobody does, they come by themselves.
void CoinsPanel::ShowForgottenCoins() {
    constexpr float kPatience = 1;
    const bool isWaiting = PendingCoins() > 0 && UiSystem::GetTopScreen() == _parentScreen;
    _pendingTime = isWaiting ? _pendingTime + Clock::Delta() : 0;
    if (_pendingTime > kPatience) RefreshPendingTransactions({});
}

void CoinsPanel::SetActualStateImmediately() {
    _coinTransactions->ClearTransactions();
    _flyingCoins.End();
    ShowCoins();
}

void CoinsPanel::RefreshPendingTransactions(std::function<void()> onFinished) {
    if (UiSystem::GetTopScreen() != _parentScreen) {
        if (onFinished) onFinished();
        return;
    }
    // Some of them may be spent already.
    const int coins = std::min(PendingCoins(), _coins->Coins() - _flyingCoins.AmountInFlight());
    _coinTransactions->ClearTransactions();
    SpawnEarnedCoins(coins, Input::ScreenSize() / 2.f, std::move(onFinished));
}

void CoinsPanel::SpawnEarnedCoins(int count, const Vec2& screenPosition,
                                  std::function<void()> onCoinsAnimationFinished) {
    _coinTransactions->TakeOut(count);
    _flyingCoins.Send(
        count,
        {.icon = *_flyCoinTemplate,
         .target = *_coinsIconTransform,
         .from = screenPosition,
         .spread = _coinsSpawnPositionOffset,
         .mostIcons = maxFlyingCoins,
         .flyTime = _flyTime,
         .delayBetween = _coinsDelay},
        [this] {
            if (coinArrivedAnimation) coinArrivedAnimation->SetEndState(0, coinArrivedAnimation->duration);
        },
        std::move(onCoinsAnimationFinished));
}
