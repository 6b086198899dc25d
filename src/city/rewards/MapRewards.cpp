/*
 * Places rewards in the city and hands them over once the city has reached them. AddReward fills
 * the list, and UnlockRewardsRoutine takes out those that IsCollected accepts, one after another.
 */
#include "city/rewards/MapRewards.h"

#include "city/grid/City.h"
#include "city/rewards/MapRewardDef.h"

MapReward* MapRewards::AddReward(const MapRewardDef& rewardDef) {
    return AddReward(rewardDef, rewardDef.GetPosition(_city));
}

MapReward* MapRewards::AddReward(const MapRewardDef& rewardDef, const Vec3Int& pivotTile) {
    if (!_city.IsBuildSpace(pivotTile, rewardDef.Template().Size())) return nullptr;
    MapReward& reward = _city.PlaceMapReward(rewardDef.Template(), pivotTile);
    _rewards.push_back(reward);
    return &reward;
}

bool MapRewards::IsCollected(const MapReward& reward) const {
    if (reward.UnlockWhenBuildingIsOnSamePlace()) return !_city.IsBuildSpace(reward.PivotTile, reward.Size());
    return _city.IsSpaceUnlock(_city.GetGrid(reward.Owner().Position()), reward.Size());
}

Routine MapRewards::UnlockRewardsRoutine(Component& owner) {
    // A copy, because the list itself loses entries below and may change during the waits.
    const std::vector<Ref<MapReward>> rewards = _rewards;
    for (const Ref<MapReward>& reward : rewards) {
        if (!reward || !IsCollected(*reward)) continue;
        // Taken out before the handover, so that another run of the routine doesn't hand it over
        // again.
        std::erase(_rewards, reward);
        // Set before OnReach, which may finish at once when the reward has no handler.
        _processingReward = true;
        reward->OnReach([self = Ref(this)] {
            if (self) self->FinishProcessingReward();
        });
        co_await Until([this] { return !_processingReward; });
    }
}

std::vector<MapReward*> MapRewards::GetRewardsOnTile(const Vec3Int& start, const Vec3Int& size) const {
    std::vector<MapReward*> found;
    for (int x = start.x; x < start.x + size.x; ++x)
        for (int z = start.z; z < start.z + size.z; ++z)
            for (const Ref<MapReward>& reward : _rewards)
                if (reward && reward->PivotTile == Vec3Int(x, 0, z)) found.push_back(reward.Get());
    return found;
}
