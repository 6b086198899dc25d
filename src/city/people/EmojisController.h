#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/streams/Subscription.h"

class Camera;
class Character;
class CharacterOverlay;
class CharacterSettings;
class CityController;
class RescueCharacter;
class RescueStickMenFeature;

// Lets people in the city say something now and then, in small bubbles over their heads.
class EmojisController : public Component {
public:
    void Init(CityController& cityController, const CharacterSettings& characterSettings);
    void AddCharacter(Character& character);
    void RemoveCharacter(Character& character);
    void CheckOverlays();          // whether this is a moment for bubbles
    bool IsBuildingState() const;  // building doesn't forbid them
    void ShowCharacterEmojis(const std::vector<RescueCharacter*>& characters, float duration);

    FIELDS(cityCamera, _overlayRoot, _rescueStickMenFeature)

protected:
    void Update() override;
    void OnDestroy() override;

private:
    void CreateOverlays();
    void WaitForNext(float time);
    bool IsAnyoneReady() const;
    void ShowOverRandomCharacter(CharacterOverlay& overlay);
    template <class Call>
    void ForEachOverlay(Call call);

    Link<Camera> cityCamera;
    Link<SceneObject> _overlayRoot;
    Link<RescueStickMenFeature> _rescueStickMenFeature;
    std::vector<Ref<Character>> _characters;  // all that live
    std::vector<Ref<CharacterOverlay>> _overlays;
    CityController* _cityController = nullptr;
    const CharacterSettings* _characterSettings = nullptr;
    bool _canShowPopup = false;
    std::vector<Character*> _charactersReadyToShow;
    Subscriptions _disposable;
};
