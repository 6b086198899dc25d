#pragma once
#include <memory>

#include "city/people/CharactersFactory.h"

class City;
class CityController;
class IBuilding;
class RoadBuilder;

// Brings people into the city: those who wait at the town hall, and those who walk its roads. Who meets on the way
// waves.
class CharactersController : public Component {
public:
    void Init(const CitizenSettings& settings, float gridSize);
    CharactersFactory& Factory() const { return *factory; }
    int TownhallCharactersCount() const { return factory ? factory->TownhallCharactersCount() : 0; }
    int WalkingCharactersCount() const { return factory ? factory->WalkingCharactersCount() : 0; }

    Task<> SpawnTownHallCharacters(int quantity, bool animated);  // one after the other, as many as are shown there
    void SpawnTownHallCharacters(int quantity, const AssetReference<Template>& character, const Vec3& position,
                                 bool animated);
    Task<> SpawnCityCharacters(bool animated);  // for all who live in houses and don't walk yet; they may come later
    // Somebody who lives nowhere yet.
    Task<Character*> CreateWalkingCharacter(bool animated, Vec3 position, Character::Source source);
    Character::Source GetWalkingSource() const;

    // Lets those who have waited longest move in, and tells how many they are.
    int HouseCharacters(int capacity, const IBuilding* building, Character::Callback callback);
    void Cleanup();

    FIELDS(controller, roadBuilder, city, _townhallCitizensOffset)

protected:
    void Update() override;

private:
    static constexpr int kMaxCapacity = 300;  // made at once
    static constexpr float kTownHallGrid = 1;

    void PlayHaptic() const;
    void LetSomebodyGreet();

    Link<CityController> controller;
    Link<RoadBuilder> roadBuilder;
    Link<City> city;
    Vec3 _townhallCitizensOffset{1.25f, 0, -1};  // where the plaza lies
    std::unique_ptr<CharactersFactory> factory;
    const CitizenSettings* settings = nullptr;
    float gridSize = 0;
    double _nextGreeting = 0;
};
