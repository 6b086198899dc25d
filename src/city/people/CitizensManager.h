#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Routine.h"

class CharactersController;
class CitizenSettings;
class City;
class CityCamera;
class CityMainScreen;
class CityMetaSettings;
class CitySettings;
class CityState;
class IBuilding;
class PetsFeature;
class SeasonPassSystem;

// How many people come after each won level, and who of them moves into a new house.
class CitizensManager {
public:
    CitizensManager(City& city, CityState& state, const CityMetaSettings& cityMeta, CharactersController& characters);

    void SetMainScreen(CityMainScreen& screen);
    // Each lasts until all of it has been seen, or its owner is gone.
    Routine AddPeopleIntoTown(Component& owner, bool endLevel);
    Routine MoveCharactersToHouse(Component& owner, IBuilding& building);

    int GetHousingCitizens() const;  // drawn anew

private:
    void AddPeople(int people);
    void FocusTownHall();
    Routine SpawnTownHallCitizens(Component& owner, int citizens);
    Routine SpawnTownHallPet(Component& owner, int citizens);

    PetsFeature* _petsFeature;  // may be none
    const CitySettings& _settings;
    const CitizenSettings& _citizenSettings;
    SeasonPassSystem* _seasonPassSystem;
    City& _city;
    CityState& _state;
    const CityMetaSettings& _cityMeta;
    CityCamera& _cameraController;
    CharactersController& _charactersController;
    Ref<CityMainScreen> _mainScreen;
};
