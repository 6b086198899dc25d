/*
 * Blends one colour property of some renderers from a start to an end colour, then gives back what
 * they had. Each living renderer has an entry with its start, end and original colour, and Update
 * writes to the renderer's own properties, so the shared material stays unchanged. When the time
 * is up the entries are cleared, and a later Override gathers them afresh.
 */
#include "presentation/animation/ColorAnimation.h"

namespace {
ShaderProperty PropertyOf(EColorType type) {
    static const ShaderProperty kTint = "_TintColor", kEmission = "_EmissionColor";
    return type == EColorType::Tint ? kTint : kEmission;
}
}  // namespace

// Keeps a pointer to the data, which must live as long as the animation or until Override replaces
// it.
ColorAnimation::ColorAnimation(const std::vector<Link<Drawable>>& renderers, const ColorAnimationData& animationData)
    : CommonAnimation(EAnimationType::Color, renderers, PropertyOf(animationData.ColorType())),
      _animationData(&animationData) {
    FindAnimatedObjects();
}

void ColorAnimation::FindAnimatedObjects() {
    for (const Link<Drawable>& renderer : Renderers) {
        if (!renderer) continue;
        const Color current = CurrentColor(*renderer);
        _animatedObjects.push_back({renderer, _animationData->HasStarColor() ? _animationData->StartColor() : current,
                                    _animationData->HasEndColor() ? _animationData->EndColor() : current, current});
    }
}

Color ColorAnimation::CurrentColor(const Drawable& renderer) const {
    // A value set on the renderer itself wins over the shared material, so a colour written by an
    // earlier animation is the one found here.
    if (renderer.Properties().Has(_colorName) || !renderer.SharedMaterial())
        return renderer.Properties().GetColor(_colorName);
    return renderer.SharedMaterial()->properties.GetColor(_colorName);
}

void ColorAnimation::Update() {
    _elapsedTime += Clock::Delta();
    const float value = _animationData->KeyframeAnimation().GetCurrentValue(ElapsedShare(_animationData->Duration()));
    for (const AnimatedObject<Color>& object : _animatedObjects)
        if (object.Renderer)
            object.Renderer->Properties().SetColor(_colorName, Lerp(object.StartValue, object.EndValue, value));
    // The last step can overshoot: 0.6 of a duration of 0.5 is a share of 1.2. The original colour
    // replaces that result within this same call.
    if (!Running()) ResetToDefaultValues();
}

void ColorAnimation::Override(const IAnimationData& animationData) {
    _elapsedTime = 0;
    _animationData = &dynamic_cast<const ColorAnimationData&>(animationData);
    if (_animatedObjects.empty()) return FindAnimatedObjects();  // it had ended
    // The original is kept from the first start. Stopped halfway from white to red, a renderer
    // goes on from pink but still ends in white.
    for (AnimatedObject<Color>& object : _animatedObjects)
        if (object.Renderer)
            object.Override(
                _animationData->HasStarColor() ? _animationData->StartColor() : CurrentColor(*object.Renderer),
                _animationData->HasEndColor() ? _animationData->EndColor() : object.OriginalValue);
}

void ColorAnimation::ResetToDefaultValues() {
    for (const AnimatedObject<Color>& object : _animatedObjects)
        if (object.Renderer) object.Renderer->Properties().SetColor(_colorName, object.OriginalValue);
    // With no entries left a second reset does nothing, and Override can tell that the animation
    // had ended.
    _animatedObjects.clear();
}
