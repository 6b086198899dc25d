#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/assets/Assets.h"
#include "engine/input/Input.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"
#include "engine/render/drawables/CullingGroup.h"
#include "engine/render/drawables/MeshRenderer.h"
#include "engine/render/drawables/StandingPicture.h"
#include "engine/render/surfaces/RenderTexture.h"

namespace {
class CameraTest : public testing::Test {
protected:
    void SetUp() override { Input::SetScreen({600, 1000}, 160); }
    static void ExpectNear(const Vec3& a, const Vec3& b, float most) {
        EXPECT_LT(glm::distance(a, b), most)
            << a.x << " " << a.y << " " << a.z << " / " << b.x << " " << b.y << " " << b.z;
    }
    Engine engine{{.isHeadless = true}};
    Camera& camera = SceneObject::Create("Camera").AddComponent<Camera>();
};

TEST_F(CameraTest, ScreenAndWorldAgree) {
    for (const bool isOrthographic : {false, true}) {
        camera.isOrthographic = isOrthographic;
        camera.viewport = {0, 0.5f, 1, 0.5f};
        camera.Owner().SetPlace({3, 4, -10}, Euler(20, 35, 10));
        const Vec3 point = camera.ScreenToWorldPoint({150, 800, 7});
        ExpectNear(camera.WorldToScreenPoint(point), {150, 800, 7}, 0.01f);
        const Ray ray = camera.ScreenPointToRay({150, 800});
        ExpectNear(glm::cross(glm::normalize(point - ray.origin), ray.direction), Vec3(0), 1e-3f);
    }
}

// Right is right and up is up: the one place where the left-handed world is turned for the screen.
TEST_F(CameraTest, TheWorldIsNotMirrored) {
    EXPECT_GT(camera.WorldToScreenPoint({1, 0, 5}).x, 300);
    EXPECT_GT(camera.WorldToScreenPoint({0, 1, 5}).y, 500);
    EXPECT_LT(camera.WorldToScreenPoint({0, 0, -5}).z, 0);
    camera.Owner().SetRotation(Euler(0, 90, 0));  // clockwise from above: it looks along x
    ExpectNear(camera.WorldToScreenPoint({5, 0, 0}), {300, 500, 5}, 0.01f);
}

// The board's camera stands over that of the scene which is always there.
TEST_F(CameraTest, TheMainOneIsTheTopmost) {
    Camera& always = SceneObject::Create("Always").AddComponent<Camera>();
    always.Owner().SetTag("MainCamera");
    always.depth = -10;
    EXPECT_EQ(Camera::Main(), &always);
    camera.Owner().SetTag("MainCamera");
    EXPECT_EQ(Camera::Main(), &camera);
    camera.SetEnabled(false);
    EXPECT_EQ(Camera::Main(), &always);
}

TEST_F(CameraTest, DrawsWhatItsMaskShowsNearestOnTop) {
    const auto add = [](float z, const char* color, int layer) {
        SceneObject& object = SceneObject::Create(color);
        object.SetPosition({0, 0, z});
        object.SetLocalScale({20, 20, 1});
        object.SetLayer(layer);
        auto& shown = object.AddComponent<MeshRenderer>();
        shown.SetMesh(Assets::Get<Mesh>("meshes/quad"));
        shown.SetSharedMaterial(Assets::Get<Material>("materials/plain"));
        shown.Properties().SetColor("_Color", Color::FromHex(color));
    };
    add(4, "#00FF00", 0);
    add(8, "#FF0000", 0);
    add(2, "#0000FF", 5);
    const Image picture = Renderer::Capture();
    if (picture.Average().a == 0) GTEST_SKIP() << "nothing here can draw";
    EXPECT_EQ(picture.At(300, 500)[0], 0);
    EXPECT_EQ(picture.At(300, 500)[1], 255);
    EXPECT_EQ(picture.At(300, 500)[2], 0);
}

// A tower reaches far up the screen, where all that stands behind it is.
TEST_F(CameraTest, APictureIsHiddenByThoseThatStandInFrontOfIt) {
    camera.isOrthographic = true;
    camera.orthographicSize = 10;
    camera.Owner().SetPlace(Euler(40, -45, 0) * Vec3(0, 0, -50), Euler(40, -45, 0));
    const auto add = [](const Vec3& at, const Vec2& size, const char* color) {
        auto& shown = SceneObject::Create(color).AddComponent<StandingPicture>();
        shown.Owner().SetPosition(at);
        shown.SetSprite(Assets::Get<Sprite>("emoji/coin"));
        shown.size = size;
        shown.pivot = Vec2(0.5f, 0);
        shown.color = Color::FromHex(color);
    };
    add({0.5f, 0, -0.5f}, {4, 4}, "#00FF00");   // in front
    add({-0.5f, 0, 0.5f}, {8, 16}, "#FF0000");  // behind, and far taller
    const Image picture = Renderer::Capture();
    if (picture.Average().a == 0) GTEST_SKIP() << "nothing here can draw";
    const Vec3 middle = camera.WorldToScreenPoint({0.5f, 0, -0.5f}) + Vec3(0, 100, 0);
    EXPECT_EQ(picture.At(int(middle.x), int(middle.y))[0], 0);
    EXPECT_GT(picture.At(int(middle.x), int(middle.y))[1], 100);
}

// Else pictures that stand side by side flicker while a finger moves the view.
TEST_F(CameraTest, WhatIsEquallyFarKeepsItsOrderWhileTheViewMoves) {
    struct House : Drawable {
        std::string* drawn = nullptr;
        Bounds WorldBounds() const override { return {Owner().Position(), Vec3(1)}; }
        void Draw(const View&) override { *drawn += Owner().Name(); }
    };
    std::string drawn, first;
    for (int i = 0; i < 20; ++i) {
        House& house = SceneObject::Create(std::string(1, char('a' + i))).AddComponent<House>();
        const float side = i % 2 ? 4 : 0;  // every two stand on a line across the view
        house.Owner().SetPosition({float(i / 2 * 2) - 9 + side, 0, 3 - side});
        house.drawn = &drawn;
    }
    RenderTexture target({8, 8});
    camera.SetTarget(&target);
    camera.isOrthographic = true;
    camera.orthographicSize = 100;
    for (int i = 0; i < 500; ++i) {
        camera.Owner().SetPlace({-42.4f + 0.01f * float(i), 34.64f, -42.4f + 0.004f * float(i)}, Euler(30, 45, 0));
        drawn.clear();
        camera.Render();
        if (i == 0) first = drawn;
        ASSERT_EQ(drawn, first);
    }
}

TEST_F(CameraTest, AGroupTellsOnlyChanges) {
    CullingGroup group;
    group.SetCamera(&camera);
    group.spheres = {{{0, 0, 5}, 1}, {{0, 0, -5}, 1}};
    std::vector<std::pair<int, bool>> told;
    group.onChange = [&](int index, bool isVisible) { told.emplace_back(index, isVisible); };
    group.Update();
    group.Update();
    EXPECT_EQ(told, (std::vector<std::pair<int, bool>>{{0, true}}));
    camera.Owner().SetRotation(Euler(0, 180, 0));
    group.Update();
    EXPECT_EQ(told.size(), 3u);
}
}  // namespace
