/*
 * Writes the look stored for a label straight into the linked components. Each OnShow goes through
 * its targets, looks up the value with FindLabeled and passes over a target whose link is empty.
 * Labels must match to the letter, and of two values with the same label the first counts.
 */
#include "presentation/labeling/LevelLabelings.h"

#include "engine/render/Camera.h"
#include "engine/render/Drawable.h"
#include "engine/ui/graphics/Box.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"

void ActivateSceneObjectLevelLabeling::OnShow(std::string_view label) {
    for (const auto& target : _activateObjectByLevelType) {
        if (!target._object) continue;
        const ActivateSceneObject* value = FindLabeled(target._activateSceneObject, label);
        // The one labeling where a missing value has an effect: it counts as false and switches
        // the object off.
        target._object->SetActive(value && value->_state);
    }
}

void ChangeCameraColorLevelLabeling::OnShow(std::string_view label) {
    for (const auto& target : _changeCameraColorByLevelType)
        if (const auto* value = FindLabeled(target._cameraColors, label); value && target._camera)
            target._camera->background = value->_color;
}

// A value with an empty material list counts as no value, and the renderer keeps what it has.
void ChangeMaterialLevelLabeling::OnShow(std::string_view label) {
    for (const auto& target : _changeMaterialByLevelType)
        if (const auto* value = FindLabeled(target._changeMaterial, label);
            value && target._render && !value->materials.empty())
            target._render->SetSharedMaterial(value->materials.front().Get());
}

void ChangeOutlineColorLevelLabeling::OnShow(std::string_view label) {
    for (const auto& target : _changeOutlineColorByLevelType)
        if (const auto* value = FindLabeled(target._changeOutlineColors, label); value && target._outline)
            target._outline->borderColor = value->_outlineColor;
}

void ChangeSpriteLevelLabeling::OnShow(std::string_view label) {
    for (const auto& target : _changeSpriteByLevelType) {
        const ChangeSprite* value = FindLabeled(target._changeSprites, label);
        if (!value || !target._image) continue;
        // The link is to any Graphic, and only a Picture has a sprite to exchange. The colour
        // below is set in either case.
        if (auto* picture = dynamic_cast<Picture*>(target._image.Get()); picture && value->_sprite)
            picture->sprite = value->_sprite;
        // Written even when the value has no sprite, so its colour must be filled in as well.
        target._image->color = value->_color;
    }
}

// A style may bring a colour of its own, so all styles come first.
void ChangeTextSettingsLevelLabeling::OnShow(std::string_view label) {
    // Styles and colours are looked up in separate lists, so a target may have one for this label
    // without the other.
    for (const auto& target : _changeTextSettingsByLevelType)
        if (const auto* value = FindLabeled(target._changeTextSettings, label); value && target._textSettings)
            target._textSettings->style = value->_textPreset;
    // A text without a colour for this label keeps what the first pass left. A single loop would
    // not do where two targets link the same text, as the style of the later one would come after
    // the colour of the earlier.
    for (const auto& target : _changeTextSettingsByLevelType)
        if (const auto* value = FindLabeled(target._changeTextColors, label); value && target._textSettings)
            target._textSettings->color = value->_textColor;
}
