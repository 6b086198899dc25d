#pragma once
#include "core/persistence/PersistentBaseData.h"

// The coins in the player's piggy bank, and when the next one comes.
class PiggyBankData : public PersistentBaseData {
public:
    int Coins() const { return _coins.Get(); }
    void SetCoins(int coins) { Change(_coins, coins); }
    const Reactive<int>& CoinsReactive() const { return _coins; }
    void AddCoins(int coins) { SetCoins(Coins() + coins); }  // the cap is the feature's to keep
    void SpendCoins(int coins) { SetCoins(Coins() - coins); }

    int CoinsLost() const { return _coinsLost.Get(); }  // that found no room since the last purchase
    void SetCoinsLost(int coins) { Change(_coinsLost, coins); }
    const Reactive<int>& CoinsLostReactive() const { return _coinsLost; }
    void AddCoinsLost(int coins) { SetCoinsLost(CoinsLost() + coins); }
    void OpenPiggyBank();

    int CoinsToCome() const { return _coinsToCome; }  // of a won level's stars that haven't landed yet
    void SetCoinsToCome(int coins) { Change(_coinsToCome, coins); }

    bool CanBeShown() const { return _canBeShown; }
    void SetCanBeShown(bool canBeShown) { Change(_canBeShown, canBeShown); }
    void OpenPresentation() { SetCanBeShown(true); }
    bool ShowBadgeIfNeeded() const { return _showBadgeIfNeeded; }
    void SetShowBadgeIfNeeded(bool show) { Change(_showBadgeIfNeeded, show); }

    std::int64_t TimeNextSecs() const { return _timeNextSecs; }  // game time; -1 when there is nothing to wait for
    void SetTimeNextSecs(std::int64_t time) { Change(_timeNextSecs, time); }
    void ResetWaitNextSecs() { SetTimeNextSecs(-1); }

    int GamesPlayed() const { return _gamesPlayed; }  // since the last reminder
    void SetGamesPlayed(int games) { Change(_gamesPlayed, games); }
    void OnGamePlayed() { SetGamesPlayed(_gamesPlayed + 1); }
    void OnReminderShown() { SetGamesPlayed(0); }

    void InternalReset() override;

    FIELDS(_coins, _coinsLost, _canBeShown, _showBadgeIfNeeded, _timeNextSecs, _gamesPlayed, _coinsToCome)

private:
    Reactive<int> _coins, _coinsLost;
    bool _canBeShown = false, _showBadgeIfNeeded = true;
    std::int64_t _timeNextSecs = -1;
    int _gamesPlayed = 0, _coinsToCome = 0;
};
