#pragma once
#include <functional>
#include <vector>

#include "city/people/Character.h"
#include "city/rewards/MapReward.h"
#include "engine/streams/Subscription.h"
#include "engine/tasks/Task.h"

class ArrowHelper;
class CityController;

// Where one of those who wait to be rescued stands.
class RescueCharacter : public Component {
public:
    void Init(::Character& character);  // who from now on calls for help
    void Rescue(Character::Source source, float time, SceneObject& parent);
    ::Character* Character() const { return _character.Get(); }

    FIELDS(_popupSadImages)

private:
    Sprite* GetBubbleImage();

    std::vector<Link<Sprite>> _popupSadImages;
    Ref<::Character> _character;
};

// A place out in the green where people are stranded. When the city reaches it, roads are laid to it, and they run to
// the town hall.
class RescueCitizenPlace : public Component {
public:
    void Init(CityController& controller, int population);
    int RoomFor(int population) const { return std::min(population, int(_rescueCharacters.size())); }
    void OnRescue(std::function<void()> finishCallback);

    FIELDS(_mapReward, _camp, _roadsRoot, _roadTemplate, _rescueCharacters, _arrowHelper, _animationTime,
           _reachingCityTime)

private:
    Task<> CreateCitizens(int population);
    Task<> WaitForGround();
    void MakeWay();
    void CreateRoads();
    Routine RescueRoutine(std::function<void()> finishCallback);

    Link<MapReward> _mapReward;
    Link<SceneObject> _camp, _roadsRoot, _roadTemplate;
    std::vector<Link<RescueCharacter>> _rescueCharacters;
    Link<ArrowHelper> _arrowHelper;
    float _animationTime = 2, _reachingCityTime = 3;

    Ref<CityController> _controller;
    std::vector<RescueCharacter*> _citizens;  // those places where somebody stands
    Subscription _modeChanges;
};
