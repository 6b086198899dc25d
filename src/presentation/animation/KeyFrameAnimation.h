#pragma once
#include <vector>

#include "engine/data/FieldTable.h"

// A value at a share of an animation's time.
struct AnimationKeyFrame {
    float _animationProportion = 0;
    float _value = 0;
    FIELDS(_animationProportion, _value)
};

// A curve of straight lines between its keys, which stand in the order of time.
class KeyFrameAnimation {
public:
    KeyFrameAnimation() = default;
    explicit KeyFrameAnimation(std::vector<AnimationKeyFrame> keyFrames) : _keyFrames(std::move(keyFrames)) {}

    float GetCurrentValue(float animationProportion) const;  // 0 without keys
    int GetCurrentKeyFrameIndex(float animationProportion) const;

    FIELDS(_keyFrames)

private:
    std::vector<AnimationKeyFrame> _keyFrames;
};
