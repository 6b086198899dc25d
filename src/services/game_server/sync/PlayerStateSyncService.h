#pragma once
#include "engine/streams/Subject.h"
#include "services/game_server/NakamaService.h"
#include "services/game_server/storage/StorableObjectHandler.h"

class FrictionLessMetaFeature;
class PlayerData;
class PlayerDataSystem;
class SeasonPassSystem;

// Keeps a copy of the player's progress on the game server. At the first login of a run, and when two accounts became
// one, each record takes over what is better there.
class PlayerStateSyncService : public NakamaService {
public:
    // For features with a record of their own: read it, and say how it is merged.
    Subject<> onFecthState, onStartStateUpdates;

    void OnNakamaStarted() override;
    void OnNakamaShutDown() override { Dispose(); }
    void Dispose() override;

    FIELDS(playerDataSystem, seasonPassSystem, _frictionLessMetaFeature, coinsHandler, progressionHandler,
           seasonPassHandler, piggyBankHandler, boostersHandler, preLevelBoostersHandler, tutorialsHandler,
           buildingStashHandler)

private:
    using Handler = Link<StorableObjectHandler>;

    void StartStateUpdates();
    void SetMergeActions();
    void SubscribeWrites();
    void FetchState();

    // --- to the server
    void WriteCoins(int count) const;
    void WriteLevel(int level) const;
    void WriteBoosters() const;
    void WritePreLevelBoosters() const;
    void WriteTutorials() const;
    void WriteBuildingStash() const;
    void WriteSeasonPass() const;
    void WritePiggyBank(int coins) const;

    // --- and from there
    void MergeCoins(const std::string& remote) const;
    void MergeLevel(const std::string& remote) const;
    void MergeBoosters(const std::string& remote) const;
    void MergePreLevelBoosters(const std::string& remote) const;
    void MergeTutorials(const std::string& remote) const;
    void MergeBuildingStash(const std::string& remote) const;
    void MergeSeasonPass(const std::string& remote) const;
    void MergePiggyBank(const std::string& remote) const;

    PlayerData& Player() const;
    bool HasBuildingStash() const;

    Link<PlayerDataSystem> playerDataSystem;
    Link<SeasonPassSystem> seasonPassSystem;
    Link<FrictionLessMetaFeature> _frictionLessMetaFeature;
    Handler coinsHandler, progressionHandler, seasonPassHandler, piggyBankHandler, boostersHandler,
        preLevelBoostersHandler, tutorialsHandler, buildingStashHandler;

    std::string _fetchedAccount;
    Subscriptions _disposable;
    Subscription _stateUpdateDisposable, _seasonPassWriting;
};
