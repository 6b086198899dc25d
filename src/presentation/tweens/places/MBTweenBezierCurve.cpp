/*
 * Places an object in the world on a curve whose kind follows from the number of points.
 */
#include "presentation/tweens/places/MBTweenBezierCurve.h"

#include "presentation/animation/curves/Bezier.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenBezierCurve);

void MBTweenBezierCurve::UpdateTweenWithFactor(float factor) {
    const auto& p = bezierPoints;
    SceneObject& moved = target ? *target : Owner();
    // Four points make a cubic curve and three a quadratic one; with another number the object
    // stays put and each update logs a warning.
    if (p.size() == 4)
        moved.SetPosition(Bezier::GetPoint(p[0], p[1], p[2], p[3], factor));
    else if (p.size() == 3)
        moved.SetPosition(Bezier::GetPoint(p[0], p[1], p[2], factor));
    else
        Log::Warning("MBTweenBezierCurve: bezier points count should be 3 or 4!");
}

void MBTweenBezierCurve::Move(SceneObject& t, std::vector<Vec3> p, float d) {
    auto& tween = TweenOn<MBTweenBezierCurve>(t);
    tween.bezierPoints = std::move(p);
    // Set anew, so that a target from earlier use does not get moved instead.
    tween.target = t;
    tween.SetEndState(tween.delay, d);
}

}  // namespace MBTweens
