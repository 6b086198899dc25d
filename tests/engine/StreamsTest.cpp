/*
 * Checks the order in which subjects, the broker, reactive values and timers call their listeners,
 * above all when a listener publishes, subscribes, unsubscribes or destroys the subject during a
 * call. Listeners push numbers into heard, often offset by tens to tell them apart.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/base/Clock.h"
#include "engine/streams/Broker.h"
#include "engine/streams/Timers.h"

namespace {
struct Rolled {
    int number = 0;
    FIELDS(number)
};

struct StreamsTest : testing::Test {
    Engine engine{{.isHeadless = true, .seed = 1}};
    std::vector<int> heard;
};
}  // namespace

TEST_F(StreamsTest, DeliversNestedEventsFirstAndOnlyToThoseWhoWereThere) {
    Subscriptions all;
    all += Broker::On<Rolled>().Subscribe([&](const Rolled& rolled) {
        heard.push_back(rolled.number);
        if (rolled.number != 1) return;
        all += Broker::On<Rolled>().Subscribe([&](const Rolled& late) { heard.push_back(100 + late.number); });
        Broker::Publish(Rolled{2});
    });
    all += Broker::On<Rolled>().Subscribe([&](const Rolled& rolled) { heard.push_back(10 + rolled.number); });

    // 1 reaches the first listener, whose nested 2 goes to all three (2, 12, 102) before the
    // second listener gets the 1 (11). The late one subscribed during that 1, so 101 is missing.
    Broker::Publish(Rolled{1});
    EXPECT_EQ(heard, (std::vector{1, 2, 12, 102, 11}));
}

TEST_F(StreamsTest, SurvivesListenersThatEndThemselvesTheirNeighboursAndTheSubject) {
    auto subject = std::make_unique<Subject<int>>();
    Subscription first, second, third;
    first = subject->Subscribe([&](int number) {
        heard.push_back(number);
        first.End();
        second.End();
    });
    second = subject->Subscribe([&](int number) { heard.push_back(10 + number); });
    third = subject->Subscribe([&](int number) {
        heard.push_back(20 + number);
        // The subject goes away during its own Emit, which must then stop, so 31 is never heard.
        subject.reset();
    });
    const Subscription last = subject->Subscribe([&](int number) { heard.push_back(30 + number); });
    subject->Emit(1);
    EXPECT_EQ(heard, (std::vector{1, 21}));
}

TEST_F(StreamsTest, ReactiveValuesPassOnWhatWasWritten) {
    Reactive<int> state(1);
    const Subscription writer = state.Subscribe([&](int value) {
        if (value == 2) state.Set(3);
    });
    const Subscription listener = state.Subscribe([&](int value) { heard.push_back(value); });
    // before is what this listener heard last, not what state held: the nested 3 gives 13, then
    // the outer 2 gives 32.
    const Subscription pairs = state.OnPair([&](int before, int now) { heard.push_back(before * 10 + now); });
    state.Set(2);
    // state already holds 3, so nobody is called.
    state.Set(3);
    EXPECT_EQ(heard, (std::vector{1, 3, 13, 2, 32}));
}

TEST_F(StreamsTest, TimersNeverFireInTheFrameThatMakesThem) {
    Timers::After(0, [&] {
        heard.push_back(1);
        Timers::After(0, [&] { heard.push_back(2); }).Forget();
    }).Forget();
    const Subscription every = Timers::Every(0.05, [&] { heard.push_back(3); });
    EXPECT_TRUE(heard.empty());
    engine.Frame(0.02);
    EXPECT_EQ(heard, (std::vector{1}));
    engine.Frame(0.02);
    // The third frame brings the time to 0.06, past the 0.05 of Every.
    engine.Frame(0.02);
    EXPECT_EQ(heard, (std::vector{1, 2, 3}));

    const Subscription atOnce = Timers::NowAndEvery(0.05, [&] { heard.push_back(4); });
    EXPECT_EQ(heard.size(), 3u);
    engine.Frame(0.02);
    EXPECT_EQ(heard, (std::vector{1, 2, 3, 4}));
    heard.pop_back();

    Clock::SetScale(0);
    for (int i = 0; i < 10; ++i) engine.Frame(0.02);
    EXPECT_EQ(heard.size(), 3u);
}
