/*
 * Keeps a record of start, end and original number for each live renderer, and counts time against
 * the data's duration.
 */
#pragma once
#include "presentation/animation/CommonAnimation.h"
#include "presentation/animation/NumberAnimationData.h"

// Lets something flash white for a moment.
class NumberAnimation : public CommonAnimation {
public:
    NumberAnimation(const std::vector<Link<Drawable>>& renderers, const NumberAnimationData& animationData);

    bool Running() const override { return _elapsedTime <= _animationData->Duration(); }
    void Update() override;
    void Override(const IAnimationData& animationData) override;
    void ResetToDefaultValues() override { EnableWhiteScale(false); }

private:
    void EnableWhiteScale(bool enable);

    // Points at the data without copying it, so the data must outlive the animation.
    const NumberAnimationData* _animationData;
    std::vector<AnimatedObject<float>> _animatedObjects;
};
