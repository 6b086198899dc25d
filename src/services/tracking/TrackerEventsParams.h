#pragma once
#include "services/sdk/analytics/AnalyticsParameters.h"

class GameScoreSystem;
class LevelSnapshot;
class PlayerData;
class ProductPackageDefinition;
class TrackingStatusData;
enum class ELevelEndReason;
enum class TransactionLocation;

// Puts the parameters of events together. Every answer is the caller's own, its keys in a fixed order.
class TrackerEventsParams {
public:
    TrackerEventsParams(const PlayerData& playerData, const TrackingStatusData& statusData)
        : _playerData(playerData), _statusData(statusData) {}

    EventProperties GetStatusParams() const;
    EventProperties GetLevelParams(int level, const LevelSnapshot& snapshot) const;
    EventProperties GetPurchaseParams(const ProductPackageDefinition& package, TransactionLocation location) const;

    GameStartedParameters GetGameStartedParams(int level, const LevelSnapshot& snapshot,
                                               const EventProperties& parameters) const;
    GameFinishedParameters GetGameFinishParams(int level, ELevelEndReason reason, const LevelSnapshot& snapshot,
                                               const GameScoreSystem& score, const EventProperties& parameters) const;

private:
    void AddLevelEndParams(EventProperties& parameters, int level, const LevelSnapshot& snapshot) const;

    const PlayerData& _playerData;
    const TrackingStatusData& _statusData;
};
