#include "city/settings/CityMetaSettings.h"

#include "engine/assets/Assets.h"
#include "engine/base/Random.h"

REGISTER_ASSET(CityMetaSettings);

const CityLevelInfo& CityMetaSettings::GetLevelInfo(int level) const {
    const auto above = std::ranges::find_if(levels, [level](const auto& info) { return info.level > level; });
    return above == levels.begin() ? levels.front() : *std::prev(above);
}

const SpecialBuilding* CityMetaSettings::GetSpecialBuilding() const {
    float sum = 0;
    for (const SpecialBuilding& building : specialBuildings) sum += building.chance;
    const float drawn = Random::Range(0.f, sum);
    float total = 0;
    for (const SpecialBuilding& building : specialBuildings)
        if (drawn <= (total += building.chance)) return &building;
    return specialBuildings.empty() ? nullptr : &specialBuildings.back();  // rounding
}

const SpecialBuilding* CityMetaSettings::GetSpecialBuildingBySize(const Vec3Int& size) const {
    const auto found = std::ranges::find_if(specialBuildings, [&size](const SpecialBuilding& building) {
        return building.size == size || building.size == Vec3Int(size.z, size.y, size.x);
    });
    return found == specialBuildings.end() ? nullptr : &*found;
}
