#pragma once
#include <vector>

#include "engine/render/Sprite.h"

struct MetaInitialSettings {
    std::string name;  // a term
    int people = 4, housedPeople = 6;
    FIELDS(name, people, housedPeople)
};

// The badge that the city bears from this level of the player on.
struct CityLevelInfo {
    Link<Sprite> badge;
    int level = 0;
    FIELDS(badge, level)
};

struct SpecialBuilding {
    std::string name;
    Vec3Int size{0};
    float chance = 0;  // its weight among the others
    FIELDS(name, size, chance)
};

// How the city starts and grows, and how long its moments last, in seconds.
class CityMetaSettings : public DataAsset {
public:
    MetaInitialSettings initial;
    std::vector<CityLevelInfo> levels;  // by rising level
    std::vector<SpecialBuilding> specialBuildings;
    int buildingHousedPeople = 2, specialBuidlingHousedPeople = 6;
    float delayBeforeAnimationStars = 1, delayAfterSpecialBuildingScreen = 0.5f;
    float delayAfterHumanGoesToBuilding = 1.5f, delayBeforeHumanGoesToUi = 0.5f, delayAfterHumanGoesToUi = 1;

    const CityLevelInfo& GetLevelInfo(int level) const;
    const SpecialBuilding* GetSpecialBuilding() const;  // by weight
    const SpecialBuilding* GetSpecialBuildingBySize(const Vec3Int& size) const;

    FIELDS(initial, levels, specialBuildings, buildingHousedPeople, specialBuidlingHousedPeople,
           delayBeforeAnimationStars, delayAfterSpecialBuildingScreen, delayAfterHumanGoesToBuilding,
           delayBeforeHumanGoesToUi, delayAfterHumanGoesToUi)
};
