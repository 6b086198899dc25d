/*
 * Tweens for how things look: opacity, colour, field of view, layout sizes, shader values and
 * sprites. UpdateTweenWithFactor blends between a start and an end and writes the result to the
 * target, which some of the tweens look up on first use. ChangeFOVTo and ChangeLayoutTo start from
 * the target's present values, so a new change sets out from wherever the last one had got to.
 */
#include "presentation/tweens/LookTweens.h"

#include "engine/render/drawables/MeshRenderer.h"
#include "engine/ui/graphics/Graphic.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenCanvasGroup);

float MBTweenCanvasGroup::GetFactor(bool startFactor) const {
    // Equal ends have no distance to divide by, so they are left to the base.
    if (!smooth || startAlpha == endAlpha) return MBTweenBase::GetFactor(startFactor);
    // Reads the progress back from the alpha that is there now: from 1 to 0.2, an alpha of 0.6
    // gives 0.4 / 0.8 = 0.5.
    return std::abs(startAlpha - target->alpha) / std::abs(endAlpha - startAlpha);
}

REGISTER_COMPONENT(MBTweenColor);

namespace {
const ShaderProperty kColor = "_Color";
}

void MBTweenColor::Awake() {
    FindTargets();
    MBTweenBase::Awake();
}

void MBTweenColor::FindTargets() {
    // Targets that are set or already found are kept. If nothing was found, the next update looks
    // again, so a graphic or material that comes later is still picked up.
    if (uiGraphicElement || !materials.empty()) return;
    const SceneObject& shown = target ? *target : Owner();
    uiGraphicElement = shown.GetComponent<Graphic>();
    const auto* renderer = shown.GetComponent<MeshRenderer>();
    // This is the shared material, so whatever else uses it changes colour too.
    if (renderer && renderer->SharedMaterial()) materials = {renderer->SharedMaterial()};
}

::Color MBTweenColor::Color() const {
    if (uiGraphicElement) return uiGraphicElement->color;
    // The first material speaks for all, since updates give them the same colour. Without any
    // target the end colour is the answer.
    return materials.empty() ? endColor : materials.front()->properties.GetColor(kColor);
}

void MBTweenColor::UpdateTweenWithFactor(float factor) {
    FindTargets();
    const ::Color color = Lerp(startColor, endColor, factor);
    if (uiGraphicElement) uiGraphicElement->color = color;
    for (const auto& material : materials) material->properties.SetColor(kColor, color);
}

REGISTER_COMPONENT(MBTweenFOV);

void MBTweenFOV::UpdateTweenWithFactor(float factor) {
    // Needs a camera on the owner when none is linked. Once found, it is kept.
    if (!target) target = Owner().GetComponent<Camera>();
    target->fieldOfView = Lerp(startFOV, endFOV, factor);
}

MBTweenFOV& MBTweenFOV::ChangeFOVTo(Camera& target, float fov, float duration) {
    auto& tween = TweenOn<MBTweenFOV>(target.Owner());
    // From 60 to 40, a factor of 0.25 gives 55.
    tween.startFOV = target.fieldOfView;
    tween.endFOV = fov;
    tween.SetEndState(0, duration);
    return tween;
}

REGISTER_COMPONENT(MBTweenLayoutElement);

void MBTweenLayoutElement::UpdateTweenWithFactor(float factor) {
    if (!target) target = Owner().GetComponent<LayoutElement>();
    const auto blend = [factor](Vec2& value, const Vec2& start, const Vec2& end) {
        // A size whose start and end agree isn't written at all, so a tween of one size leaves the
        // others to whoever sets them. If just one axis differs, both are written.
        if (!Approximately(start.x, end.x) || !Approximately(start.y, end.y)) value = Lerp(start, end, factor);
    };
    blend(target->flexible, startFlexible, endFlexible);
    blend(target->preferred, startPrefrred, endPrefrred);
    blend(target->least, startMin, endMin);
}

MBTweenLayoutElement& MBTweenLayoutElement::ChangeLayoutTo(LayoutElement& target, const Vec2& flex,
                                                           const Vec2& preffered, const Vec2& min, float duration) {
    // A size passed in with its present value stays out of the tween, because its start and end
    // are then equal.
    auto& tween = TweenOn<MBTweenLayoutElement>(target.Owner());
    tween.startFlexible = target.flexible;
    tween.endFlexible = flex;
    tween.startPrefrred = target.preferred;
    tween.endPrefrred = preffered;
    tween.startMin = target.least;
    tween.endMin = min;
    tween.SetEndState(0, duration);
    return tween;
}

REGISTER_COMPONENT(MBTweenMaterialColor);

void MBTweenMaterialColor::UpdateTweenWithFactor(float factor) {
    // Made from the field at each update, so a changed name takes effect with the next one.
    const ShaderProperty property(colorShaderName);
    for (const auto& material : materials) material->properties.SetColor(property, Lerp(startColor, endColor, factor));
}

REGISTER_COMPONENT(MBTweenShaderColor);

void MBTweenShaderColor::UpdateTweenWithFactor(float factor) {
    const ShaderProperty property(propertyName);
    // The colour goes into the renderer's properties and not into a material, as
    // MBTweenMaterialColor does it.
    for (const auto& renderer : renderers)
        renderer->Properties().SetColor(property, Lerp(startColor, endColor, factor));
}

REGISTER_COMPONENT(MBTweenShaderFloat);

void MBTweenShaderFloat::UpdateTweenWithFactor(float factor) {
    // Works as in MBTweenShaderColor, with a number in place of the colour.
    const ShaderProperty property(propertyName);
    for (const auto& renderer : renderers)
        renderer->Properties().SetFloat(property, Lerp(startParam, endParam, factor));
}

REGISTER_COMPONENT(MBTweenSpriteAnimation);

// At its very end it is back at the first one.
void MBTweenSpriteAnimation::UpdateTweenWithFactor(float factor) {
    if (sprites.empty()) return;
    // With four sprites, 0.5 gives index 2, and 1 gives 4, which is past the end and becomes 0.
    // Negative factors are raised to 0 first, because converting a negative float to an unsigned
    // type is undefined.
    const auto index = std::size_t(std::max(0.f, factor * float(sprites.size())));
    targetImage->sprite = sprites[index < sprites.size() ? index : 0];
}

}  // namespace MBTweens
