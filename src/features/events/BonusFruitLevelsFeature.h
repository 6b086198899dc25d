#pragma once
#include "game/features/Feature.h"

// Levels full of fruit, played beside the player's own for coins.
class BonusFruitLevelsFeature : public Feature {
public:
    bool ReSkinEnabled() const { return IsEnabled() && _reskinEnabled; }  // one of them is being played
    void SetBonusLevelsActive(bool active) { _reskinEnabled = active; }

    void Enable() override { Log::Missing("BonusFruitLevelsFeature"); }
    void Disable() override { _reskinEnabled = false; }

private:
    bool _reskinEnabled = false;
};
