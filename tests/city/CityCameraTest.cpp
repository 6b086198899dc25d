#include "city/grid/CityCamera.h"

#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "tests/city/VisitedCity.h"

namespace {
// Fingers on the city, on screens of several shapes.
struct CityCameraTest : testing::Test {
    void SetUp() override { LookAt(Vec3(0), 12); }
    void LookAt(const Vec3& place, float zoom) {
        camera->SetFocus(place, zoom, false);
        Frame();
    }
    void Frame() { game.PassSeconds(1 / 120.0); }
    void UseScreen(const Vec2& size) {
        Input::SetScreen(size, 160);
        Frame();
    }

    Vec2 At(float x, float y) const { return Input::ScreenSize() * Vec2(x, y); }
    Vec3 Ground(const Vec2& screen) const {
        Vec3 place;
        EXPECT_TRUE(camera->GroundCast(screen, place));
        return place;
    }
    Vec3 Middle() const { return Ground(At(0.5f, 0.5f)); }
    static float Outside(const Vec3& middle) { return std::max(std::abs(middle.x), std::abs(middle.z)) - 15; }
    static void ExpectSame(const Vec3& a, const Vec3& b) { EXPECT_LT(glm::distance(a, b), 0.01f) << a.x << " " << a.z; }

    VisitedCity visit;
    RunningGame& game = visit.game;
    CityCamera* camera = World::FindFirst<CityCamera>();
};

constexpr Vec2 kScreens[] = {{1080, 1920}, {1080, 2400}, {1536, 2048}};
}  // namespace

TEST_F(CityCameraTest, TheGroundStaysUnderTheFingers) {
    for (const Vec2& screen : kScreens) {
        UseScreen(screen);
        LookAt(Vec3(0), 12);
        Input::Press(0, At(0.5f, 0.5f));
        Frame();
        const Vec3 held = Ground(At(0.5f, 0.5f));
        for (const Vec2& to : {At(0.6f, 0.45f), At(0.7f, 0.6f), At(0.3f, 0.7f), At(0.31f, 0.3f)}) {
            Input::Move(0, to);
            Frame();
            ExpectSame(Ground(to), held);
        }

        // A second finger comes down, and the two part and wander.
        Input::Press(1, At(0.6f, 0.4f));
        Frame();
        const Vec3 first = Ground(At(0.31f, 0.3f)), second = Ground(At(0.6f, 0.4f));
        const Vec2 apart = At(0.6f, 0.4f) - At(0.31f, 0.3f);
        for (const auto& [from, spread] :
             {std::pair(At(0.3f, 0.35f), 1.2f), {At(0.2f, 0.4f), 1.5f}, {At(0.4f, 0.4f), 0.8f}}) {
            Input::Move(0, from);
            Input::Move(1, from + apart * spread);
            Frame();
            ExpectSame(Ground(from), first);
            ExpectSame(Ground(from + apart * spread), second);
        }
        Input::Release(0);
        Input::Release(1);
        game.PassSeconds(3);
        EXPECT_FALSE(camera->IsMoving());
    }
}

TEST_F(CityCameraTest, ZoomEndsAtItsLimits) {
    Input::Press(0, At(0.45f, 0.5f));
    Input::Press(1, At(0.55f, 0.5f));
    Frame();
    for (const auto& [half, zoom] : {std::pair(0.45f, 5.f), {0.01f, 20.f}}) {
        Input::Move(0, At(0.5f - half, 0.5f));
        Input::Move(1, At(0.5f + half, 0.5f));
        Frame();
        EXPECT_EQ(camera->Camera().orthographicSize, zoom);
    }
}

TEST_F(CityCameraTest, AMouseZoomsWithControl) {
    Input::SetKey("LeftControl", true);
    Input::Press(0, At(0.4f, 0.5f));
    Frame();
    for (const float x : {0.38f, 0.3f}) {
        Input::Move(0, At(x, 0.5f));
        Frame();
    }
    EXPECT_NEAR(camera->Camera().orthographicSize, 6, 0.7f);  // from 0.1 to 0.2 on each side of the middle
    ExpectSame(Middle(), Vec3(0));
    Input::SetKey("LeftControl", false);
}

TEST_F(CityCameraTest, TheBorderIsSoft) {
    for (const Vec2& screen : kScreens) {
        UseScreen(screen);
        LookAt(Vec3(0), 12);
        float farthest = 0;
        for (int drag = 0; drag < 6; ++drag) {
            Input::Press(0, At(0.5f, 0.75f));
            Frame();
            for (float y = 0.75f; y > 0.2f; y -= 0.02f) {
                const float before = Outside(Middle());
                Input::Move(0, At(0.5f, y));
                Frame();
                EXPECT_GE(Outside(Middle()), before - 0.01f);  // it never springs back under the finger
            }
            farthest = std::max(farthest, Outside(Middle()));
            Input::Release(0);
            Frame();
        }
        EXPECT_GT(farthest, 2);
        EXPECT_LT(farthest, 10);
        game.PassSeconds(3);
        EXPECT_LT(Outside(Middle()), 0.05f);
    }
}

// What happens elsewhere is shown by a move of the view, and a finger's flick by its going on for a while.
TEST_F(CityCameraTest, GoesWhereItIsLed) {
    camera->SetFocus({6, 3, -4}, 20, true);
    EXPECT_GT(glm::distance(Middle(), Vec3(6, 0, -4)), 4);
    game.PassSeconds(1.5);
    ExpectSame(Middle(), {6, 0, -4});
    EXPECT_EQ(camera->Camera().orthographicSize, 20);

    // Whoever takes hold of the view on its way keeps it.
    camera->SetFocus(Vec3(0), 12, true);
    Input::Press(0, At(0.5f, 0.5f));
    Frame();
    Input::Move(0, At(0.6f, 0.5f));
    Frame();
    const Vec3 held = Ground(At(0.6f, 0.5f));
    game.PassSeconds(0.5);
    ExpectSame(Ground(At(0.6f, 0.5f)), held);
    Input::Release(0);
    Frame();

    LookAt({1, 0, 1}, CityCamera::kDefaultZoom);
    ExpectSame(Middle(), {1, 0, 1});
    EXPECT_EQ(camera->Camera().orthographicSize, 12);

    const int moves = camera->CameraMoves();
    Input::Press(0, At(0.5f, 0.5f));
    Frame();
    for (int i = 1; i < 5; ++i) {
        Input::Move(0, At(0.5f + 0.02f * float(i), 0.5f));
        Frame();
    }
    Input::Release(0);
    Frame();
    const Vec3 released = Middle();
    EXPECT_TRUE(camera->IsMoving());
    game.PassSeconds(1);
    EXPECT_GT(glm::distance(Middle(), released), 1);
    EXPECT_EQ(camera->CameraMoves(), moves + 1);

    // A flick doesn't carry it away from where it is led afterwards.
    Input::Press(0, At(0.2f, 0.5f));
    Frame();
    Input::Move(0, At(0.9f, 0.5f));
    Frame();
    Input::Release(0);
    Frame();
    camera->SetFocus(Vec3(0), 12, true);
    game.PassSeconds(4);
    ExpectSame(Middle(), Vec3(0));
}
