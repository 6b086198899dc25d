#pragma once
#include <memory>

#include "engine/assets/LoadHandle.h"
#include "presentation/labeling/LevelLabelings.h"

class ParticleSystem;
class Picture;

// The labelings below store only what things look like normally. Another label's look is the asset of the same name
// with the label behind it: "ui/season/Frame_Xmas". It comes a frame later; of two quick labels the newer one counts.
class LabelingByName : public ILevelLabeling {
protected:
    int Begin() { return ++*_newest; }
    std::function<bool()> IsNewest(int request) const {
        return [newest = _newest, request] { return *newest == request; };
    }

private:
    std::shared_ptr<int> _newest = std::make_shared<int>(0);  // outlives the labeling while something loads
};

// --- pictures
struct ChangeByTagSprite : LabelingObjectType {
    Link<Sprite> _sprite;
    Color _color;
    FIELDS_OF(LabelingObjectType, _sprite, _color)
};
struct ChangeSpriteByTagLevelType {
    Link<Picture> _image;
    std::vector<ChangeByTagSprite> _changeSprites;
    FIELDS(_image, _changeSprites)
};
class ChangeSpriteByTagNameLevelLabeling : public LabelingByName {
public:
    void OnShow(std::string_view label) override;
    void OnRemove() override { _spriteHandles.clear(); }
    FIELDS_OF(ILevelLabeling, _changeSpriteByLevelType)

private:
    std::vector<ChangeSpriteByTagLevelType> _changeSpriteByLevelType;
    std::vector<LoadHandle<Sprite>> _spriteHandles;
};

// --- the first picture of an effect's particles
struct ChangeFXSpriteByTag : LabelingObjectType {
    Link<Sprite> _sprite;
    FIELDS_OF(LabelingObjectType, _sprite)
};
struct ChangeFXSpriteByTagType {
    Link<ParticleSystem> _particleSystem;
    std::vector<ChangeFXSpriteByTag> _changeSprites;
    FIELDS(_particleSystem, _changeSprites)
};
class ChangeFXSpriteByTagNameLevelLabeling : public LabelingByName {
public:
    void OnShow(std::string_view label) override;
    void OnRemove() override { _spriteHandles.clear(); }
    FIELDS_OF(ILevelLabeling, _changeFxSpriteByLevelType)

private:
    std::vector<ChangeFXSpriteByTagType> _changeFxSpriteByLevelType;
    std::vector<LoadHandle<Sprite>> _spriteHandles;
};

// --- what something in the scene is made of
struct ChangeMaterialByTag : LabelingObjectType {
    std::vector<Link<Material>> materialses;
    FIELDS_OF(LabelingObjectType, materialses)
};
struct ChangeMaterialByTagName {
    Link<Drawable> _render;
    std::vector<ChangeMaterialByTag> _changeMaterial;
    FIELDS(_render, _changeMaterial)
};
class ChangeMaterialByTagLevelLabeling : public LabelingByName {
public:
    void OnShow(std::string_view label) override;
    void OnRemove() override { _materialHandles.clear(); }
    FIELDS_OF(ILevelLabeling, _changeMaterialByLevelType)

private:
    std::vector<ChangeMaterialByTagName> _changeMaterialByLevelType;
    std::vector<LoadHandle<Material>> _materialHandles;
};
