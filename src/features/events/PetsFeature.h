#pragma once
#include "game/features/Feature.h"

enum class EPet { Cat, Dog };

// A pet that accompanies the player through the game.
class PetsFeature : public Feature {
public:
    EPet CurrentPet() const { return _currentPet; }
    void GetRandomPet() { _currentPet = EPet(Random::Range(0, 2)); }

    void Enable() override { Log::Missing("PetsFeature"); }
    void Disable() override {}

private:
    EPet _currentPet = EPet::Cat;
};
