#pragma once
#include "engine/scene/SceneObject.h"

class Animator;
class CityController;
class FlyingToTargetUIElement;
class Label;
class Picture;
class RectTransform;
class Sprite;
class TextInput;
class UiButton;

// The rank of the city, which turns into the next one when the player has come far enough.
class CityBadgePanel : public Component {
public:
    bool UpdateState(Sprite* badge, bool doAnim);  // whether it turns
    void ChangeBadgeEvent();                       // while its edge points at the player

    FIELDS(badgeAnimator, badgeIcons)
    METHODS(ChangeBadgeEvent)

private:
    Link<Animator> badgeAnimator;
    std::vector<Link<Picture>> badgeIcons;
    Link<Sprite> _badge;
};

// What is said of the city at the top of the screen: its name, which the player may change, its rank, and how many
// people live in its houses. They are counted one by one as they fly in.
class CityPanel : public Component {
public:
    void Init(CityController& cityController);
    bool UpdateState(const std::string& cityName, Sprite* badge, bool doAnim);
    void AddPeople(int count, const Vec2& start);

    FIELDS(peopleLabel, nameField, peopleIcon, nameFieldButton, cityBadgePanel, flyItem)

private:
    void SetPeopleLabel(int people);
    void Add();
    void PlayPeopleBounceAnimation();
    void OnCityNameSelected();
    void OnCityNameChanged(std::string value);

    Link<Label> peopleLabel;
    Link<TextInput> nameField;
    Link<RectTransform> peopleIcon;
    Link<UiButton> nameFieldButton;
    Link<CityBadgePanel> cityBadgePanel;
    Link<FlyingToTargetUIElement> flyItem;

    int housedPeople = 0;
    Ref<CityController> controller;
    std::string nameFieldStoredField;  // the name before it is being changed
    Subscriptions _disposable;
};
