/*
 * Moves an icon along a curved path inside its parent, reports its arrival and destroys it.
 * FlyToTarget places it at the start and launches Fly, which calls Show for each frame with the
 * share of the time that has passed. EarnedBow gives the path and draws its bend at random when it
 * is made, so one bow has to serve a whole flight.
 */
#include "economy/rewards/flights/FlyingToTargetUIElement.h"

#include "engine/base/Random.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Picture.h"
#include "presentation/animation/curves/Bezier.h"

REGISTER_COMPONENT(FlyingToTargetUIElement);

EarnedBow::EarnedBow(const Vec3& from, const Vec3& to) : _from(from), _to(to) {
    const Vec3 way = to - from;
    // Turning the way by a right angle and halving it puts the bend to the right: from (0, 0) to
    // (0, 100) the middle is at x 50 and y between 30 and 70.
    _middle = from + way * Random::Range(0.3f, 0.7f) + Vec3(way.y, -way.x, 0) * 0.5f;
}

Vec3 EarnedBow::At(float share) const { return Bezier::GetPoint(_from, _middle, _to, share); }

void FlyingToTargetUIElement::FlyToTarget(const Vec3& initialPos, const Vec3& targetPos, float flyTime, float delay,
                                          float destroyDelay, std::function<void()> onFinished) {
    _onCompleted = std::move(onFinished);
    const EarnedBow bow(initialPos, targetPos);
    // Before the delay, so that a waiting icon already stands at its start.
    Show(bow, 0);
    Fly(bow, flyTime, delay, destroyDelay);
}

void FlyingToTargetUIElement::Show(const EarnedBow& bow, float share) {
    const Vec3 point = bow.At(animationCurve.Evaluate(share));
    auto& place = RectTransform::Of(Owner());
    place.anchoredPosition = Vec2(point);
    place.Place();
    Vec3 position = Owner().LocalPosition();
    // The anchored position has only x and y, so the depth is set once the rectangle is placed.
    position.z = point.z;
    Owner().SetLocalPosition(position);
    Owner().SetLocalScale(Vec3(scaleCurve.Evaluate(share)));
}

// The bow is taken by value, since the routine goes on after FlyToTarget and its local bow are
// gone.
Routine FlyingToTargetUIElement::Fly(EarnedBow bow, float flyTime, float delay, float destroyDelay) {
    if (delay > 0) co_await Seconds(delay);
    for (const double start = Clock::Now(); Clock::Now() - start < flyTime; co_await NextFrame())
        Show(bow, float(Clock::Now() - start) / flyTime);
    // The loop ends before it shows the full share. With a flyTime of 0 it doesn't run at all, and
    // the icon goes straight to its target.
    Show(bow, 1);
    if (const auto onCompleted = std::exchange(_onCompleted, {})) onCompleted();
    if (destroyDelay > 0) co_await Seconds(destroyDelay);
    Owner().Destroy();
}

void FlyingToTargetUIElement::OnDisable() {
    if (std::exchange(NeedDestroyOnDisable, false)) Owner().Destroy();
}
