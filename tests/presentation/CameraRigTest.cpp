/*
 * Drives the camera rig through screen shapes, shakes, room changes and shared use of the
 * interface camera. Each test calls Init first and then lets frames run with Pass, since the rig
 * settles and moves over time. Positions are compared with a home position noted after the first
 * frames, which the rig must find again exactly after a shake or a reset.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/ui/Interface.h"
#include "presentation/camera/RigCameraController.h"

namespace {
struct CameraRigTest : testing::Test {
    // The safe area is global and would otherwise leak into later tests.
    ~CameraRigTest() override { Interface::SetSafeArea({0, 0, 1, 1}); }
    void Pass(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.05) engine.Frame(0.05);
    }

    // Must stay above rig, whose scene object needs a running engine.
    Engine engine{{.isHeadless = true, .seed = 1}};
    RigCameraController& rig = SceneObject::Create("rig").AddComponent<RigCameraController>();
};
}  // namespace

TEST_F(CameraRigTest, ShowsTheWholeBoardBetweenThePanelsOnEveryScreen) {
    rig.Init(false);
    struct Case {
        Vec2 screen;
        Rect safeArea;
    };
    for (const Case& test : {Case{{540, 960}, {0, 0, 1, 1}}, Case{{540, 1170}, {0, 0.03f, 1, 0.92f}},
                             Case{{540, 960}, {0, 0, 1, 0.94f}}, Case{{768, 1024}, {0, 0, 1, 1}}}) {
        Input::SetScreen(test.screen, 160);
        Interface::SetSafeArea(test.safeArea);
        Pass(0.05);
        // Pixels per canvas unit, to turn panel heights into screen pixels.
        const float unit = test.screen.y / Interface::CanvasSize().y;
        const Vec3 low = rig.GetWorldToScreenPoint({-3.9f, -0.25f, 0}),
                   high = rig.GetWorldToScreenPoint({3.9f, 10.25f, 0});
        EXPECT_GE(low.x, 0);
        EXPECT_LE(high.x, test.screen.x);
        // The lower panel takes 235 canvas units above the safe area, the upper one 310 below its
        // top. On the 1170 high screen the safe area starts at 0.03 * 1170 = 35.1 pixels.
        EXPECT_GE(low.y, test.safeArea.y * test.screen.y + 235 * unit);
        EXPECT_LE(high.y, test.safeArea.Top() * test.screen.y - 310 * unit);
        // The board lies at z 0, so the camera's distance to it is its negated z.
        EXPECT_GE(rig.GetFrustumWidth(-rig.GetCameraPos().z), 8.39f);
    }
}

TEST_F(CameraRigTest, ShakesOnceAtATimeAndComesToRest) {
    rig.Init(false);
    Pass(0.1);
    const Vec3 home = rig.GetCameraPos();
    rig.DoShake(1, 0.5f);
    Pass(0.2);
    EXPECT_NE(rig.GetCameraPos(), home);
    // Were this one accepted, the camera would still be shaking when the first one's half second
    // is over.
    rig.DoShake(1, 50);  // ignored
    Pass(0.5);
    EXPECT_EQ(rig.GetCameraPos(), home);
    // A shake without duration must leave the camera where it is.
    rig.DoShake(1, 0);
    Pass(0.1);
    EXPECT_EQ(rig.GetCameraPos(), home);
}

TEST_F(CameraRigTest, TravelsToTheNextRoomAndComesBackForARetry) {
    rig.Init(false);
    Pass(0.1);
    const Vec3 home = rig.GetCameraPos();
    const float width = rig.GetFrustumWidth(10);
    int ends = 0;
    rig.DoBoardTransition({0, -25, 0}, [&] { ++ends; });
    Pass(0.8);
    // Midway the view is wider than at either end, and the callback has not run yet.
    EXPECT_GT(rig.GetFrustumWidth(10), width);
    EXPECT_EQ(ends, 0);
    Pass(1.2);
    EXPECT_EQ(ends, 1);
    EXPECT_NEAR(rig.GetCameraPos().y, home.y - 25, 0.001);
    EXPECT_NEAR(rig.GetFrustumWidth(10), width, 0.001);
    // Goes back to where the rig began, not to the room it just reached.
    rig.Reset();
    EXPECT_EQ(rig.GetCameraPos(), home);
}

TEST_F(CameraRigTest, CountsWhoNeedsTheBoardOverTheInterface) {
    rig.Init(false);
    rig.EnableUICamera();
    rig.EnableUICamera();
    rig.DisableUICamera();
    EXPECT_TRUE(rig.GetUICamera()->IsEnabled());
    rig.DisableUICamera();
    // One call too many must not take the count below zero, or the next Enable would fail to
    // switch the camera on.
    rig.DisableUICamera();
    EXPECT_FALSE(rig.GetUICamera()->IsEnabled());
    rig.EnableUICamera();
    EXPECT_TRUE(rig.GetUICamera()->IsEnabled());
    rig.DeInit();
    EXPECT_EQ(RigCameraController::GetCamera(), nullptr);
    // Without a camera the position reads as zero.
    EXPECT_EQ(rig.GetCameraPos(), Vec3(0));
}
