#include "city/rewards/rescue/PointOfInterestController.h"

#include "city/CityController.h"
#include "city/grid/City.h"
#include "city/rewards/MapRewardCurrency.h"
#include "city/rewards/MapRewardDef.h"
#include "city/rewards/MapRewards.h"
#include "city/rewards/rescue/RescueStickMenData.h"
#include "city/rewards/rescue/RescueStickmenTracking.h"
#include "core/messages/GlobalGameMessages.h"
#include "core/remote_config/records/City.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/util/ListExtensions.h"
#include "economy/chests/IconChestsData.h"
#include "economy/rewards/IconRewardsData.h"
#include "engine/assets/Template.h"
#include "engine/streams/Broker.h"

namespace {
int NumberAt(const std::vector<int>& list, std::size_t i) { return i < list.size() ? list[i] : 0; }

Vec3Int GetRuleDirection(const PointOfInterestController::RCM_PointOfInterestRewards& poiData) {
    return {NumberAt(poiData.RuleDirection(), 0), 0, NumberAt(poiData.RuleDirection(), 1)};
}

void LetGoOfCells(const MapReward& reward, City& city) {
    city.ClearPlaces(city.GetBuildPlaces(reward.PivotTile, reward.Size()), /*excludeBuilding=*/true);
}
}  // namespace

PointOfInterestController::PointOfInterestController(const IconRewardsData& iconsData,
                                                     const IconChestsData& iconChestsData,
                                                     const RCM_PointOfInterest& settings, RescueStickMenData& data,
                                                     RewardCollected onRewardCollected,
                                                     RescueStickmenTracking& tracking)
    : _iconsData(iconsData),
      _iconChestsData(iconChestsData),
      _settings(settings),
      _data(data),
      _onRewardCollected(std::move(onRewardCollected)),
      _tracking(tracking) {}

// --- from earlier visits

void PointOfInterestController::CreateLoadedPOI(CityController& cityController) {
    BreadcrumbsLogger::Log("[POI] CreateLoadedPOI");
    _currentMapRewards.clear();
    int placed = 0;
    for (const PointOfInterestData& point : _data.PointOfInterestData())
        if (!point._claimed && PlaceSaved(cityController, point)) ++placed;
    for (int i = placed; i < _settings.MaxRewardsAmount(); ++i) {
        if (!_data.Expired()) continue;
        CreateNextPOI(cityController);
        _data.UpdateTimerIndex();
    }
}

bool PointOfInterestController::PlaceSaved(CityController& cityController, const PointOfInterestData& point) {
    const ChestType chestType = RewardDefinition::GetChestTypeFromName(point._chestType);
    const MapReward* original = GetMapReward(point._rewards, chestType);
    if (!original) return false;
    MapReward* reward = cityController.MapsRewards().AddReward(MapRewardDef(*original), point._position);
    if (!reward) return false;
    Show(cityController, {point._index, reward, point._rewards, chestType});
    return true;
}

// --- a new one

void PointOfInterestController::CreateNextPOI(CityController& controller) {
    BreadcrumbsLogger::Log("[POI] CreateNextPOI");
    bool random = false;
    const RCM_PointOfInterestRewards* next = GetNextPoi(random);
    if (!next) return;
    const auto rewards = RewardDefinition::CreateRewards(next->Rewards());
    const ChestType chestType = RewardDefinition::GetChestTypeFromName(next->ChestType());
    const MapReward* original = GetMapReward(rewards, chestType);
    if (!original) return;

    const MapRewardDefPositionRule rule(GetRuleDistance(random, *next), GetRuleDirection(*next));
    MapReward* reward = controller.MapsRewards().AddReward(MapRewardDef(*original, rule));
    if (!reward) return;
    Show(controller, {_data.PointOfInterestIndex(), reward, rewards, chestType});
    _data.AddPointOfInterest(rewards, next->ChestType(), reward->PivotTile);
    _tracking.TrackCreated(chestType, rewards.front(), reward->PivotTile);
}

const PointOfInterestController::RCM_PointOfInterestRewards* PointOfInterestController::GetNextPoi(bool& random) const {
    const auto index = std::size_t(_data.PointOfInterestIndex());
    random = index >= _settings.PredefinedRewards().size();
    return random ? ListExtensions::GetRandomObject(_settings.RandomRewards()) : _settings.PredefinedRewards()[index];
}

int PointOfInterestController::GetRuleDistance(bool random, const RCM_PointOfInterestRewards& poiData) const {
    if (!random) return poiData.RuleDistance();
    return Random::Range(NumberAt(_settings.RuleRandomDistance(), 0), NumberAt(_settings.RuleRandomDistance(), 1));
}

// --- its looks

const MapReward* PointOfInterestController::GetMapReward(const std::vector<RewardDefinition>& rewards,
                                                         ChestType chestType) const {
    if (rewards.empty()) return nullptr;
    const auto* chest = _iconChestsData.GetChestByType(chestType);
    const auto* icon = _iconsData.GetIconRewardByType(rewards.front().Type);
    const Template* original = chest ? chest->MapReward3dObj() : icon ? icon->MapReward3dObj() : nullptr;
    if (original) return original->Original().GetComponent<MapReward>();
    Log::Error(fmt::format("No look for \"{}\" in the city", EnumText(rewards.front().Type)));
    return nullptr;
}

Sprite* PointOfInterestController::GetMapSprite(const std::vector<RewardDefinition>& rewards, ChestType chestType,
                                                bool& isInfinite) const {
    isInfinite = chestType == ChestType::None && RewardDefinition::IsInfiniteReward(rewards.front().Type);
    return chestType == ChestType::None ? _iconsData.GetIconByType(rewards.front().Type)
                                        : _iconChestsData.GetChestIconByType(chestType);
}

void PointOfInterestController::Show(CityController& cityController, MapRewardNIndex entry) {
    entry.MapReward->Init([self = Ref(this)](MapReward& reward, std::function<void()> finished) {
        if (!self) return finished();
        self->OnRewardCollected(reward, std::move(finished));
    });
    _cityController = cityController;
    bool isInfinite = false;
    Sprite* image = GetMapSprite(entry.Rewards, entry.ChestType, isInfinite);
    if (auto* currency = dynamic_cast<MapRewardCurrency*>(entry.MapReward.Get()))
        currency->Init(cityController, image, isInfinite);
    _currentMapRewards.push_back(std::move(entry));
}

// --- the city has grown to it

void PointOfInterestController::OnRewardCollected(MapReward& mapReward, std::function<void()> finishCallback) {
    BreadcrumbsLogger::Log("[POI] OnRewardCollected");
    const auto found = std::ranges::find_if(
        _currentMapRewards, [&](const MapRewardNIndex& entry) { return entry.MapReward == &mapReward; });
    if (found == _currentMapRewards.end()) return finishCallback();
    const MapRewardNIndex entry = std::move(*found);
    _currentMapRewards.erase(found);
    _onRewardCollected(entry, std::move(finishCallback));
    if (_cityController) LetGoOfCells(mapReward, _cityController->City());
    mapReward.Destroy();
    Broker::Publish(GlobalGameMessages::PointOfInterestClaimedMessage{});
}
