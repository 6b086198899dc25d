#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/tasks/Routine.h"

class City;
class MapReward;
class MapRewardDef;

// The rewards that lie in the city and haven't been reached yet. Whoever put one there gives it to the player.
class MapRewards : public Object {
public:
    explicit MapRewards(City& city) : _city(city) {}

    MapReward* AddReward(const MapRewardDef& rewardDef);  // none: there is no room
    MapReward* AddReward(const MapRewardDef& rewardDef, const Vec3Int& pivotTile);
    bool IsCollected(const MapReward& reward) const;  // the city has grown to it
    Routine UnlockRewardsRoutine(Component& owner);   // hands over all that are, one after the other
    void FinishProcessingReward() { _processingReward = false; }
    std::vector<MapReward*> GetRewardsOnTile(const Vec3Int& start, const Vec3Int& size) const;

private:
    City& _city;
    std::vector<Ref<MapReward>> _rewards;
    bool _processingReward = false;  // its giver hasn't finished yet
};
