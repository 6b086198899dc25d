#include "engine/Engine.h"
#include "engine/scene/SceneObject.h"
#include "gmock/gmock.h"
#include "tests/ExpectedProblems.h"
#include "ui/main_screen/Queue.h"

using CommandQueue::Command;
using testing::ElementsAre;

namespace {
struct QueueTest : testing::Test {
    struct Step : Command {
        Step(QueueTest& t, std::string id, int priority) : Command(std::move(id), priority), test(t) {}
        bool CanExecute() override { return isReady; }
        bool ShouldDestroyAfterExecution() override { return !isKept; }
        void OnExecute() override {
            test.ran.push_back(Id());
            if (work) work();
            if (!isSlow) Finish();
        }
        QueueTest& test;
        bool isReady = true, isKept = false, isSlow = false;
        std::function<void()> work;
    };

    Step& Add(const std::string& id, int priority) {
        auto step = std::make_shared<Step>(*this, id, priority);
        queue.AddCommand(step);
        return *step;
    }
    void Run(int frames = 30) {
        queue.ProcessCommandsRoutine(owner, [this] { ran.push_back("end"); });
        Frames(frames);
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) engine.Frame(0.1);
    }
    std::vector<std::string> TakeRan() { return std::exchange(ran, {}); }

    Engine engine{{.isHeadless = true, .seed = 1}};
    Component& owner = SceneObject::Create("owner").AddComponent<Component>();
    CommandQueue::Queue queue;
    std::vector<std::string> ran;
};
}  // namespace

TEST_F(QueueTest, RunsWhatCanRunByPriority) {
    Run(0);
    EXPECT_THAT(TakeRan(), ElementsAre("end"));  // at once

    Add("late", -2);
    Add("gift", 3).isKept = true;
    Step& closed = Add("closed", 2);
    Step& opened = Add("opened", 1);
    closed.isReady = opened.isReady = false;
    Add("first", 1000).work = [&] {
        opened.isReady = true;
        Add("added", 5000);  // waits for the next run
    };
    Run();
    EXPECT_THAT(TakeRan(), ElementsAre("first", "gift", "opened", "late", "end"));
    EXPECT_FALSE(queue.Exists("late"));
    EXPECT_TRUE(queue.Exists("closed"));
    Run();
    EXPECT_THAT(TakeRan(), ElementsAre("added", "gift", "end"));

    queue.ProcessRandomCommandRoutine(owner, {});
    EXPECT_THAT(TakeRan(), ElementsAre("gift"));
}

TEST_F(QueueTest, OneThatFailsIsOverAndOneThatNeverEndsIsReported) {
    const ExpectedProblems expected;
    Add("broken", 2).work = [] { throw std::runtime_error("oops"); };
    Step& slow = Add("slow", 1);
    slow.isSlow = true;
    Run(590);
    EXPECT_THAT(TakeRan(), ElementsAre("broken", "slow"));
    EXPECT_EQ(expected.lines.size(), 1);
    Frames(100);
    EXPECT_EQ(expected.lines.size(), 2);
    slow.Finish();
    Frames(3);
    EXPECT_THAT(TakeRan(), ElementsAre("end"));
}

TEST_F(QueueTest, NothingBeginsOnATakenStageAndWhoShowsNothingIsGivenUp) {
    const ExpectedProblems expected;
    bool isFree = false;
    Add("lost", 2).isSlow = true;
    Add("next", 1);
    queue.ProcessCommandsRoutine(owner, {}, [&] { return isFree; });
    Frames(200);
    EXPECT_TRUE(TakeRan().empty());
    isFree = true;
    Frames(50);
    EXPECT_THAT(TakeRan(), ElementsAre("lost"));
    Frames(70);
    EXPECT_THAT(TakeRan(), ElementsAre("next"));
    EXPECT_EQ(expected.lines.size(), 1);
}

TEST_F(QueueTest, WhatIsTakenOutBeforeItsTurnNeverRuns) {
    Step& gone = Add("gone", 1);
    Add("first", 2).work = [&] { queue.RemoveCommand(gone); };
    Run();
    EXPECT_THAT(TakeRan(), ElementsAre("first", "end"));
}

TEST_F(QueueTest, NobodyWaitsForWhatHasGoneWhileItWasShown) {
    Step& gone = Add("gone", 2);
    gone.isSlow = true;
    Add("next", 1);
    Run();
    queue.RemoveCommand(gone);
    Frames(3);
    EXPECT_THAT(TakeRan(), ElementsAre("gone", "next", "end"));
}
