/*
 * Checks when waiting routines and tasks go on and what ends them: stopping, switching off or
 * destroying their owner, or a failing condition. Coroutines append a letter to the shared steps
 * when they get past a wait, so the string shows both who resumed and in which order; the fixture
 * clears it and advances frames with Pass.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"

namespace {
std::string steps;

struct Walker : Component {
    Routine Wait(char name, int frames) {
        for (; frames > 0; --frames) co_await NextFrame();
        steps += name;
    }
    Routine WaitFor(Routine other, char name) {
        co_await other;
        steps += name;
    }
    Routine StopMyselfAndGoOn(Routine* self) {
        // The body runs at once on the call, so this wait lets the caller store the Routine in
        // *self before it is used.
        co_await NextFrame();
        self->Stop();
        steps += 'a';
        // The inner routine runs as soon as it is called and writes b without waiting; the stopped
        // outer one then stays at this co_await, so c is missing.
        co_await Wait('b', 0);
        steps += 'c';
    }
    Routine FallInSteps() {
        co_await Wait('-', 1);
        for (;;) {
            co_await PhysicsStep();
            steps += 'p';
        }
    }
    Routine AskTheGone(Ref<Walker> other) {
        try {
            co_await Until([other] { return other->IsEnabled(); });
        } catch (const ObjectIsGone&) {
            steps += 'g';
        }
    }
    Routine Need(Task<int> number) { steps += char('0' + co_await number); }
    Routine Need(TaskSource<int> number) { steps += char('0' + co_await number); }
};

Task<int> Count(Walker& owner, int result) {
    co_await NextFrame();
    co_return result;
}
// No component, but with a life of its own: a building that a city keeps in a list.
struct Building : Object {
    Task<> Open(char name) {
        co_await NextFrame();
        steps += name;
    }
};
Task<> Follow(Routine routine, char name) {
    co_await routine;
    steps += name;
}

struct RoutinesTest : testing::Test {
    RoutinesTest() { steps.clear(); }
    void Pass(int frames) {
        for (; frames > 0; --frames) engine.Frame(0.02);
    }
    // Declared first, so it exists before the objects below are created and outlives the
    // references to them.
    Engine engine{{.isHeadless = true, .seed = 1}};
    SceneObject& object = SceneObject::Create("object");
    Walker& walker = object.AddComponent<Walker>();
    Walker& other = SceneObject::Create("other").AddComponent<Walker>();
};
}  // namespace

TEST_F(RoutinesTest, WhoeverWaitsGoesOnWhenTheOtherEndsAndNeverWhenItIsStopped) {
    Routine ends = other.Wait('1', 2), isStopped = other.Wait('2', 2);
    walker.WaitFor(ends, 'a');
    walker.WaitFor(isStopped, 'b');
    Follow(ends, 'c');
    Follow(isStopped, 'd');
    isStopped.Stop();
    Pass(3);
    EXPECT_EQ(steps, "1ac");
    EXPECT_EQ(Routines::Count(), 0);
}

TEST_F(RoutinesTest, AStoppedOneGetsToItsNextWaitAndNoFurther) {
    Routine self;
    self = walker.StopMyselfAndGoOn(&self);
    Pass(3);
    EXPECT_EQ(steps, "ab");

    object.SetActive(false);
    walker.Wait('x', 1);
    Pass(2);
    EXPECT_EQ(steps, "ab");
}

TEST_F(RoutinesTest, ALateCallIsDroppedWithItsObject) {
    CallAfter(walker, 0.03, [] { steps += 'a'; });
    CallAfter(other, 0.03, [] { steps += 'b'; });
    // Switching the object off drops the waiting call, and switching it on again doesn't bring it
    // back.
    other.Owner().SetActive(false);
    other.Owner().SetActive(true);
    Pass(3);
    EXPECT_EQ(steps, "a");
}

TEST_F(RoutinesTest, WakesOncePerPhysicsStep) {
    walker.FallInSteps();
    Pass(1);
    EXPECT_EQ(steps, "-");
    // Three physics steps fit in 0.06 s, and the routine wakes in each: three p's.
    engine.Frame(0.06);
    EXPECT_EQ(steps, "-ppp");
}

TEST_F(RoutinesTest, AFailingConditionIsThrownWhereItIsWaitedFor) {
    walker.AskTheGone(other);
    other.Owner().Destroy();
    Pass(2);
    EXPECT_EQ(steps, "g");
}

TEST_F(RoutinesTest, WaitsForTasksAndEndsWithThoseThatNeverFinish) {
    const TaskSource<int> source;
    walker.Need(Count(walker, 1));
    walker.Need(source);
    walker.Need(Count(other, 3));
    // This ends Count(other, 3), and the Need waiting for its result ends too.
    other.Owner().Destroy();
    Pass(2);
    source.Finish(2);
    Pass(2);
    EXPECT_EQ(steps, "12");
    EXPECT_EQ(Routines::Count(), 0);
}

TEST_F(RoutinesTest, ATaskOfAPlainObjectEndsWithIt) {
    Building stays;
    auto goes = std::make_unique<Building>();
    stays.Open('a');
    goes->Open('b');
    goes.reset();
    Pass(2);
    EXPECT_EQ(steps, "a");
}
