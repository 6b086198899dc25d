#include "engine/animation/tweens/Tween.h"

#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/animation/tweens/TweenAnimation.h"
#include "engine/scene/World.h"

namespace {
struct TweenTest : testing::Test {
    ~TweenTest() override { Tweens::Reset(); }

    static void Frame(double seconds = 0.1) {
        Clock::BeginFrame(seconds);
        Tweens::Advance();
    }
    static void Frames(int count) {
        for (int i = 0; i < count; ++i) Frame();
    }

    Engine engine{{.isHeadless = true, .seed = 1}};
    SceneObject& object = SceneObject::Create("object");
};
}  // namespace

TEST_F(TweenTest, GoesFromWhereItFindsTheObjectAndCallsOnceAtItsEnd) {
    int ends = 0;
    const Tween tween =
        Tween::LocalMoveTo(object, {10, 0, 0}, 0.5f).With(Ease::Linear).After(0.2f).Then([&] { ++ends; });
    Frames(1);
    object.SetLocalPosition({5, 0, 0});
    Frames(2);
    EXPECT_NEAR(object.LocalPosition().x, 6, 0.001);
    Frames(3);
    EXPECT_EQ(ends, 0);
    Frames(1);
    EXPECT_EQ(object.LocalPosition().x, 10);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(tween.IsAlive());
    tween.Complete();
    EXPECT_EQ(ends, 1);
}

TEST_F(TweenTest, CallbacksMayKillRestartAndDestroy) {
    float value = 0;
    int ends = 0;
    const auto count = [&] { ++ends; };
    const auto set = [&](float v) { value = v; };
    const Tween victim = Tween::Between(object, 0.f, 1.f, 1, set).Then(count);
    Tween::Between(object, 0.f, 1.f, 0.1f, [](float) {}).Then([&] {
        victim.Kill();
        Tween::Between(object, 0.f, 1.f, 0.1f, [](float) {}).Then([&] { object.Destroy(); });
    });
    Tween again = Tween::Between(object, 0.f, 1.f, 0.1f, [](float) {}).Kept();
    int rounds = 0;
    again.Then([&] {
        if (++rounds < 3) again.Restart();
    });
    Frames(20);
    EXPECT_LT(value, 0.5f);
    EXPECT_EQ(ends, 0);
    EXPECT_FALSE(victim.IsAlive());
    EXPECT_EQ(rounds, 2);  // its object went first
    EXPECT_FALSE(again.IsAlive());
}

TEST_F(TweenTest, PunchesEndWhereTheyBeganAndNeverOverlap) {
    object.SetLocalScale(Vec3(2));
    int ends = 0;
    Tween::PunchScale(object, Vec3(0.5f), 0.5f).Then([&] { ++ends; });
    Frame(0.05);
    EXPECT_GT(object.LocalScale().x, 2.2f);
    const Tween second = Tween::PunchScale(object, Vec3(0.5f), 0.5f).Then([&] { ++ends; });
    Frames(6);
    EXPECT_EQ(object.LocalScale(), Vec3(2));
    EXPECT_EQ(ends, 2);
    EXPECT_FALSE(second.IsAlive());

    const Tween killed = Tween::PunchScale(object, Vec3(0.5f), 0.5f);
    Frame(0.05);
    killed.Kill();
    EXPECT_EQ(object.LocalScale(), Vec3(2));
}

TEST_F(TweenTest, AuthoredOnesPlayBothWaysFromWhereTheyStand) {
    auto& panel = object.AddComponent<TweenAnimation>();
    ASSERT_TRUE(ReadFields(panel, ParseJson(R"({"tracks": {"position.x": [[0, 0], [1, 10, "Linear"]]}})").value()));
    int arrivals = 0;
    const Subscription subscription = panel.OnComplete().Subscribe([&] { ++arrivals; });
    const auto x = [&] { return object.LocalPosition().x; };
    panel.PlayForward();
    Frames(7);
    EXPECT_NEAR(x(), 7, 0.001);
    panel.PlayBackward();
    Frames(3);
    EXPECT_NEAR(x(), 4, 0.001);
    panel.PlayForward();
    Frames(20);
    EXPECT_EQ(x(), 10);
    EXPECT_EQ(arrivals, 1);
    panel.Rewind();
    panel.PlayForward();
    panel.PlayBackward();  // called back before it has moved
    Frames(5);
    EXPECT_EQ(x(), 0);
    panel.PlayBackward();
    Frames(20);
    EXPECT_EQ(x(), 0);
    EXPECT_FALSE(panel.IsPlaying());
    panel.Complete();
    panel.PlayBackward();
    panel.PlayForward();
    Frames(5);
    EXPECT_EQ(x(), 10);
    panel.Rewind();
    EXPECT_EQ(x(), 0);
    EXPECT_EQ(arrivals, 2);
}

TEST_F(TweenTest, RunsInRealTimeThroughAStoppedGame) {
    float scaled = 0, real = 0;
    Tween::Between(object, 0.f, 1.f, 1, [&](float v) { scaled = v; }).With(Ease::Linear);
    Tween::Between(object, 0.f, 1.f, 1, [&](float v) { real = v; })
        .With(Ease::Linear)
        .Repeated(0, Tween::Repeat::BackAndForth)
        .InRealTime();
    Clock::SetScale(0);
    Frames(16);
    Clock::SetScale(1);
    EXPECT_EQ(scaled, 0);
    EXPECT_NEAR(real, 0.4f, 0.001);
}
