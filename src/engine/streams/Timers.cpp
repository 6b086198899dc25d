/*
 * Makes timers and fires them from the frame loop. A new timer goes into dueTimers, or into
 * endTimers for EndOfFrame, and the caller gets the subscription that can end it. RunDue and
 * RunEndOfFrame each walk one list, call what is due and then drop what ended.
 */
#include "engine/streams/Timers.h"

#include "engine/base/Clock.h"
#include "engine/base/Guard.h"

namespace {
enum class Due { Time, Frame, EndOfFrame };

struct Timer : Listener {
    Timers::Action action;
    Due due = Due::Time;
    TimerClock clock = TimerClock::Scaled;
    double when = 0;     // seconds or frame number
    double period = -1;  // below zero: once
    std::int64_t born = Clock::Frame();

    double Now() const {
        if (due == Due::Frame) return double(Clock::Frame());
        return clock == TimerClock::Scaled ? Clock::Now() : Clock::UnscaledNow();
    }
};

struct TimerList {
    std::vector<Timer*> timers;

    Subscription Add(Timer* timer) {
        timers.push_back(timer);
        return Subscription(timer);
    }

    // Those made meanwhile wait for the next run.
    template <class IsDue>
    void Run(IsDue isDue) {
        bool someEnded = false;
        for (std::size_t i = 0, count = timers.size(); i < count && i < timers.size(); ++i) {
            Timer* timer = timers[i];
            if (timer->IsLive() && isDue(*timer)) {
                timer->Hold();
                // With period 1 and when 5, a run at 5.25 sets 6. A run at 8.5 sets 8.5, not 6, so
                // one late call follows instead of three.
                if (timer->period < 0)
                    timer->End();
                else
                    timer->when =
                        std::max(timer->when + timer->period, timer->Now());  // what was missed isn't made up for
                Guard("timer", [&] { timer->action(); });
                timer->LetGo();
            }
            someEnded |= !timer->IsLive();
        }
        if (someEnded) LetGoOfEnded(timers);
    }

    void Clear() {
        // The list is emptied first, since a freed action may add timers as its captures go.
        for (Timer* timer : std::exchange(timers, {})) {
            timer->End();
            timer->LetGo();
        }
    }
};

TimerList dueTimers, endTimers;

Timer* MakeTimer(Timers::Action action, Due due, double period = -1) {
    auto* timer = new Timer;
    timer->action = std::move(action);
    timer->due = due;
    timer->period = period;
    return timer;
}
}  // namespace

Subscription Timers::After(double seconds, Action action, TimerClock clock) {
    Timer* timer = MakeTimer(std::move(action), Due::Time);
    timer->clock = clock;
    timer->when = timer->Now() + std::max(seconds, 0.0);
    return dueTimers.Add(timer);
}

Subscription Timers::Every(double seconds, Action action, TimerClock clock) {
    Timer* timer = MakeTimer(std::move(action), Due::Time, seconds);
    timer->clock = clock;
    timer->when = timer->Now() + seconds;
    return dueTimers.Add(timer);
}

Subscription Timers::NowAndEvery(double seconds, Action action, TimerClock clock) {
    Timer* timer = MakeTimer(std::move(action), Due::Time, seconds);
    timer->clock = clock;
    // Already due, but RunDue passes over timers born in this frame, so the first call comes in
    // the next one.
    timer->when = timer->Now();
    return dueTimers.Add(timer);
}

Subscription Timers::AfterFrames(int frames, Action action) {
    Timer* timer = MakeTimer(std::move(action), Due::Frame);
    // Zero or fewer frames count as one. In frame 10, 3 frames give 13.
    timer->when = double(Clock::Frame() + std::max(frames, 1));
    return dueTimers.Add(timer);
}

Subscription Timers::EveryFrame(Action action) {
    Timer* timer = MakeTimer(std::move(action), Due::Frame, 1);
    timer->when = double(Clock::Frame() + 1);
    return dueTimers.Add(timer);
}

Subscription Timers::EndOfFrame(Action action) { return endTimers.Add(MakeTimer(std::move(action), Due::EndOfFrame)); }

void Timers::RunDue() {
    // Ten steps of 0.1 add up to slightly less than 1; without this margin a timer for 1 would
    // fire a frame late.
    constexpr double kRounding = 1e-9;
    dueTimers.Run(
        [](const Timer& timer) { return timer.born < Clock::Frame() && timer.Now() + kRounding >= timer.when; });
}

void Timers::RunEndOfFrame() {
    // The frame of birth isn't tested here, so a timer made during the updates still fires at the
    // end of the same frame.
    endTimers.Run([](const Timer&) { return true; });
}

void Timers::Reset() {
    dueTimers.Clear();
    endTimers.Clear();
}
