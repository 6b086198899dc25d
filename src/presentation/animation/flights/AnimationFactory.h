#pragma once
#include <memory>

class ITransformAnimation;
class ITransformAnimationData;

// Knows the flight that belongs to each kind of flight data.
class AnimationFactory {
public:
    // The flight that the data describes; none for no data.
    static std::unique_ptr<ITransformAnimation> CreateAnimation(const ITransformAnimationData* animationData);
};
