#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/assets/Assets.h"
#include "engine/input/Input.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"
#include "engine/render/drawables/CullingGroup.h"
#include "engine/render/drawables/MeshRenderer.h"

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
    camera.cullingMask = ~(1u << 5);
    const Image picture = Renderer::Capture();
    if (picture.Average().a == 0) GTEST_SKIP() << "nothing here can draw";
    EXPECT_EQ(picture.At(300, 500)[0], 0);
    EXPECT_EQ(picture.At(300, 500)[1], 255);
    EXPECT_EQ(picture.At(300, 500)[2], 0);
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
