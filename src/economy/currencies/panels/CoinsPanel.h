#pragma once
#include "economy/currencies/CoinTransactions.h"
#include "economy/rewards/flights/EarnedFlights.h"

class CoinsData;
class Label;
class UiScreen;
namespace MBTweens {
class MBTweenBase;
}

// The counter of the player's coins at the top of a screen. It shows what the player owns, but for those coins that are
// still on their way to it: they are counted as they land.
class CoinsPanel : public Component {
public:
    ::CoinTransactions& CoinTransactions() const { return *_coinTransactions; }
    RectTransform& CoinsIcon() const { return *_coinsIconTransform; }
    int ShownCoins() const { return _currentCoins.Get(); }

    void ShowPlusButton(bool isShown) { _plusButton->SetActive(isShown); }
    void ShowNotificationBadge(bool isShown) { _notificationsBadge->SetActive(isShown); }

    // Lets the coins fly in that came since the last time. Under another screen they wait for a later call.
    void RefreshPendingTransactions(std::function<void()> onFinished);
    // Lets coins that the player was given fly in from a point of the screen.
    void SpawnEarnedCoins(int count, const Vec2& screenPosition, std::function<void()> onCoinsAnimationFinished);
    void SetActualStateImmediately();  // nothing flies, nothing waits

    FIELDS(_coinsText, _coinsIconTransform, coinArrivedAnimation, _flyTime, _coinsDelay, _coinsSpawnPositionOffset,
           maxFlyingCoins, _flyCoinTemplate, _coinTransactions, acceptedLocations, _autoUpdateOnScreenFocus,
           _plusButton, _notificationsBadge)

protected:
    void Awake() override;
    void LateUpdate() override;
    void OnDisable() override { SetActualStateImmediately(); }
    void OnDestroy() override { _disposable.Clear(); }

private:
    int PendingCoins() const;
    void ShowCoins();
    void ShowForgottenCoins();

    Link<Label> _coinsText;
    Link<RectTransform> _coinsIconTransform;
    Link<MBTweens::MBTweenBase> coinArrivedAnimation;
    float _flyTime = 0.8f, _coinsDelay = 0.05f;
    float _coinsSpawnPositionOffset = 60;
    int maxFlyingCoins = 10;
    Link<FlyingToTargetUIElement> _flyCoinTemplate;
    Link<::CoinTransactions> _coinTransactions;
    std::vector<TransactionLocation> acceptedLocations;  // whose coins fly; all others are simply there
    bool _autoUpdateOnScreenFocus = false;
    Link<SceneObject> _plusButton, _notificationsBadge;

    CoinsData* _coins = nullptr;
    UiScreen* _parentScreen = nullptr;
    EarnedFlights _flyingCoins;
    Reactive<int> _currentCoins{-1};
    float _pendingTime = 0;
    Subscriptions _disposable;
};
