#pragma once
#include "engine/render/Camera.h"
#include "engine/render/Drawable.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/graphics/Picture.h"
#include "engine/ui/layout/LayoutElement.h"
#include "presentation/tweens/MBTweenBase.h"

class Graphic;
class Material;

namespace MBTweens {

// Fades a part of the interface.
class MBTweenCanvasGroup : public MBTweenBase {
public:
    float startAlpha = 0, endAlpha = 1;
    Link<CanvasGroup> target;

    FIELDS_OF(MBTweenBase, startAlpha, endAlpha, target)

protected:
    float GetFactor(bool startFactor) const override;
    void UpdateTweenWithFactor(float factor) override { target->alpha = LerpUnclamped(startAlpha, endAlpha, factor); }
};

// Colours something of the interface, or the materials of a mesh.
class MBTweenColor : public MBTweenBase {
public:
    ::Color startColor, endColor;

    ::Color Color() const;

    FIELDS_OF(MBTweenBase, startColor, endColor, target)

protected:
    void Awake() override;
    void UpdateTweenWithFactor(float factor) override;

private:
    void FindTargets();

    Link<SceneObject> target;  // itself if none is set
    std::vector<Link<Material>> materials;
    Link<Graphic> uiGraphicElement;
};

// Zooms a camera.
class MBTweenFOV : public MBTweenBase {
public:
    float startFOV = 60, endFOV = 60;
    Link<Camera> target;

    static MBTweenFOV& ChangeFOVTo(Camera& target, float fov, float duration);

    FIELDS_OF(MBTweenBase, startFOV, endFOV, target)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

// Changes the room that something asks of its group.
class MBTweenLayoutElement : public MBTweenBase {
public:
    Vec2 startFlexible{0}, endFlexible{0}, startPrefrred{0}, endPrefrred{0}, startMin{0}, endMin{0};
    Link<LayoutElement> target;

    static MBTweenLayoutElement& ChangeLayoutTo(LayoutElement& target, const Vec2& flex, const Vec2& preffered,
                                                const Vec2& min, float duration);

    FIELDS_OF(MBTweenBase, startFlexible, endFlexible, startPrefrred, endPrefrred, startMin, endMin, target)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

// Changes a colour of materials, for all that share them.
class MBTweenMaterialColor : public MBTweenBase {
public:
    std::vector<Link<Material>> materials;
    std::string colorShaderName;
    Color startColor, endColor;

    FIELDS_OF(MBTweenBase, materials, colorShaderName, startColor, endColor)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

// Changes an input of the shader for some renderers alone.
class MBTweenShader : public MBTweenBase {
public:
    std::vector<Link<Drawable>> renderers;
    std::string propertyName;

    FIELDS_OF(MBTweenBase, renderers, propertyName)
};

// Changes a colour of some renderers.
class MBTweenShaderColor : public MBTweenShader {
public:
    Color startColor, endColor;

    FIELDS_OF(MBTweenShader, startColor, endColor)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

// Changes a number of some renderers.
class MBTweenShaderFloat : public MBTweenShader {
public:
    float startParam = 0, endParam = 1;

    FIELDS_OF(MBTweenShader, startParam, endParam)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

// Shows one picture after the other.
class MBTweenSpriteAnimation : public MBTweenBase {
public:
    Link<Picture> targetImage;
    std::vector<Link<Sprite>> sprites;

    FIELDS_OF(MBTweenBase, targetImage, sprites)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

}  // namespace MBTweens
