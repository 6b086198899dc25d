#pragma once
#include "services/game_server/NakamaService.h"
#include "services/game_server/storage/StorableObjectHandler.h"

class CityController;
class CityState;
class GameLoadingSystem;

// Keeps a copy of the city on the game server. One with more buildings there replaces the player's own.
class MetaStateSyncService : public NakamaService {
public:
    void OnNakamaStarted() override;
    void OnNakamaShutDown() override { Dispose(); }
    void Dispose() override;

    FIELDS(_gameLoadingSystem, cityStateHandler)

private:
    void OnCityLoaded(CityController& cityController);
    void OnCityStateUpdated(const CityState& state) const;
    void SyncMeta(const CityState& state) const;
    void FetchMeta() const;
    void MergeMeta(const std::string& remote) const;

    Link<GameLoadingSystem> _gameLoadingSystem;
    Link<StorableObjectHandler> cityStateHandler;

    Ref<CityController> _cityController;  // none in a level
    bool _hasSeenCity = false;
    Subscriptions _disposable;
    Subscription _cityStateObserveDisposable;
};
