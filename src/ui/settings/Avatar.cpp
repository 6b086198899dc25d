/*
 * Shows one face with an optional name and tick, and passes a tap on its button to the callback
 * given to Init. The visible parts hold the state themselves: the picture's override sprite is the
 * avatar, and the tick tells whether it is selected.
 */
#include "ui/settings/Avatar.h"

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"

REGISTER_COMPONENT(Avatar);

void Avatar::Init(Sprite* sprite, std::string_view name, bool tick, bool unselected,
                  std::function<void(Avatar&)> onButton) {
    SetImage(sprite);
    SetName(name);
    ShowTick(tick);
    ShowUnselected(unselected);
    // Init may run again on the same avatar; without this the earlier callback would fire as well.
    _button->RemoveAllListeners();
    _button->AddListener([this, onButton = std::move(onButton)] { onButton(*this); });
}

void Avatar::SetImage(Sprite* sprite) { _image->overrideSprite = sprite; }

void Avatar::SetName(std::string_view name) {
    if (_nameLbl) _nameLbl->SetText(name);
}

void Avatar::ShowTick(bool active) {
    if (_tick) _tick->SetActive(active);
}

void Avatar::ShowUnselected(bool active) { _unselectedImage->SetActive(active); }
void Avatar::DisableButton() { _button->interactable = false; }

Sprite* Avatar::AvatarSprite() const { return _image->overrideSprite.Get(); }
std::string Avatar::AvatarName() const { return AvatarSprite() ? AvatarSprite()->AssetName() : std::string(); }
std::string Avatar::Name() const { return _nameLbl ? _nameLbl->text : std::string(); }
// ShowUnselected has no part in this, so whoever changes the selection has to set both marks.
bool Avatar::IsSelected() const { return _tick && _tick->IsActiveSelf(); }
