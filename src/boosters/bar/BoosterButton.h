#pragma once
#include <functional>

#include "boosters/BoosterTypes.h"
#include "engine/scene/SceneObject.h"

class Button;
class Label;
class PlayerData;
class Picture;
class RectTransform;
class TutorialActionObserver;
class TutorialUIElement;
namespace Boosters {
class BoosterData;
}
namespace Tamber::Data::Remote::Config::Model {
class RCM_GameplayTutorials;
}

// A booster in the bar of a level: how many the player has, a plus when there is none, a lock until its level comes.
class BoosterButton : public Component {
public:
    using RCM_GameplayTutorials = Tamber::Data::Remote::Config::Model::RCM_GameplayTutorials;

    void Init(PlayerData& playerData, const Boosters::BoosterData& boosterData, const RCM_GameplayTutorials* tutorials,
              std::function<void()> onClicked);
    void Deinit();
    void Enable(bool interactable);
    Boosters::BoosterTypes BoosterType() const { return _boosterType; }

    FIELDS(_icon, _locker, _amount, _amountBg, _plus, _smallBgSize, _bigBgSize, _button, _tutorialUIElement,
           _tutorialActionObserverTemplateUi)

private:
    void RefreshQuantity(int count);
    int GetBoosterUnlockLevel(int count) const;
    void EnableTutorial();

    Link<Picture> _icon;
    Link<SceneObject> _locker, _plus;
    Link<Label> _amount;
    Link<RectTransform> _amountBg;
    float _smallBgSize = 80, _bigBgSize = 120;  // of the latter, from two digits on
    Link<Button> _button;
    Link<TutorialUIElement> _tutorialUIElement;  // both wait for the level that unlocks it
    Link<TutorialActionObserver> _tutorialActionObserverTemplateUi;

    Boosters::BoosterTypes _boosterType{};
    PlayerData* _playerData = nullptr;
    const RCM_GameplayTutorials* _gameplayTutorials = nullptr;
    Subscription _disposable, _clicked;
};

// Where the buttons stand, from left to right.
class BoosterBarUI : public Component {
public:
    const BoosterButton& BoosterButtonTemplate() const { return *_boosterButtonTemplate; }
    const std::vector<Link<SceneObject>>& BoosterSlots() const { return _boosterSlots; }

    FIELDS(_boosterButtonTemplate, _boosterSlots)

private:
    Link<BoosterButton> _boosterButtonTemplate;
    std::vector<Link<SceneObject>> _boosterSlots;
};
