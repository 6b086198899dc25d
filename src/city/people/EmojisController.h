#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"

class Character;
class CharacterSettings;
class CityController;
class RescueCharacter;

// Lets people in the city say something now and then, in small bubbles over their heads.
class EmojisController : public Component {
public:
    void Init(CityController& cityController, const CharacterSettings& characterSettings);
    void AddCharacter(Character& character);
    void RemoveCharacter(Character& character);
    void CheckOverlays();
    void ShowCharacterEmojis(const std::vector<RescueCharacter*>& characters, float duration);
    void ForceShowingTimes(float minDelay, float maxDelay);
};
