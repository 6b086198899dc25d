/*
 * Picks the animation class by the runtime type of the data; null or data of another kind fails
 * both casts and yields nullptr, so callers must check the result.
 */
#include "presentation/animation/flights/AnimationFactory.h"

#include "presentation/animation/flights/CurveFlight.h"
#include "presentation/animation/flights/TransformAnimationData.h"

std::unique_ptr<ITransformAnimation> AnimationFactory::CreateAnimation(const ITransformAnimationData* animationData) {
    if (const auto* bow = dynamic_cast<const BezierTransformAnimationData*>(animationData))
        return std::make_unique<BezierTransformAnimation>(*bow);
    if (const auto* spin = dynamic_cast<const KeyframeTransformAnimationData*>(animationData))
        return std::make_unique<KeyFrameYRotationAnimation>(*spin);
    return nullptr;
}
