#pragma once
#include <functional>

#include "engine/streams/Subscription.h"

enum class TimerClock { Scaled, Unscaled };

// Calls later in the frame order, after all updates. None of them ever fires inside the call that makes it: a timer of
// zero seconds fires on the next frame. The call ends with its subscription.
class Timers {
public:
    using Action = std::function<void()>;

    static Subscription After(double seconds, Action action, TimerClock clock = TimerClock::Scaled);
    static Subscription Every(double seconds, Action action,
                              TimerClock clock = TimerClock::Scaled);  // first after one period
    static Subscription NowAndEvery(double seconds, Action action, TimerClock clock = TimerClock::Scaled);
    static Subscription AfterFrames(int frames, Action action);
    static Subscription NextFrame(Action action) { return AfterFrames(1, std::move(action)); }
    static Subscription EveryFrame(Action action);
    static Subscription EndOfFrame(Action action);  // once, when this frame has been drawn

    // --- for the frame loop
    static void RunDue();
    static void RunEndOfFrame();
    static void Reset();
};
