#pragma once
#include "engine/tasks/Routine.h"

class CharactersController;
class City;
class CityMainScreen;
class CityMetaSettings;
class CityState;
class Component;
class IBuilding;

// How many people come after each won level, and who of them moves into a new house.
class CitizensManager {
public:
    CitizensManager(City& city, CityState& state, const CityMetaSettings& cityMeta, CharactersController& characters);

    void SetMainScreen(CityMainScreen& screen);
    // Each lasts until all of it has been seen, or its owner is gone.
    Routine AddPeopleIntoTown(Component& owner, bool endLevel);
    Routine MoveCharactersToHouse(Component& owner, IBuilding& building);
};
