#include "city/buildings/BuildingSettings.h"

#include <charconv>

#include "core/util/ListExtensions.h"

REGISTER_ASSET(BuildingSettings);

const BuildingDefinition* BuildingSettings::FindBuilding(int buildingId) const {
    const auto found = std::ranges::find_if(
        allBuildings, [buildingId](const auto& building) { return building && building->ID() == buildingId; });
    return found == allBuildings.end() ? nullptr : found->Get();
}

const BuildingDefinition* BuildingSettings::FindBuildingByName(const std::string& buildingName) const {
    const std::string_view number = std::string_view(buildingName).substr(0, buildingName.find('_'));
    int id = 0;
    const auto [end, problem] = std::from_chars(number.begin(), number.end(), id);
    return problem == std::errc() && end == number.end() ? FindBuilding(id) : nullptr;
}

const BuildingDefinition* BuildingSettings::GetRandomBuilding() const {
    return ListExtensions::GetRandomObject(selectableBuildings).Get();
}

bool BuildingSettings::ShouldAddPremiumBuilding(int buildings) const {
    return NextPremium || (buildingsForPremium != 0 && (buildings + 1) % buildingsForPremium == 0);
}

BuildingSettings::Definitions BuildingSettings::GetRandomSelectableBuildingsByType(EBuildingType type,
                                                                                   int amount) const {
    Definitions candidates, picked;
    for (const auto& building : selectableBuildings)
        if (building->Type() == type) candidates.push_back(building.Get());
    while (int(picked.size()) < amount) {
        picked.push_back(ListExtensions::GetRandomObject(candidates));
        if (const BuildingDefinition* last = picked.back())
            std::erase_if(candidates, [last](const auto* other) { return other->Group() == last->Group(); });
    }
    return picked;
}

BuildingSettings::Definitions BuildingSettings::GetSelectableBuildingsFromSizeAndType(const Vec3Int& size,
                                                                                      EBuildingType type) const {
    Definitions found;
    for (const auto& building : selectableBuildings) {
        const Vec3Int own = building->Size();
        const bool fits = (own.x == size.x && own.z == size.z) || (own.x == size.z && own.z == size.x);
        if (fits && building->Type() == type) found.push_back(building.Get());
    }
    return found;
}
