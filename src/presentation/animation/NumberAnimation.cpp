/*
 * Drives one shader number on a set of renderers from a start to an end value, with the curve as
 * the blend. The constructor notes the numbers and switches the white effect on, Update moves it
 * on by the frame's time, and once the duration has passed the effect is switched off. Override
 * starts the clock again with other data on the same renderers.
 */
#include "presentation/animation/NumberAnimation.h"

namespace {
const ShaderProperty kWhiteScaleForce = "_WhiteScaleForce", kWhiteScaleEnabled = "_WhiteScaleEnabled";
}

NumberAnimation::NumberAnimation(const std::vector<Link<Drawable>>& renderers, const NumberAnimationData& animationData)
    : CommonAnimation(EAnimationType::Number, renderers, kWhiteScaleForce), _animationData(&animationData) {
    for (const Link<Drawable>& renderer : Renderers) {
        if (!renderer) continue;
        const float current = renderer->Properties().GetFloat(_colorName);
        _animatedObjects.push_back({renderer, animationData.HasStarNumber() ? animationData.StartNumber() : current,
                                    animationData.HasEndNumber() ? animationData.EndNumber() : current, current});
    }
    // Has to follow the loop, because it sets the force to 0 and the loop must read the number
    // before that.
    EnableWhiteScale(true);
}

void NumberAnimation::Update() {
    _elapsedTime += Clock::Delta();
    const float value = _animationData->KeyframeAnimation().GetCurrentValue(ElapsedShare(_animationData->Duration()));
    for (const AnimatedObject<float>& object : _animatedObjects)
        if (object.Renderer)
            object.Renderer->Properties().SetFloat(_colorName, Lerp(object.StartValue, object.EndValue, value));
    if (!Running()) ResetToDefaultValues();
}

void NumberAnimation::Override(const IAnimationData& animationData) {
    // Asked before the clock and the data change, since Running() depends on both.
    const bool hadEnded = !Running();
    _elapsedTime = 0;
    _animationData = &dynamic_cast<const NumberAnimationData&>(animationData);
    for (AnimatedObject<float>& object : _animatedObjects)
        if (object.Renderer)
            object.Override(_animationData->HasStarNumber() ? _animationData->StartNumber()
                                                            : object.Renderer->Properties().GetFloat(_colorName),
                            _animationData->HasEndNumber() ? _animationData->EndNumber() : object.OriginalValue);
    if (hadEnded) EnableWhiteScale(true);
}

void NumberAnimation::EnableWhiteScale(bool enable) {
    for (const AnimatedObject<float>& object : _animatedObjects) {
        if (!object.Renderer) continue;
        object.Renderer->Properties().SetFloat(kWhiteScaleEnabled, enable);
        object.Renderer->Properties().SetFloat(kWhiteScaleForce, 0);
    }
}
