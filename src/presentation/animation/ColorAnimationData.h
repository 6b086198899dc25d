/*
 * Describes one colour change: its length, the property it writes, its colours and its keyframes.
 * It holds no progress, so several animations can read the same data at once.
 */
#pragma once
#include "presentation/animation/IAnimationData.h"
#include "presentation/animation/KeyFrameAnimation.h"

// Picks the shader property: Tint writes _TintColor, Emission writes _EmissionColor.
enum class EColorType { Tint, Emission };
ENUM_NAMES(EColorType, Tint, Emission)

// Changes a colour. What isn't set is the colour that the renderer has.
class ColorAnimationData : public IAnimationData {
public:
    float Duration() const { return _duration; }
    EColorType ColorType() const { return _colorType; }
    bool HasStarColor() const { return _setStartColor; }
    const Color& StartColor() const { return _startColor; }
    bool HasEndColor() const { return _setEndColor; }
    const Color& EndColor() const { return _endColor; }
    const ::KeyFrameAnimation& KeyframeAnimation() const { return _keyframeAnimation; }

    FIELDS(_duration, _colorType, _setStartColor, _startColor, _setEndColor, _endColor, _keyframeAnimation)

private:
    // With 0 the elapsed share is 1 from the first update, so no division takes place.
    float _duration = 0;
    EColorType _colorType = EColorType::Tint;
    bool _setStartColor = false;
    Color _startColor;
    bool _setEndColor = false;
    Color _endColor;
    ::KeyFrameAnimation _keyframeAnimation;
};
