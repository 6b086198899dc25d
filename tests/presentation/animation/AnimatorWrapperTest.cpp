#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/assets/Files.h"
#include "engine/assets/Template.h"
#include "presentation/animation/AnimatorWrapper.h"
#include "tests/TemporaryFolder.h"

namespace {
struct NotedListener : IAnimationEventListener {
    void HandleAnimationEnd(int state) override { heard.push_back(state == AnimatorHash("Hit") ? "end" : "?"); }
    void HandleAnimationEvent(int, const std::string& name) override { heard.push_back(name); }
    std::vector<std::string> heard;
};
using Heard = std::vector<std::string>;

struct AnimatorWrapperTest : testing::Test {
    AnimatorWrapperTest() {
        Files::Replace(folder / "assets/Hit.json", R"({"class": "AnimatorController",
            "parameters": {"hit": "trigger", "speedMultiplier": 1}, "states": {
            "Idle": {"behaviours": ["AnimatorIdleBehaviour"], "transitions": [{"to": "Hit", "when": "hit"}]},
            "Hit": {"length": 2, "speedParameter": "speedMultiplier", "events": [[1, "OnAnimationEvent", "spark"]],
                "behaviours": [{"class": "SetLengthStateMachineBehavior", "_desiredAnimLength": 0.5}],
                "transitions": [{"to": "Idle"}]}}})");
        Files::Replace(folder / "assets/Thing.json", R"({"components": [
            {"type": "Animator", "controller": "Hit"}, {"type": "AnimatorWrapper"}]})");
        engine.emplace(
            EngineOptions{.isHeadless = true, .data = folder / "data", .assets = folder / "assets", .seed = 1});
        wrapper = Assets::Get<Template>("Thing")->Instantiate().GetComponent<AnimatorWrapper>();
        Run(0.1);
    }
    void Run(double seconds) {
        for (int i = 0; i < int(seconds / 0.02 + 0.5); ++i) engine->Frame(0.02);
    }
    TemporaryFolder folder;
    std::optional<Engine> engine;
    AnimatorWrapper* wrapper = nullptr;
};
}  // namespace

TEST_F(AnimatorWrapperTest, OneListenerAStateHearsEventsAndEnd) {
    Animator& animator = *wrapper->Owner().GetComponent<Animator>();
    EXPECT_FALSE(animator.IsEnabled()) << "it sleeps while nothing moves";
    NotedListener first, second;
    wrapper->PlayAnimation("Hit", &first);
    wrapper->PlayAnimation("Hit", &second);
    Run(0.3);
    EXPECT_EQ(second.heard, Heard{"spark"}) << "after a quarter of a second: the state is stretched to half a one";
    Run(0.3);
    EXPECT_EQ(second.heard, (Heard{"spark", "end"}));
    EXPECT_EQ(first.heard, Heard{});
    EXPECT_FALSE(animator.IsEnabled());

    wrapper->SetTrigger("hit");
    Run(0.6);
    EXPECT_EQ(second.heard.size(), 2u) << "it heard its end";
}
