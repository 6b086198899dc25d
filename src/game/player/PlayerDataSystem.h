#pragma once
#include "core/persistence/PersistentDataHandler.h"
#include "core/services/AssetSystem.h"
#include "game/player/PlayerData.h"

class GameSettings;

// Has the player's record ready before any other system asks for it, and gives a new player the coins to begin with.
class PlayerDataSystem : public AssetSystem {
public:
    ::PlayerData* PlayerData() const;  // none before Init

    void Init(OnSystemInit onSystemInit) override;
    void SkipSeedingCoins() { _seedingCoins.End(); }  // the player has had them, on another device
    void OnAllSystemsReady() override;
    void OnGameDestroy() override;

    void DEBUG_RemoveTutorial(std::string_view id);  // and saves at once

    FIELDS(_settings, _preLevelBoosterSettings, _persistenceSystem, _coinTransactions)

private:
    std::shared_ptr<::PlayerData> CreateData() const;
    void GiveSeedingCoins();

    Link<GameSettings> _settings;
    Link<PreLevelBoosterSettings> _preLevelBoosterSettings;
    Link<PersistenceDataSystem> _persistenceSystem;
    Link<CoinTransactions> _coinTransactions;

    std::optional<PersistentDataHandler> _persistentDataHandler;
    Subscription _seedingCoins;
};
