#include "shooter/input/GameplayInput.h"

#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"

namespace {
struct GameplayInputTest : testing::Test {
    GameplayInputTest() { Input::SetScreen({1000, 2000}, 200); }
    bool Frame() {
        engine.Frame(1 / 60.0);
        return input.UpdateInput();
    }
    // What one finger does, frame by frame, until it lifts.
    bool Shoots(const std::vector<Vec2>& places) {
        for (const Vec2& place : places) {
            place == places.front() ? Input::Press(0, place) : Input::Move(0, place);
            Frame();
        }
        Input::Release(0);
        Frame();
        Frame();
        input.ConsumeSwipe();
        return input.ConsumeShoot();
    }

    Engine engine{{.isHeadless = true}};
    GameplayInput input;
};
}  // namespace

TEST_F(GameplayInputTest, ShootsWhereTheFingerLifts) {
    struct Case {
        std::vector<Vec2> places;
        bool shoots;
        const char* what;
    };
    for (const Case& c : std::vector<Case>{
             {{{500, 1000}}, true, "a tap"},
             {{{500, 1000}, {600, 1000}, {700, 1000}}, true, "a drag"},
             {{{500, 1000}, {20, 1000}}, false, "off the left side"},
             {{{500, 1000}, {980, 1000}}, false, "off the right side"},
             {{{500, 1000}, {500, 30}}, false, "off the lower edge"},
             {{{500, 1000}, {500, 1970}}, false, "off the upper edge"},
             {{{500, 1500}, {500, 1100}, {500, 700}}, true, "a flick"},
         })
        EXPECT_EQ(Shoots(c.places), c.shoots) << c.what;

    Input::Press(0, {500, 1000});
    Frame();
    Input::Cancel(0);
    Frame();
    EXPECT_FALSE(input.ConsumeShoot()) << "a call came in";
}

TEST_F(GameplayInputTest, IgnoresAFingerThatCameDownOnAButton) {
    SceneObject& canvas = SceneObject::Create("Canvas");
    canvas.AddComponent<Canvas>();
    SceneObject& button = SceneObject::Create("Button", &canvas);
    button.AddComponent<RectTransform>().sizeDelta = {300, 300};
    button.AddComponent<Button>();
    Frame();
    EXPECT_FALSE(Shoots({{500, 1000}, {500, 1010}, {500, 400}})) << "and slid off";
    EXPECT_TRUE(Shoots({{500, 400}, {500, 1000}})) << "one that slides onto it does shoot";
}

TEST_F(GameplayInputTest, FollowsTheFingerThatBegan) {
    constexpr int kThumb = 3;
    SceneObject& canvas = SceneObject::Create("Canvas");
    canvas.AddComponent<Canvas>();
    SceneObject& button = SceneObject::Create("Gear", &canvas);
    button.AddComponent<RectTransform>().sizeDelta = {300, 300};
    button.AddComponent<Button>();
    Frame();
    const auto restsAt = [this](const Vec2& place) {
        Input::Press(kThumb, place);
        Frame();
    };
    const auto lifts = [this] {
        Input::Release(kThumb);
        Frame();
        Frame();
        return input.ConsumeShoot();
    };

    restsAt({500, 1000});
    EXPECT_TRUE(Shoots({{500, 400}, {600, 400}})) << "beside a thumb on the gear";
    EXPECT_FALSE(lifts());

    Input::Press(0, {500, 400});
    Frame();
    restsAt({800, 300});
    Input::Move(0, {500, 410});
    Frame();
    Input::Move(0, {600, 410});
    Frame();
    EXPECT_NEAR(input.ConsumeMovement().x, 0.1f, 1e-5f);
    Input::Release(0);
    Frame();
    EXPECT_TRUE(input.ConsumeShoot());
    EXPECT_FALSE(lifts()) << "one shot for both";
    EXPECT_TRUE(Shoots({{500, 400}}));
}

TEST_F(GameplayInputTest, ForgetsWhatTheFingerDidWhileItWasBlocked) {
    SceneObject& canvas = SceneObject::Create("Canvas");
    canvas.AddComponent<Canvas>();
    SceneObject& button = SceneObject::Create("Continue", &canvas);
    button.AddComponent<RectTransform>().sizeDelta = {300, 300};
    button.AddComponent<Button>();
    const auto drag = [this](float from, float to) {
        Input::Move(0, {from, 400});
        Frame();
        Input::Move(0, {to, 400});
        Frame();
        return input.ConsumeMovement().x;
    };
    Frame();
    Input::Press(0, {300, 400});
    Frame();
    EXPECT_NEAR(drag(310, 360), 0.05f, 1e-5f);

    input.SetIsBlocked(true);
    Input::Move(0, {800, 400});
    Frame();
    input.SetIsBlocked(false);
    EXPECT_NEAR(drag(810, 820), 0.01f, 1e-5f);

    input.SetIsBlocked(true);
    Input::Release(0);
    Frame();
    Frame();
    Input::Press(0, {500, 1000});  // on the button
    Frame();
    input.SetIsBlocked(false);
    Input::Release(0);
    Frame();
    EXPECT_FALSE(input.ConsumeShoot());
}

TEST_F(GameplayInputTest, TellsHowFarTheFingerMoved) {
    std::vector<float> moved;
    for (const float x : {500.f, 510.f, 560.f, 560.f, 460.f}) {
        moved.empty() ? Input::Press(0, {x, 1000}) : Input::Move(0, {x, 1000});
        EXPECT_TRUE(Frame());
        moved.push_back(input.ConsumeMovement().x);
    }
    EXPECT_EQ(moved.size(), 5u);
    for (const auto& [i, share] : {std::pair(0, 0.f), {1, 0.f}, {2, 0.05f}, {3, 0.f}, {4, -0.1f}})
        EXPECT_NEAR(moved[i], share, 1e-5f) << "frame " << i;
}

TEST_F(GameplayInputTest, TakesKeysAndCanBeBlocked) {
    Input::SetKey("LeftArrow", true);
    EXPECT_TRUE(Frame());
    EXPECT_NEAR(input.ConsumeMovement().x, -1 / 60.f, 1e-5f);
    Input::SetKey("Space", true);
    EXPECT_TRUE(Frame());
    EXPECT_EQ(input.ConsumeMovement(), Vec2(0)) << "the shot comes first";

    input.SetIsBlocked(true);
    EXPECT_FALSE(Frame());
    EXPECT_TRUE(input.ConsumeShoot()) << "asked for before";
    EXPECT_FALSE(Shoots({{500, 1000}}));
}

TEST_F(GameplayInputTest, SeesSwipes) {
    struct Case {
        Vec2 way;
        int frames;
        bool isSwipe;
        const char* what;
    };
    for (const Case& c : std::vector<Case>{{{0, 150}, 5, true, "up"},
                                           {{0, -150}, 5, false, "down needs more"},
                                           {{0, -250}, 5, true, "down"},
                                           {{100, 150}, 5, false, "aslant"},
                                           {{0, 150}, 60, false, "slow"}}) {
        Input::Press(0, {500, 1000});
        Frame();
        bool hasSwiped = false;
        for (int i = 1; i <= c.frames; ++i) {
            Input::Move(0, Vec2(500, 1000) + c.way * (float(i) / float(c.frames)));
            Frame();
            hasSwiped |= input.IsSwipe();
        }
        EXPECT_EQ(hasSwiped, c.isSwipe) << c.what;
        EXPECT_EQ(input.ConsumeSwipe() != Vec2(0), c.isSwipe) << c.what;
        Input::Release(0);
        Frame();
        Frame();
    }
}
