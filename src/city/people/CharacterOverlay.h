#pragma once
#include "city/people/UIOverlay.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/tasks/Routine.h"

class Character;
class Label;
class Picture;

// The bubble in which somebody in the city says something: a picture, or a few words.
class CharacterOverlay : public UIOverlay {
public:
    void SetTarget(SceneObject* target) override;  // who from now on has a bubble
    ::Character* Character() const { return _character.Get(); }

    float TimeToShow() const { return _timeToShow; }  // from when on it may be used again, in scaled seconds
    void SetTimeToShow(float time) { _timeToShow = time; }

    void Show(float duration);
    void Hide();
    void ForceHide();

    FIELDS_OF(UIOverlay, _icon, _localizeLbl)

private:
    static constexpr float kAnimationTime = 0.3f;

    void Say();
    Routine HideAfter(float time);
    void ScaleTo(float scale);

    Link<Picture> _icon;
    Link<Label> _localizeLbl;
    Ref<::Character> _character;
    float _timeToShow = 0;
    Tween _scaling;
    Routine _hiding;
};
