#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/FieldTable.h"
#include "engine/scene/SceneObject.h"

class Box;
class Camera;
class Drawable;
class Graphic;
class Label;
class Material;
class Sprite;
class TextStyle;

// What something looks like under one label: "Hard", or "Xmas".
struct LabelingObjectType {
    std::string _levelLabelingType = "Normal";
    FIELDS(_levelLabelingType)
};

template <std::derived_from<LabelingObjectType> Value>
const Value* FindLabeled(const std::vector<Value>& values, std::string_view label) {
    for (const Value& value : values)
        if (value._levelLabelingType == label) return &value;
    return nullptr;
}

// One kind of change that a label makes to some of the parts of a screen or scene. Parts without a value for the label
// stay as they are.
class ILevelLabeling {
public:
    bool enabled = false;

    virtual ~ILevelLabeling() = default;
    virtual void OnShow(std::string_view label) = 0;
    virtual void OnRemove() {}

    FIELDS(enabled)
};

// --- objects that are there under some labels only; without a value they go
struct ActivateSceneObject : LabelingObjectType {
    bool _state = false;
    FIELDS_OF(LabelingObjectType, _state)
};
struct ActivateSceneObjectLevelType {
    Link<SceneObject> _object;
    std::vector<ActivateSceneObject> _activateSceneObject;
    FIELDS(_object, _activateSceneObject)
};
class ActivateSceneObjectLevelLabeling : public ILevelLabeling {
public:
    void OnShow(std::string_view label) override;
    FIELDS_OF(ILevelLabeling, _activateObjectByLevelType)

private:
    std::vector<ActivateSceneObjectLevelType> _activateObjectByLevelType;
};

// --- the background of a camera
struct ChangeCameraColor : LabelingObjectType {
    Color _color;
    FIELDS_OF(LabelingObjectType, _color)
};
struct ChangeCameraColorLevelType {
    Link<Camera> _camera;
    std::vector<ChangeCameraColor> _cameraColors;
    FIELDS(_camera, _cameraColors)
};
class ChangeCameraColorLevelLabeling : public ILevelLabeling {
public:
    void OnShow(std::string_view label) override;
    FIELDS_OF(ILevelLabeling, _changeCameraColorByLevelType)

private:
    std::vector<ChangeCameraColorLevelType> _changeCameraColorByLevelType;
};

// --- what something in the scene is made of. It has one material: the first.
struct ChangeMaterial : LabelingObjectType {
    std::vector<Link<Material>> materials;
    FIELDS_OF(LabelingObjectType, materials)
};
struct ChangeMaterialLevelType {
    Link<Drawable> _render;
    std::vector<ChangeMaterial> _changeMaterial;
    FIELDS(_render, _changeMaterial)
};
class ChangeMaterialLevelLabeling : public ILevelLabeling {
public:
    void OnShow(std::string_view label) override;
    FIELDS_OF(ILevelLabeling, _changeMaterialByLevelType)

private:
    std::vector<ChangeMaterialLevelType> _changeMaterialByLevelType;
};

// --- the border of a panel
struct ChangeOutlineColor : LabelingObjectType {
    Color _outlineColor;
    FIELDS_OF(LabelingObjectType, _outlineColor)
};
struct ChangeOutlineColorLevelType {
    Link<Box> _outline;
    std::vector<ChangeOutlineColor> _changeOutlineColors;
    FIELDS(_outline, _changeOutlineColors)
};
class ChangeOutlineColorLevelLabeling : public ILevelLabeling {
public:
    void OnShow(std::string_view label) override;
    FIELDS_OF(ILevelLabeling, _changeOutlineColorByLevelType)

private:
    std::vector<ChangeOutlineColorLevelType> _changeOutlineColorByLevelType;
};

// --- pictures; panels and other graphics take the colour alone
struct ChangeSprite : LabelingObjectType {
    Link<Sprite> _sprite;  // none keeps the one that is there
    Color _color;
    FIELDS_OF(LabelingObjectType, _sprite, _color)
};
struct ChangeSpriteLevelType {
    Link<Graphic> _image;
    std::vector<ChangeSprite> _changeSprites;
    FIELDS(_image, _changeSprites)
};
class ChangeSpriteLevelLabeling : public ILevelLabeling {
public:
    void OnShow(std::string_view label) override;
    FIELDS_OF(ILevelLabeling, _changeSpriteByLevelType)

private:
    std::vector<ChangeSpriteLevelType> _changeSpriteByLevelType;
};

// --- the style of a text, and then its colour
struct ChangeTextSettings : LabelingObjectType {
    Link<TextStyle> _textPreset;
    FIELDS_OF(LabelingObjectType, _textPreset)
};
struct ChangeTextColor : LabelingObjectType {
    Color _textColor;
    FIELDS_OF(LabelingObjectType, _textColor)
};
struct ChangeTextSettingsLevelType {
    Link<Label> _textSettings;
    std::vector<ChangeTextSettings> _changeTextSettings;
    std::vector<ChangeTextColor> _changeTextColors;
    FIELDS(_textSettings, _changeTextSettings, _changeTextColors)
};
class ChangeTextSettingsLevelLabeling : public ILevelLabeling {
public:
    void OnShow(std::string_view label) override;
    FIELDS_OF(ILevelLabeling, _changeTextSettingsByLevelType)

private:
    std::vector<ChangeTextSettingsLevelType> _changeTextSettingsByLevelType;
};
