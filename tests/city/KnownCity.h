#pragma once
#include "city/state/CityState.h"

// As if the player had been in his city before: nothing teaches him to build, and no level is still to be celebrated.
inline void KnowCity() {
    constexpr int kBeyondAllLevels = 1000;
    CityState city;
    city.SetGameLevel(kBeyondAllLevels);
    city.SetPeople(4);
    city.Save(false);
}
