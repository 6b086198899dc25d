#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/tasks/Routine.h"

class City;
class MapReward;
class MapRewardDef;

// The rewards that lie in the city and haven't been reached yet.
class MapRewards {
public:
    explicit MapRewards(City& city) : _city(city) {}

    MapReward* AddReward(const MapRewardDef& rewardDef);  // none: there is no room
    MapReward* AddReward(const MapRewardDef& rewardDef, const Vec3Int& pivotTile);
    void RemoveReward(MapReward& reward);
    Routine UnlockRewardsRoutine(Component& owner);  // hands over all that have been reached, one after the other
    bool IsCollected(const MapReward& reward) const;
    std::vector<MapReward*> GetRewardsOnTile(const Vec3Int& start, const Vec3Int& size) const;

private:
    City& _city;
    std::vector<Ref<MapReward>> _rewards;
    bool _processingReward = false;
};
