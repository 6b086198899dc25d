/*
 * Checks the helpers that work around a camera: effects looked up by camera id, fitting the view
 * to the screen, resting what is out of sight, and the limit for low quality. The camera tests
 * share a headless engine and a tall screen of 1080 by 2340, and AddCamera supplies cameras with
 * or without an effect stack. Screen size is global state, so the fixture puts it back after each
 * test.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/assets/Assets.h"
#include "engine/input/Input.h"
#include "presentation/camera/CameraCulling.h"
#include "presentation/camera/CameraHelpers.h"
#include "presentation/camera/QualityManager.h"
#include "presentation/camera/post_process/CameraPostProcess.h"
#include "presentation/camera/post_process/PostProcessEffects.h"
#include "presentation/camera/post_process/PostProcessSystem.h"

using namespace TamberQnt::PostProcess;

namespace {
struct CameraHelpersTest : testing::Test {
    CameraHelpersTest() { Input::SetScreen({1080, 2340}, 400); }
    ~CameraHelpersTest() override { Input::Reset(); }

    // The object starts asleep and is put in place last, so the id and the tag are already set
    // when the camera joins the scene.
    static Camera& AddCamera(const std::string& postProcessId = "") {
        SceneObject& object = SceneObject::CreateAsleep("camera");
        auto& camera = object.AddComponent<Camera>();
        if (!postProcessId.empty()) {
            auto& stack = object.AddComponent<CameraPostProcess>();
            FieldsOf<CameraPostProcess>().Read(&stack, json::object{{"_cameraId", postProcessId}});
        }
        object.SetTag("MainCamera");
        object.PutInPlace(nullptr, Keep::Local);
        return camera;
    }

    Engine engine{{.isHeadless = true, .seed = 1}};
};
}  // namespace

TEST_F(CameraHelpersTest, ACameraIsKnownByItsIdAsLongAsItLives) {
    auto& system = SceneObject::Create("system").AddComponent<PostProcessSystem>();
    auto& blur = *Assets::Get<KawaseBlurPostProcessEffect>("ui/BackgroundBlur");
    // An id that no camera has registered throws, so the camera must exist before effects are
    // added to it.
    EXPECT_THROW(system.AddPostProcessEffect("Main", blur), std::out_of_range);

    Camera& first = AddCamera("Main");
    const auto& stack = *first.Owner().GetComponent<CameraPostProcess>();
    EXPECT_FALSE(stack.IsEnabled());
    system.AddPostProcessEffect("Main", blur);
    // Added twice and removed once, the effect stays on: additions are counted, and only the last
    // removal switches the stack off.
    system.AddPostProcessEffect("Main", blur);
    system.RemovePostProcessEffect("Main", blur);
    EXPECT_TRUE(stack.IsEnabled());
    system.RemovePostProcessEffect("Main", blur);
    EXPECT_FALSE(stack.IsEnabled());

    blur.SetDownSample(8);
    // The screen is divided by 8 and rounded down: 1080 / 8 = 135 and 2340 / 8 = 292.5, which
    // becomes 292.
    EXPECT_EQ(system.GenerateTextureFromPostProcessEffect("Main", blur)->Size(), Vec2Int(135, 292));
    SimpleBlurPostProcessEffect simple;
    EXPECT_EQ(system.GenerateTextureFromPostProcessEffect("Main", simple), nullptr);

    // Two cameras share the id for a while, so the end of the first must not erase the entry the
    // second still needs.
    Camera& second = AddCamera("Main");
    first.Owner().DestroyNow();
    EXPECT_TRUE(system.HasCamera("Main"));
    second.Owner().DestroyNow();
    EXPECT_FALSE(system.HasCamera("Main"));
}

TEST_F(CameraHelpersTest, AFollowingCameraFitsTheScreen) {
    Camera& camera = AddCamera();
    auto& follow = camera.Owner().AddComponent<CameraTransposer>();
    auto& resize = camera.Owner().AddComponent<CameraRigResize>();
    resize.Resize();
    // 1080 / 2340 is 0.4615, which is 0.8205 of 9 / 16, and the field of view of 60 shrinks by
    // that factor.
    EXPECT_NEAR(camera.fieldOfView, 60 * 0.8205f, 0.01);
    FieldsOf<CameraRigResize>().Read(&resize, json::object{{"_resizeBiggerAspect", true}});
    Input::SetScreen({1536, 2048}, 400);
    resize.Resize();
    resize.Resize();  // from what it was, not from what it became
    // 1536 / 2048 is 0.75, or 1.333 times 9 / 16. The angle is divided by that, 60 / 1.333 = 45,
    // and the camera moves back by the same factor, from 10 to 13.333.
    EXPECT_NEAR(camera.fieldOfView, 45, 0.01);
    EXPECT_NEAR(follow.followOffset.z, -13.333f, 0.01);
}

TEST_F(CameraHelpersTest, WhatTheCameraDoesNotSeeRests) {
    AddCamera();
    SceneObject& object = SceneObject::Create("house");
    object.SetPosition({0, 0, 20});
    auto& animator = object.AddComponent<Animator>();
    auto& culling = object.AddComponent<CameraCulling>();
    std::vector<bool> changes;
    const Subscription changed =
        culling.OnVisibilityChanged().Subscribe([&](bool isSeen) { changes.push_back(isSeen); });
    engine.Frame(0.1);
    EXPECT_TRUE(culling.IsVisible());
    // Moves the house behind the camera, out of its view.
    object.SetPosition({0, 0, -20});
    engine.Frame(0.1);
    EXPECT_FALSE(animator.IsEnabled());
    // Switching the culling off wakes the animator at once but reports no change of visibility, so
    // the list below still ends with false.
    culling.SetAutoCulling(false);
    EXPECT_TRUE(animator.IsEnabled());
    EXPECT_EQ(changes, (std::vector<bool>{true, false}));
}

TEST(QualityManagerTest, SmallPhonesDrawHalfAsOften) {
    // The limit itself still counts as low.
    EXPECT_TRUE(QualityManager::IsLow(2048));
    EXPECT_FALSE(QualityManager::IsLow(2049));
}
