/*
 * Sends the events for the rescue and for rewards created and claimed, through a
 * GameTrackingSystem that it looks up when constructed.
 */
#pragma once
#include "economy/chests/ChestType.h"
#include "economy/rewards/RewardDefinition.h"

class GameTrackingSystem;

// Reports what the player finds in the city.
class RescueStickmenTracking {
public:
    RescueStickmenTracking();

    void TrackRescued();
    void TrackCreated(ChestType chestType, const RewardDefinition& reward, const Vec3Int& position);
    void TrackClaimed(ChestType chestType, const RewardDefinition& reward, const Vec3Int& position);
    void TrackPredefinedFinished();

private:
    void TrackReward(std::string_view eventName, ChestType chestType, const RewardDefinition& reward,
                     const Vec3Int& position);
    void TrackStatus(std::string_view eventName);

    // Borrowed from the ServiceLocator, not owned.
    GameTrackingSystem* _gameTrackingSystem;
};
