#pragma once
#include "presentation/animation/IAnimationData.h"
#include "presentation/animation/KeyFrameAnimation.h"

enum class ENumberColorType { WhiteScale };
ENUM_NAMES(ENumberColorType, WhiteScale)

// Changes a number of a shader, like how white a ball is. What isn't set is the number that the renderer has.
class NumberAnimationData : public IAnimationData {
public:
    float Duration() const { return _duration; }
    bool HasStarNumber() const { return _setStartNumber; }
    float StartNumber() const { return _startNumber; }
    bool HasEndNumber() const { return _setEndNumber; }
    float EndNumber() const { return _endNumber; }
    ENumberColorType NumberColorType() const { return _numberColorType; }
    const ::KeyFrameAnimation& KeyframeAnimation() const { return _keyframeAnimation; }

    FIELDS(_duration, _setStartNumber, _startNumber, _setEndNumber, _endNumber, _numberColorType, _keyframeAnimation)

private:
    float _duration = 0;
    bool _setStartNumber = false;
    float _startNumber = 0;
    bool _setEndNumber = false;
    float _endNumber = 0;
    ENumberColorType _numberColorType = ENumberColorType::WhiteScale;
    ::KeyFrameAnimation _keyframeAnimation;
};
