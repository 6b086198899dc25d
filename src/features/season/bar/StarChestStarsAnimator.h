#pragma once
#include <functional>
#include <vector>

#include "engine/animation/AnimationCurve.h"
#include "engine/ui/RectTransform.h"

class FlyingToTargetUIElement;

// Lets the stars of a won level appear before the player, one after the other, and then fly to where they are counted.
class StarChestStarsAnimator : public Component {
public:
    // Tells of each that arrives, and whether it was one more than the needed ones.
    void SpawnEarnedStars(int count, int neededStars, RectTransform& icon, std::function<void(bool crash)> onFinished);

    FIELDS(initialSpawnTransform, starSpawnTransforms, starsInitialAnimationTime, starsFlyAnimationDelay,
           starsFlyAnimationTime, starsAnimationDelay, toTargetUIElementTemplate, showAnimationPositionCurve)

private:
    Vec2 PointOf(RectTransform& place) const;
    void StartInitialAnimationForStar(FlyingToTargetUIElement& star, std::size_t index, std::function<void()> onThere);

    Link<RectTransform> initialSpawnTransform;             // where they come from
    std::vector<Link<RectTransform>> starSpawnTransforms;  // where each shows itself
    float starsInitialAnimationTime = 0.4f, starsFlyAnimationDelay = 0.3f, starsFlyAnimationTime = 0.6f;
    std::vector<float> starsAnimationDelay;
    Link<FlyingToTargetUIElement> toTargetUIElementTemplate;
    AnimationCurve showAnimationPositionCurve = Ease::OutBack;
};
