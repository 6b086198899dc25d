#pragma once
#include <vector>

#include "city/people/Character.h"
#include "engine/assets/Template.h"
#include "engine/tasks/Task.h"

class CitizenSettings;
class EmojisController;

// Makes the people of the city, and knows those who wait at the town hall and those who walk about.
class CharactersFactory : public Object {
public:
    CharactersFactory(const CitizenSettings& settings, EmojisController& emojisController, SceneObject& citizensRoot);

    // Of a random kind, if none is given.
    Task<Character*> CreateCharacter(AssetReference<Template> assetRef, bool animated, Vec3 position,
                                     Character::Source source, bool inTownHall, Vec3 spawnOffset, float gridSize);
    Character* RemoveTownhallCharacter();  // who has waited longest; none if nobody waits
    void DestroyCharacter(Character& character);
    void CleanUp();

    int TownhallCharactersCount() const { return int(townhallCharacters.size()); }
    int WalkingCharactersCount() const { return int(walkingCharacters.size()); }
    const std::vector<Ref<Character>>& WalkingCharacters() const { return walkingCharacters; }
    int Homeless = 0;  // among them

private:
    Task<const Character*> LoadAsset(AssetReference<Template> assetRef);

    std::vector<Ref<Character>> townhallCharacters, walkingCharacters;
    std::vector<LoadHandle<Template>> _characterHandles;
    const CitizenSettings& settings;
    EmojisController& emojisController;
    SceneObject& root;
};
