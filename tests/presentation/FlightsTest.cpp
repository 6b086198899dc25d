/*
 * Checks that things in flight land exactly on their target, at the right time, and call back
 * once. The fixture's object hangs under a parent, so local and world targets can be told apart,
 * and arrive counts the landings. Flights advance only while Pass runs frames, so time is exact to
 * a step of 0.05. The last two tests need no frames: they check the spread of a burst and the
 * curve mathematics directly.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/assets/FieldReader.h"
#include "presentation/animation/curves/Bezier.h"
#include "presentation/animation/curves/BezierSpline.h"
#include "presentation/animation/curves/Curver.h"
#include "presentation/animation/flights/ExplosionTransformAnimation.h"
#include "presentation/animation/flights/TransformAnimator.h"
#include "presentation/animation/projectiles/Projectiles.h"

namespace {
struct FlightsTest : testing::Test {
    void Pass(double seconds) {
        // The small margin keeps rounding in the sum from adding a frame: 0.7 seconds is 14 steps.
        for (double passed = 0; passed < seconds - 0.001; passed += 0.05) engine.Frame(0.05);
    }
    template <class T>
    static void Read(T& value, const char* fields) {
        FieldReader("a test", {}).Read(FieldsOf<T>(), &value, json::parse(fields).as_object());
    }
    static void ExpectNear(const Vec3& a, const Vec3& b) { EXPECT_LT(glm::distance(a, b), 0.001) << a.x << " " << a.y; }

    Engine engine{{.isHeadless = true, .seed = 1}};
    SceneObject& parent = SceneObject::Create("parent");
    SceneObject& object = SceneObject::Create("object", &parent);
    int arrivals = 0;
    std::function<void()> arrive = [this] { ++arrivals; };
};
}  // namespace

TEST_F(FlightsTest, EndsExactlyWhereAndWhenItShouldAndSaysSoOnce) {
    // The movement curve ends at 0.8 and the depth curve at -7. The object must still land fully
    // on x and y, but its z comes from the depth curve and not from the target.
    BezierTransformAnimationData bow;
    Read(bow, R"({"_bezierDownRandomRangeValues": [1, 3], "_projectileAnimationData":
        {"_timeToReachDestination": 0.5, "_movementCurve": [[0, 0], [1, 0.8]], "_destinationZ": [[0, 0], [1, -7]]}})");
    TransformAnimator& animator = object.AddComponent<TransformAnimator>();
    // The extra 0.25 lengthens the flight from 0.5 to 0.75 seconds, so it is still under way at
    // 0.7 and done at 0.8.
    animator.StartAnimationTimeExtended(object, {4, 2, 0}, &bow, arrive, 0.25f);
    Pass(0.7);
    EXPECT_EQ(arrivals, 0);
    EXPECT_LT(object.LocalPosition().y, 2);
    Pass(0.1);
    EXPECT_EQ(arrivals, 1);
    ExpectNear(object.LocalPosition(), {4, 2, -7});

    animator.StartAnimationWithDelay(object, {0, 0, 0}, &bow, 0.3f, arrive);
    // Lands at 0.5 seconds and clears everything from inside its own callback, while the delayed
    // flight would need 0.3 + 0.5 = 0.8.
    animator.StartAnimation(object, {1, 0, 0}, &bow, [&] { animator.ClearAllAnimations(); });
    Pass(2);
    EXPECT_EQ(arrivals, 1);  // the delayed one was cleared on its way
}

TEST_F(FlightsTest, FeedbacksArriveOnceAtTheirDestination) {
    // With the parent off the origin, world and local positions differ. The first and third
    // projectiles aim at world points, the second and fourth at points local to the parent.
    parent.SetPosition({3, 0, 0});
    object.AddComponent<SimplifiedBezierPathProjectile>().GoToDestination({5, 5, 2}, arrive, 0.4f);
    Pass(0.35);
    EXPECT_EQ(arrivals, 0);
    Pass(0.1);
    ExpectNear(object.Position(), {5, 5, 2});

    object.AddComponent<BezierPathProjectile>().GoToDestination({1, 2, -150}, parent, arrive, 0.4f);
    Pass(0.45);
    ExpectNear(object.LocalPosition(), {1, 2, -150});

    object.AddComponent<Projectile>().GoToDestination({-2, 1, 0}, parent, arrive, 2);
    Pass(2.05);
    ExpectNear(object.Position(), {-2, 1, 0});

    object.AddComponent<ProjectileEffect>().GoToDestination({7, 7, 0}, parent, arrive);
    Pass(1);
    ExpectNear(object.LocalPosition(), {7, 7, 0});
    EXPECT_EQ(arrivals, 4);
}

TEST_F(FlightsTest, WhatBurstsApartLandsEvenlyAndWithinTheLimits) {
    const Rect wide{-100, -100, 200, 200}, fromCenter{0, -100, 100, 200};
    const auto land = [](const char* fields, const Rect& limits) {
        ExplosionTransformAnimationData data;
        Read(data, fields);
        return ExplosionDestinationHelper(Vec3(0), data, limits).GetDestinations(std::vector<Vec3>(6, Vec3(0)));
    };
    const auto angle = [](const Vec3& point) { return glm::degrees(std::atan2(point.y, point.x)); };

    // A full circle is divided by the six points, 360 / 6 = 60, so that the last doesn't fall on
    // the first. An open arc is divided by its five gaps, 90 / 5 = 18, and reaches its end.
    EXPECT_NEAR(angle(land(R"({"_angleArc": 360, "_explosionRadius": 2})", wide)[1]), 60, 0.1);
    const auto quarter = land(R"({"_angleArc": 90, "_explosionRadius": 2})", wide);
    EXPECT_NEAR(angle(quarter[1]), 18, 0.1);
    EXPECT_NEAR(angle(quarter[5]), 90, 0.1);
    // From 45 the arc would run to 135 degrees, so its later half would land left of zero if the
    // limits didn't hold it back.
    for (const Vec3& point : land(R"({"_initialAngle": 45, "_angleArc": 90, "_explosionRadius": 2})", fromCenter))
        EXPECT_GE(point.x, 0);
}

TEST_F(FlightsTest, CurvesAndSplines) {
    const Vec3 a(0), b(1, 0, 0), c(2, 0, 0), d(3, 0, 0);
    // Progress past 1 is clamped, so the curve ends at its last point.
    EXPECT_EQ(Bezier::GetPoint(a, b, {5, 5, 0}, 1.5f), Vec3(5, 5, 0));
    EXPECT_NEAR(Bezier::GetBezierLength(a, b, c, d, Bezier::LENGTH_CALCULATION_EPSILON), 3, 0.001);
    // This arch has a length of exactly 6, between its chord of 3 and its control polygon of 9.
    EXPECT_NEAR(Bezier::GetBezierLength(a, {0, 3, 0}, {3, 3, 0}, d, 64), 6, 0.1);

    BezierSpline& spline = object.AddComponent<BezierSpline>();
    spline.AddCurve();
    parent.SetPosition({10, 0, 0});
    EXPECT_EQ(spline.CurveCount(), 2);
    // The control points lie at local x 1 to 7, and points are returned in world space: 10 + 7 =
    // 17. Progress 0.75 is the middle of the second curve, which runs from 4 to 7, so 10 + 5.5.
    ExpectNear(spline.GetPoint(1), {17, 0, 0});
    ExpectNear(spline.GetPoint(0.75f), {15.5f, 0, 0});
    ExpectNear(spline.GetDirection(0.3f), {1, 0, 0});
    spline.SetControlPointMode(3, BezierControlPointMode::Mirrored);
    // Point 3, at x 4, joins the two curves. Mirroring (5, 2) through it moves point 2 to (3, -2).
    spline.SetControlPoint(4, {5, 2, 0});
    ExpectNear(spline.GetControlPoint(2), {3, -2, 0});

    // A smoothness below one adds nothing and returns the two points; a smoothness of 3 turns
    // three points into nine.
    EXPECT_EQ(Curver::MakeSmoothCurve({a, d}, 0.3f), (std::vector<Vec3>{a, d}));
    EXPECT_EQ(Curver::MakeSmoothCurve({a, {1, 2, 0}, c}, 3).size(), 9u);
}
