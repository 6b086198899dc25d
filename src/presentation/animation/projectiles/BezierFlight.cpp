/*
 * Moves its owner along a bow over a set time, one placement a frame, and calls back on arrival.
 */
#include "presentation/animation/projectiles/BezierFlight.h"

#include "presentation/animation/curves/Bezier.h"

void BezierFlight::MoveUnder(SceneObject& parent, bool keepsLocalScale) {
    const Vec3 scale = Owner().LocalScale();
    Owner().SetParent(&parent, Keep::World);
    // Keeping the world pose can change the local scale, so the old numbers are put back.
    if (keepsLocalScale) Owner().SetLocalScale(scale);
    Owner().SetLocalPosition({Owner().LocalPosition().x, Owner().LocalPosition().y, 0});
}

void BezierFlight::Place(const Way& way, const Vec3& position) {
    if (way.isLocal)
        Owner().SetLocalPosition(position);
    else
        Owner().SetPosition(position);
}

Routine BezierFlight::FlyRoutine(Way way, Call onArrival) {
    if (way.fx) way.fx->Play();
    const double start = Clock::Now();
    // Copied, so a later ChangeTime does not affect this flight.
    const float duration = _timeToReachDestination;
    for (float elapsed = 0; elapsed < duration; elapsed = float(Clock::Now() - start)) {
        const float share = elapsed / duration;
        Place(way, Bezier::GetPoint(way.start, way.control, way.end, way.curve ? way.curve->Evaluate(share) : share));
        co_await NextFrame();
    }
    if (way.fx) way.fx->Stop();
    // The loop stops short of a share of 1, so the end is set exactly; a duration of zero comes
    // straight here.
    Place(way, way.end);
    if (onArrival) onArrival();
}
