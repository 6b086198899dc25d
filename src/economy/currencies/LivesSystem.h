#pragma once
#include "core/services/AssetSystem.h"

class GameSettings;
class LivesDefinition;
class LivesProgressionData;
class LocalNotificationsSystem;
class PlayerDataSystem;
class ProductPackageDefinition;
class RemoteSettingsSystem;
class SeasonPassSystem;

// The rules of the player's lives: a level costs one, which a win gives back. Lost ones come back with time, one after
// the other, also while the game is closed.
class LivesSystem : public AssetSystem {
public:
    int MaxLives() const;  // more with the season pass
    int Lives() const;     // with the one at stake
    int UsableLives() const;
    bool HasLives() const;  // to begin a level with
    bool HasMaxLives() const { return UsableLives() >= MaxLives(); }
    std::int64_t GetTimeForNextLive() const;  // in seconds; not above 0 when it is due
    std::int64_t SecondsUntilFull() const;

    bool HasInfiniteLives() const;
    const Reactive<bool>& IsInfiniteLives() const;
    int GetInfiniteLivesDurationSeconds() const;

    // --- a level's life
    void SpendLive();         // an attempt begins
    void RestoreLive();       // it was won, or nothing was tried
    void ResetPlayingLive();  // it was lost
    bool IsLiveAtStake() const;

    // --- what the player is given
    void AddLive();
    void RefillLives();
    void SetInfiniteLives(int durationSeconds);                          // adds to what is left
    std::shared_ptr<ProductPackageDefinition> FullLivesProduct() const;  // that refills them; none if it isn't sold

    void OnAllSystemsReady() override;
    void UpdateSystem() override;
    void OnGameDestroy() override { _disposables.Clear(); }

    FIELDS(_gameSettings, _playerDataSystem, _remoteSettingsSystem, _seasonPassSystem, _fullLivesProductId)

private:
    const LivesDefinition& Definition() const;
    LivesProgressionData& Data() const;

    void GiveLivesByTime();
    void FillUp();
    void RemindOfFullLives(LocalNotificationsSystem& notifications) const;
    void SeasonPassChanged(bool isPurchased);

    Link<GameSettings> _gameSettings;
    Link<PlayerDataSystem> _playerDataSystem;
    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<SeasonPassSystem> _seasonPassSystem;
    std::string _fullLivesProductId;
    bool _seasonPassPurchased = false;
    Subscriptions _disposables;
};
