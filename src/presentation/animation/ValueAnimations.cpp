/*
 * Evaluates keyed curves and uses them to blend shader colours and numbers on renderers over time.
 * Both kinds of animation record a start, an end and an original value per renderer when they are
 * built; then each Update adds the frame's time, asks the curve for a blend and writes the result
 * to the renderer's own properties. The Update that passes the duration also resets the look.
 * Override restarts the clock with new data and keeps the recorded originals while the animation
 * still runs.
 */
#include "presentation/animation/ValueAnimations.h"

#include "engine/base/Math.h"

// With keys of 0 at 0, 1 at 0.5 and 0 at 1, a share of 0.75 falls in the second pair, is halfway
// through it and gives 0.5.
float KeyFrameAnimation::GetCurrentValue(float animationProportion) const {
    if (_keyFrames.empty()) return 0;
    if (animationProportion >= 1 || _keyFrames.size() == 1) return _keyFrames.back()._value;
    const int index = GetCurrentKeyFrameIndex(animationProportion);
    const AnimationKeyFrame &from = _keyFrames[index], &to = _keyFrames[index + 1];
    const float length = to._animationProportion - from._animationProportion;
    return length <= 0 ? to._value
                       : Lerp(from._value, to._value, (animationProportion - from._animationProportion) / length);
}

int KeyFrameAnimation::GetCurrentKeyFrameIndex(float animationProportion) const {
    for (std::size_t i = 1; i < _keyFrames.size(); ++i)
        if (animationProportion <= _keyFrames[i]._animationProportion) return int(i) - 1;
    return 0;
}

namespace {
ShaderProperty PropertyOf(EColorType type) {
    static const ShaderProperty kTint = "_TintColor", kEmission = "_EmissionColor";
    return type == EColorType::Tint ? kTint : kEmission;
}
}  // namespace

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
    // A value set on the renderer itself wins over the one in its shared material, which counts
    // while the renderer has none of its own.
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
    // A duration of 0.5 with steps of 0.2 passes its end at 0.6, so that call writes the last
    // key's blend and puts the original colour back at once.
    if (!Running()) ResetToDefaultValues();
}

void ColorAnimation::Override(const IAnimationData& animationData) {
    _elapsedTime = 0;
    // The cast throws std::bad_cast when the data is of another kind, so the caller has to match
    // it to Type().
    _animationData = &dynamic_cast<const ColorAnimationData&>(animationData);
    if (_animatedObjects.empty()) return FindAnimatedObjects();  // it had ended
    // The original colour stays untouched here, so a second flash during the first still ends in
    // the look from before both.
    for (AnimatedObject<Color>& object : _animatedObjects)
        if (object.Renderer)
            object.Override(
                _animationData->HasStarColor() ? _animationData->StartColor() : CurrentColor(*object.Renderer),
                _animationData->HasEndColor() ? _animationData->EndColor() : object.OriginalValue);
}

void ColorAnimation::ResetToDefaultValues() {
    for (const AnimatedObject<Color>& object : _animatedObjects)
        if (object.Renderer) object.Renderer->Properties().SetColor(_colorName, object.OriginalValue);
    // Emptied so that further updates write nothing and a later Override reads the renderers
    // afresh.
    _animatedObjects.clear();
}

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
    const bool hadEnded = !Running();
    _elapsedTime = 0;
    _animationData = &dynamic_cast<const NumberAnimationData&>(animationData);
    for (AnimatedObject<float>& object : _animatedObjects)
        if (object.Renderer)
            object.Override(_animationData->HasStarNumber() ? _animationData->StartNumber()
                                                            : object.Renderer->Properties().GetFloat(_colorName),
                            _animationData->HasEndNumber() ? _animationData->EndNumber() : object.OriginalValue);
    // A running effect is left as it is, because switching it on again would write 0 into the
    // force for a moment.
    if (hadEnded) EnableWhiteScale(true);
}

void NumberAnimation::EnableWhiteScale(bool enable) {
    for (const AnimatedObject<float>& object : _animatedObjects) {
        if (!object.Renderer) continue;
        object.Renderer->Properties().SetFloat(kWhiteScaleEnabled, enable);
        // Zero in both cases; after switching on, Update fills in the blended number.
        object.Renderer->Properties().SetFloat(kWhiteScaleForce, 0);
    }
}
