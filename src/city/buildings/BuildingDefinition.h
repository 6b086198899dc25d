#pragma once
#include "engine/assets/Template.h"
#include "engine/render/Sprite.h"

enum class EBuildingType { Unselectable, Basic, Park, Special, Premium };
ENUM_NAMES(EBuildingType, Unselectable, Basic, Park, Special, Premium)

// One kind of building: where it may be offered, how much room it takes, and how it looks.
class BuildingDefinition : public DataAsset {
public:
    int ID() const { return id; }
    int Group() const { return group; }  // of buildings that look alike
    EBuildingType Type() const { return type; }
    const std::string& BuildingKeyName() const { return buildingKeyName; }
    const Vec3Int& Size() const { return size; }
    float ArrowHeight() const { return arrowHeight; }
    Vec3 ArrowOffset() const { return {0, arrowHeight, 0}; }
    const AssetReference<Sprite>& SpriteAsset() const { return spriteAsset; }
    const AssetReference<Sprite>& SpriteSeasonPassAsset() const { return spriteSeasonPassAsset; }
    const AssetReference<Template>& BuildingAsset() const { return buildingAsset; }
    bool HouseCharacter() const { return houseCharacter; }
    bool IsSpecialBuilding() const { return type == EBuildingType::Special || type == EBuildingType::Premium; }

    FIELDS(id, group, type, buildingKeyName, size, arrowHeight, spriteAsset, spriteSeasonPassAsset, buildingAsset,
           houseCharacter)

private:
    int id = 0, group = 0;
    EBuildingType type = EBuildingType::Unselectable;
    std::string buildingKeyName;
    Vec3Int size{1, 0, 1};
    float arrowHeight = 2;
    AssetReference<Sprite> spriteAsset, spriteSeasonPassAsset;
    AssetReference<Template> buildingAsset;
    bool houseCharacter = true;
};
