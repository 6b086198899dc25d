#include "presentation/animation/CommonAnimator.h"

#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/render/drawables/MeshRenderer.h"
#include "presentation/animation/ValueAnimations.h"

namespace {
constexpr auto kUpAndDown = R"([{"_animationProportion": 0, "_value": 0}, {"_animationProportion": 0.5, "_value": 1},
                                {"_animationProportion": 1, "_value": 0}])";

struct CommonAnimatorTest : testing::Test {
    Engine engine{{.isHeadless = true}};
    SceneObject& object = SceneObject::Create("ball");
    MeshRenderer& renderer = object.AddComponent<MeshRenderer>();
    CommonAnimator& animator = object.AddComponent<CommonAnimator>();

    template <class Data>
    static void Read(Data& data, const std::string& fields) {
        ASSERT_TRUE(ReadFields(data, json::parse("{\"_duration\": 1, \"_keyframeAnimation\": {\"_keyFrames\": " +
                                                 std::string(kUpAndDown) + "}, " + fields + "}")));
    }
    Color Tint() const { return renderer.Properties().GetColor("_TintColor"); }
    void Run(double seconds) {
        for (int i = 0; i < int(seconds / 0.05 + 0.5); ++i) engine.Frame(0.05);
    }
};
}  // namespace

TEST(KeyFrameAnimationTest, GoesStraightFromKeyToKey) {
    const KeyFrameAnimation upAndDown({{0, 0}, {0.5f, 1}, {1, 0}}), early({{0, 0}, {0.5f, 1}}), alone({{0.3f, 4}});
    EXPECT_FLOAT_EQ(upAndDown.GetCurrentValue(0.25f), 0.5f);
    EXPECT_FLOAT_EQ(upAndDown.GetCurrentValue(1), 0);
    EXPECT_FLOAT_EQ(early.GetCurrentValue(0.7f), 1);
    EXPECT_FLOAT_EQ(alone.GetCurrentValue(0), 4);
    EXPECT_FLOAT_EQ(KeyFrameAnimation().GetCurrentValue(0.5f), 0);
}

TEST_F(CommonAnimatorTest, AColourGoesAndComesBack) {
    const Color green{0, 1, 0, 1};
    renderer.Properties().SetColor("_TintColor", green);
    ColorAnimationData toRed;
    Read(toRed, R"("_setEndColor": true, "_endColor": "#FF0000")");
    animator.StartAnimation(&renderer, &toRed, EAnimationType::Color);
    Run(0.5);
    EXPECT_GT(Tint().r, 0.8f);
    animator.StartAnimation(&renderer, &toRed, EAnimationType::Color);
    Run(0.05);
    EXPECT_GT(Tint().r, 0.8f) << "goes on from what is seen";
    Run(1.1);
    EXPECT_EQ(Tint(), green) << "and ends with what was there before the first";
}

TEST_F(CommonAnimatorTest, WhiteEndsSwitchedOff) {
    NumberAnimationData flash;
    Read(flash, R"("_setEndNumber": true, "_endNumber": 1)");
    animator.StartAnimation(&renderer, &flash, EAnimationType::Number);
    Run(0.5);
    EXPECT_GT(renderer.Properties().GetFloat("_WhiteScaleForce"), 0.8f);
    EXPECT_EQ(renderer.Properties().GetFloat("_WhiteScaleEnabled"), 1);
    animator.DeInit();
    EXPECT_EQ(renderer.Properties().GetFloat("_WhiteScaleForce"), 0);
    EXPECT_EQ(renderer.Properties().GetFloat("_WhiteScaleEnabled"), 0);
}
