#include "core/fsm/Fsm.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/Engine.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
std::vector<std::string> stateSteps;

struct FakeState : SceneFSM::FsmState {
    std::string event;

    void OnEnter() override {
        event.clear();
        stateSteps.push_back("enter " + Owner().Name());
    }
    void OnExit() override { stateSteps.push_back("exit " + Owner().Name()); }
    std::string_view OnUpdate() override { return event; }
};

struct FsmTest : testing::Test {
    FsmTest() {
        stateSteps.clear();
        root.SetActive(false);
        fsm = &root.AddComponent<SceneFSM::Fsm>();
        city = &SceneObject::Create("city", &root).AddComponent<FakeState>();
        level = &SceneObject::Create("level", &root).AddComponent<FakeState>();
        const ReadStyle style{.findObject = [this](std::string_view name) { return root.Find(name); }};
        ReadFields(*fsm, *ParseJson(R"({"_initialStates": {"keyData": [0, 1], "valueData": ["city", "level"]}})"),
                   style);
        ReadFields<SceneFSM::FsmState>(*city, *ParseJson(R"({"_transitions": {"_transitions": [
            {"_transitionEvent": "play", "_toState": "level"}, {"_transitionEvent": "play", "_toState": "city"},
            {"_transitionEvent": "again", "_toState": "city"}]}})"),
                                       style);
        root.SetActive(true);
    }
    std::vector<std::string> StepsOfFrame() {
        stateSteps.clear();
        engine.Frame(0.02);
        return stateSteps;
    }

    Engine engine{{.isHeadless = true, .seed = 1}};
    SceneObject& root = SceneObject::Create("fsm");
    SceneFSM::Fsm* fsm;
    FakeState *city, *level;
};
}  // namespace

TEST_F(FsmTest, FollowsTheFirstTransitionOfAnEvent) {
    engine.Frame(0.02);
    EXPECT_FALSE(city->IsEnabled() || level->IsEnabled());

    fsm->StartFsm(0);
    EXPECT_THAT(stateSteps, ElementsAre("enter city"));
    EXPECT_TRUE(city->IsEnabled());
    EXPECT_THAT(StepsOfFrame(), IsEmpty());
    city->event = "unknown";
    EXPECT_THAT(StepsOfFrame(), IsEmpty());
    city->event = "again";
    EXPECT_THAT(StepsOfFrame(), ElementsAre("exit city", "enter city"));
    city->event = "play";
    EXPECT_THAT(StepsOfFrame(), ElementsAre("exit city", "enter level"));
    EXPECT_FALSE(city->IsEnabled());
}

TEST_F(FsmTest, StaysWhereItIsWhileStopped) {
    fsm->StartFsm(0);
    city->event = "play";
    fsm->StopFsm();
    EXPECT_THAT(StepsOfFrame(), IsEmpty());
    EXPECT_TRUE(city->IsEnabled());
    fsm->StartFsm(1);
    EXPECT_THAT(stateSteps, ElementsAre("exit city", "enter level"));
}
