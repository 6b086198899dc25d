#pragma once
#include <functional>
#include <vector>

#include "economy/chests/ChestType.h"
#include "economy/rewards/RewardDefinition.h"
#include "engine/base/Ref.h"

class CityController;
class IconChestsData;
class IconRewardsData;
class MapReward;
class RescueStickMenData;
class RescueStickmenTracking;
class Sprite;
struct PointOfInterestData;
namespace Tamber::Data::Remote::Config::Model {
class RCM_PointOfInterest;
class RCM_PointOfInterestRewards;
}  // namespace Tamber::Data::Remote::Config::Model

// Lays finds around the city for the player to build towards: coins, boosters, chests. The first ones come in their
// order, then random ones.
class PointOfInterestController : public Object {
public:
    using RCM_PointOfInterest = Tamber::Data::Remote::Config::Model::RCM_PointOfInterest;
    using RCM_PointOfInterestRewards = Tamber::Data::Remote::Config::Model::RCM_PointOfInterestRewards;

    // One that lies in the city now.
    struct MapRewardNIndex {
        int MapRewardIndex = 0;
        Ref<::MapReward> MapReward;
        std::vector<RewardDefinition> Rewards;
        ::ChestType ChestType = ::ChestType::None;
    };
    // Gives it to the player, and says when he has seen it.
    using RewardCollected = std::function<void(const MapRewardNIndex& entry, std::function<void()> finishCallback)>;

    PointOfInterestController(const IconRewardsData& iconsData, const IconChestsData& iconChestsData,
                              const RCM_PointOfInterest& settings, RescueStickMenData& data,
                              RewardCollected onRewardCollected, RescueStickmenTracking& tracking);

    void CreateLoadedPOI(CityController& cityController);  // those of earlier visits, and new ones where one is due
    void CreateNextPOI(CityController& controller);
    void OnRewardCollected(MapReward& mapReward, std::function<void()> finishCallback);

private:
    const RCM_PointOfInterestRewards* GetNextPoi(bool& random) const;  // none: the configuration has none
    const MapReward* GetMapReward(const std::vector<RewardDefinition>& rewards, ChestType chestType) const;
    Sprite* GetMapSprite(const std::vector<RewardDefinition>& rewards, ChestType chestType, bool& isInfinite) const;
    int GetRuleDistance(bool random, const RCM_PointOfInterestRewards& poiData) const;
    bool PlaceSaved(CityController& cityController, const PointOfInterestData& point);
    void Show(CityController& cityController, MapRewardNIndex entry);

    const IconRewardsData& _iconsData;
    const IconChestsData& _iconChestsData;
    const RCM_PointOfInterest& _settings;
    RescueStickMenData& _data;
    RewardCollected _onRewardCollected;
    RescueStickmenTracking& _tracking;
    std::vector<MapRewardNIndex> _currentMapRewards;
    Ref<CityController> _cityController;
};
