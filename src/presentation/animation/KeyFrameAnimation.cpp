/*
 * Reads a value off a keyed curve by finding the pair of keys around the asked share of time and
 * blending between them.
 */
#include "presentation/animation/KeyFrameAnimation.h"

#include "engine/base/Math.h"

float KeyFrameAnimation::GetCurrentValue(float animationProportion) const {
    if (_keyFrames.empty()) return 0;
    if (animationProportion >= 1 || _keyFrames.size() == 1) return _keyFrames.back()._value;
    const int index = GetCurrentKeyFrameIndex(animationProportion);
    const AnimationKeyFrame &from = _keyFrames[index], &to = _keyFrames[index + 1];
    // Two keys at the same share make a jump: the length is 0, so the later value is taken instead
    // of dividing by it.
    const float length = to._animationProportion - from._animationProportion;
    return length <= 0 ? to._value
                       : Lerp(from._value, to._value, (animationProportion - from._animationProportion) / length);
}

int KeyFrameAnimation::GetCurrentKeyFrameIndex(float animationProportion) const {
    for (std::size_t i = 1; i < _keyFrames.size(); ++i)
        if (animationProportion <= _keyFrames[i]._animationProportion) return int(i) - 1;
    return 0;
}
