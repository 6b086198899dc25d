/*
 * Declares the colour kind of CommonAnimation, whose length comes from its data and whose progress
 * comes from the base class.
 */
#pragma once
#include "presentation/animation/ColorAnimationData.h"
#include "presentation/animation/CommonAnimation.h"

// Tints something or lets it glow for a moment.
class ColorAnimation : public CommonAnimation {
public:
    ColorAnimation(const std::vector<Link<Drawable>>& renderers, const ColorAnimationData& animationData);

    // The end itself still counts, so even a duration of 0 gets a first update.
    bool Running() const override { return _elapsedTime <= _animationData->Duration(); }
    void Update() override;
    void Override(const IAnimationData& animationData) override;
    void ResetToDefaultValues() override;

private:
    Color CurrentColor(const Drawable& renderer) const;
    void FindAnimatedObjects();

    // Borrowed and never null, since the constructor and Override both take a reference.
    const ColorAnimationData* _animationData;
    std::vector<AnimatedObject<Color>> _animatedObjects;
};
