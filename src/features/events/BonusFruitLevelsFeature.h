#pragma once
#include "game/features/Feature.h"

class BuildingDefinition;

// Levels full of fruit, played beside the player's own for coins.
class BonusFruitLevelsFeature : public Feature {
public:
    const BuildingDefinition* FruitBuildingDefinition() const { return _fruitBuildingDefinition.Get(); }  // its own
    bool ReSkinEnabled() const { return IsEnabled() && _reskinEnabled; }  // one of them is being played
    void SetBonusLevelsActive(bool active) { _reskinEnabled = active; }

    void Enable() override { Log::Missing("BonusFruitLevelsFeature"); }
    void Disable() override { _reskinEnabled = false; }

    FIELDS_OF(Feature, _fruitBuildingDefinition)

private:
    Link<BuildingDefinition> _fruitBuildingDefinition;
    bool _reskinEnabled = false;
};
