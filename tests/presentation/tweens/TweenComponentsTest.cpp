#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/ui/CanvasGroup.h"
#include "presentation/tweens/LookTweens.h"
#include "presentation/tweens/MBTweenAnimation.h"
#include "presentation/tweens/PlaceTweens.h"

using namespace MBTweens;

namespace {
struct TweenComponentsTest : testing::Test {
    void Frames(int count, double seconds = 0.1) {
        for (int i = 0; i < count; ++i) engine.Frame(seconds);
    }
    Subscription Count(Subject<>& event, int& count) {
        return event.Subscribe([&count] { ++count; });
    }

    Engine engine{{.isHeadless = true, .seed = 1}};
    SceneObject& object = SceneObject::Create("object");
};

struct AtQuarter {
    float in, out, inOut;
};
}  // namespace

TEST(EasingTest, FollowsItsCurve) {
    const std::map<EasingType, AtQuarter> atQuarter{
        {EasingType::Step, {0, 0, 0}},
        {EasingType::Linear, {0.25f, 0.25f, 0.25f}},
        {EasingType::Sine, {0.0761f, 0.3827f, 0.1464f}},
        {EasingType::Quadratic, {0.0625f, 0.4375f, 0.125f}},
        {EasingType::Cubic, {0.0156f, 0.5781f, 0.0625f}},
        {EasingType::Quintic, {0.00098f, 0.7627f, 0.0156f}},
    };
    for (const auto& [type, expected] : atQuarter) {
        EXPECT_NEAR(Easing::EaseIn(0.25, type), expected.in, 1e-4) << int(type);
        EXPECT_NEAR(Easing::EaseOut(0.25, type), expected.out, 1e-4) << int(type);
        EXPECT_NEAR(Easing::EaseInOut(0.25, type), expected.inOut, 1e-4) << int(type);
    }
    EXPECT_NEAR(Easing::Ease(0.25, -0.5f, EasingType::Quadratic), 0.34375f, 1e-5);
    EXPECT_THROW(Easing::EaseIn(0.25, EasingType(7)), std::logic_error);
}

TEST_F(TweenComponentsTest, ATweenWaitsMovesAndArrivesOnce) {
    auto& tween = MBTweenPosition::MoveTo(object, {10, 0, 0}, 1, 0.25f);
    int arrivals = 0, starts = 0;
    const Subscription arrived = Count(tween.OnEndStateSet, arrivals);
    const Subscription started = Count(tween.OnBeginStateSetStarted, starts);
    Frames(2);
    EXPECT_EQ(object.LocalPosition().x, 0);
    Frames(1);  // the delay ends, and the whole frame counts
    EXPECT_NEAR(object.LocalPosition().x, 1, 1e-4);
    Frames(4);
    tween.SetBeginState(0, 1);  // turns around where it is
    Frames(1);
    EXPECT_NEAR(object.LocalPosition().x, 4, 1e-4);
    tween.SetEndState(0, 1);
    Frames(8);
    EXPECT_TRUE(tween.IsInEndState());
    EXPECT_EQ(object.LocalPosition().x, 10);
    EXPECT_EQ(arrivals, 1);
    EXPECT_EQ(starts, 1);
}

TEST_F(TweenComponentsTest, ALoopNeverArrives) {
    auto& tween = object.AddComponent<MBTweenRotationEulers>();
    tween.endRotation = {0, 0, 720};
    tween.looping = LoopType::PingPong;
    int arrivals = 0, starts = 0;
    const Subscription arrived = Count(tween.OnEndStateSet, arrivals), back = Count(tween.OnBeginStateSet, arrivals);
    const Subscription started = Count(tween.OnEndStateSetStarted, starts);
    tween.SetEndState(0, 0.35f);
    Frames(20);
    EXPECT_EQ(arrivals, 0);
    EXPECT_EQ(starts, 3);
}

TEST_F(TweenComponentsTest, ASmoothPassBeginsWhereThePropertyStands) {
    auto& tween = object.AddComponent<MBTweenScale>();
    tween.startScale = Vec3(1);
    tween.endScale = Vec3(3);
    tween.smooth = true;
    object.SetLocalScale(Vec3(2));
    tween.SetEndState(0, 1);
    Frames(1);
    EXPECT_NEAR(object.LocalScale().x, 2.2f, 1e-4);
}

TEST_F(TweenComponentsTest, AuthoredToMoveAPartOfTheInterfaceItUsesItsAnchors) {
    auto& moved = RectTransform::Of(SceneObject::Create("moved", &object));
    object.SetActive(false);
    auto& tween = object.AddComponent<MBTweenPosition>();
    tween.target = moved.Owner();
    tween.endPosition = {100, 0, 0};
    tween.playOnAwake = true;
    object.SetActive(true);
    Frames(5);
    EXPECT_EQ(moved.anchoredPosition, Vec2(100, 0));
}

// A screen waits for its group; a tween without length must not keep it waiting.
TEST_F(TweenComponentsTest, AGroupShowsAndHidesAsOne) {
    SceneObject& root = SceneObject::Create("root", &object);
    auto& fade = root.AddComponent<MBTweenCanvasGroup>();
    fade.target = root.AddComponent<CanvasGroup>();
    auto& turn = SceneObject::Create("turn", &root).AddComponent<MBTweenRotation>();
    turn.endRotation = {0, 0, 90};
    turn.duration = 0;
    auto& group = object.AddComponent<MBTweenAnimation>();
    const ReadStyle style{.findObject = [&](std::string_view name) { return name == "root" ? &root : &turn.Owner(); }};
    FieldsOf<MBTweenAnimation>().Read(
        &group,
        json::object{
            {"rootToDeactivate", "root"},
            {"tweens", json::array{json::object{{"tween", "root"}}, json::object{{"tween", "turn"}, {"delay", 0.2}}}}},
        style);
    int shown = 0, hidden = 0;
    const Subscription ends = Count(group.OnEndStateSetEvent(), shown);
    const Subscription begins = Count(group.OnBeginStateSetEvent(), hidden);

    group.SetBeginStateImmediately();
    EXPECT_FALSE(root.IsActive());
    group.SetEndState(0);
    EXPECT_TRUE(root.IsActive());
    Frames(10);
    EXPECT_EQ(shown, 1);
    EXPECT_TRUE(group.IsInEndState());
    EXPECT_EQ(fade.target->alpha, 1);

    group.SetBeginState(0);
    Frames(10);
    EXPECT_EQ(hidden, 1);
    EXPECT_FALSE(root.IsActive());
}
