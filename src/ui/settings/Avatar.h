#pragma once
#include "engine/scene/SceneObject.h"

class Button;
class Label;
class Picture;
class Sprite;

// A face to choose from: the player's own, or that of an opponent.
class Avatar : public Component {
public:
    void Init(Sprite* sprite, std::string_view name, bool tick, bool unselected, std::function<void(Avatar&)> onButton);
    void SetImage(Sprite* sprite);
    void SetName(std::string_view name);  // where it has a label
    void ShowTick(bool active);
    void ShowUnselected(bool active);
    void DisableButton();

    Sprite* AvatarSprite() const;
    std::string AvatarName() const;  // its sprite's
    std::string Name() const;
    bool IsSelected() const;

    FIELDS(_image, _unselectedImage, _tick, _nameLbl, _button)

private:
    Link<Picture> _image;
    Link<SceneObject> _unselectedImage, _tick;
    Link<Label> _nameLbl;
    Link<Button> _button;
};
