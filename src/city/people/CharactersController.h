#pragma once
#include "engine/assets/Template.h"
#include "engine/tasks/Task.h"

class Character;
class CharactersFactory;
class CitizenSettings;
class IBuilding;

// Brings people into the city: those who wait at the town hall, and those who walk its roads.
class CharactersController : public Component {
public:
    void Init(const CitizenSettings& settings, float gridSize);
    CharactersFactory& Factory() const;
    int TownhallCharactersCount() const;

    Task<> SpawnTownHallCharacters(int quantity, bool animated);
    Task<> SpawnTownHallCharacters(int quantity, AssetReference<Template> character, Vec3 position, bool animated);
    Task<> SpawnCityCharacters(bool animated);
    void CleanUp();
};
