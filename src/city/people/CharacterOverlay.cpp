#include "city/people/CharacterOverlay.h"

#include "city/people/Character.h"
#include "engine/render/Camera.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"

REGISTER_COMPONENT(CharacterOverlay);

void CharacterOverlay::SetTarget(SceneObject* target) {
    if (_character) _character->ShowEmoji = false;
    UIOverlay::SetTarget(target);
    _character = target ? target->GetComponent<::Character>() : nullptr;
    if (_character) _character->ShowEmoji = true;
}

void CharacterOverlay::Show(float duration) {
    Say();
    SetEnabled(true);
    ScaleTo(1);
    _hiding.Stop();
    _hiding = HideAfter(duration);
}

void CharacterOverlay::Say() {
    if (!_character) return;
    Sprite* image = _character->BubbleImage();
    _icon->Owner().SetActive(image);
    _localizeLbl->Owner().SetActive(!image);
    if (image)
        _icon->sprite = image;
    else
        _localizeLbl->SetText(_character->BubbleText);
}

void CharacterOverlay::Hide() {
    if (_character) _character->ShowEmoji = false;
    ScaleTo(0);
}

void CharacterOverlay::ForceHide() {
    _hiding.Stop();
    _hiding = HideAfter(0);
}

Routine CharacterOverlay::HideAfter(float time) {
    co_await Seconds(time);
    Hide();
    co_await Seconds(kAnimationTime);
    SetEnabled(false);
}

void CharacterOverlay::ScaleTo(float scale) {
    _scaling.Kill();
    _scaling = Tween::ScaleTo(Owner(), Vec3(scale), kAnimationTime).With(scale > 0 ? Ease::OutBack : Ease::InQuad);
}
