#pragma once
#include "core/services/AssetSystem.h"
#include "engine/streams/Subscription.h"

class GameSettings;
class LivesDefinition;
class LivesProgressionData;
class PlayerDataSystem;

// The rules of the player's lives: a level costs one, which a win gives back. They don't come back with time yet.
class LivesSystem : public AssetSystem {
public:
    int MaxLives() const;
    int Lives() const;  // with the one at stake
    int UsableLives() const;
    bool HasLives() const;
    bool HasMaxLives() const { return UsableLives() >= MaxLives(); }
    bool HasInfiniteLives() const;
    bool IsLiveAtStake() const;  // in the running level

    void SpendLive();         // an attempt begins
    void RestoreLive();       // it was won, or nothing was tried
    void ResetPlayingLive();  // it was lost
    void AddLive();

    void OnAllSystemsReady() override;
    void OnGameDestroy() override { _disposable.End(); }

    FIELDS(_gameSettings, _playerDataSystem)

private:
    const LivesDefinition& Definition() const;
    LivesProgressionData& Data() const;

    Link<GameSettings> _gameSettings;
    Link<PlayerDataSystem> _playerDataSystem;
    Subscription _disposable;
};
