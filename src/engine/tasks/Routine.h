#pragma once
#include <coroutine>
#include <exception>

#include "engine/tasks/OwnerOf.h"

template <class T>
class Task;
template <class T>
class TaskSource;

// Something that a component does over several frames, written as one function:
//     Routine Ball::Fall(float height) { co_await Seconds(0.5); … co_await PhysicsStep(); … }
// It starts at once and runs to its first wait inside the call. It ends with its component, or when the object is
// deactivated, and can be stopped; then it never goes on, nor does whoever waits for it. On an inactive object it gets
// no further than its first wait. Without a component among its arguments nobody owns it. Take arguments by value.
class [[maybe_unused]] Routine {
public:
    struct promise_type;

    Routine() = default;
    bool IsRunning() const { return _life && _life->uses == _use; }
    void Stop();

private:
    friend class Routines;
    using Frame = std::coroutine_handle<promise_type>;

    Frame _frame;
    Life* _life = nullptr;
    std::uint32_t _use = 0;
};

// All that run, in the order in which they started.
class Routines {
public:
    static void StopAll(Component& owner);
    static int Count();

    // --- for the frame loop
    static void RunFrame();
    static void RunPhysicsStep();
    static void RunEndOfFrame();
    static void FreeEnded();  // never while one of them runs
    static void Reset();

private:
    friend class Routine;
    friend struct Routine::promise_type;

    enum class Wait { Frame, Time, RealTime, Condition, Physics, EndOfFrame, Routine };

    template <class IsDue>
    static void Run(IsDue isDue);
    static void Resume(Routine::Frame frame);
    static bool CanHost(const Component& owner);
    static std::vector<Routine::Frame>& All();
    static inline std::int64_t _run = 0;  // counts the calls of Run
};

// Calls after that much scaled time, unless the component's object is deactivated or gone by then.
Routine CallAfter(Component& owner, double seconds, std::function<void()> call);

// What its component knows of a routine: one in a list.
struct HostedRoutine : Object {
    explicit HostedRoutine(Component* owner);
    void LeaveOwner();

    Component* owner;                            // none once it is stopped
    const std::type_info* ownerClass = nullptr;  // for the log

private:
    HostedRoutine *_before = nullptr, *_after = nullptr;
};

struct Routine::promise_type : HostedRoutine {
    template <class... Arguments>
    promise_type(const Arguments&... arguments) : HostedRoutine(::OwnerOf(arguments...)) {}
    Routine get_return_object();
    std::suspend_never initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept;
    static void* operator new(std::size_t size);  // where an ended one was, if there is such a place
    static void operator delete(void* frame, std::size_t size);
    void return_void() {}
    void unhandled_exception();

    std::suspend_always await_transform(NextFrame) { return WaitFor(Routines::Wait::Frame); }
    std::suspend_always await_transform(PhysicsStep) { return WaitFor(Routines::Wait::Physics); }
    std::suspend_always await_transform(EndOfFrame) { return WaitFor(Routines::Wait::EndOfFrame); }
    std::suspend_always await_transform(Seconds wait) {
        wakeTime = Clock::Now() + wait.seconds;
        return WaitFor(Routines::Wait::Time);
    }
    std::suspend_always await_transform(RealSeconds wait) {
        wakeTime = Clock::UnscaledNow() + wait.seconds;
        return WaitFor(Routines::Wait::RealTime);
    }

    struct ConditionWait : std::suspend_always {
        promise_type& outer;
        explicit ConditionWait(promise_type& o) : outer(o) {}
        void await_suspend(Frame) { outer.WaitFor(Routines::Wait::Condition); }
        void await_resume() {
            if (outer.problem) std::rethrow_exception(std::exchange(outer.problem, nullptr));
        }
    };
    ConditionWait await_transform(Until until) {
        condition = std::move(until.condition);
        return ConditionWait(*this);
    }

    struct Nested {
        promise_type& outer;
        Routine inner;
        Nested(promise_type& o, Routine i) : outer(o), inner(i) {}
        ~Nested();
        bool await_ready() const { return !outer.isStopped && !inner.IsRunning(); }
        void await_suspend(Frame frame);
        void await_resume() const {}
    };
    Nested await_transform(Routine inner) { return Nested(*this, inner); }

    // The result of a task or its source, in the frame after it finished at the latest.
    template <class Source>
    struct ResultWait {
        promise_type& outer;
        Source source;
        bool await_ready() const { return !outer.isStopped && source.IsFinished(); }
        void await_suspend(Frame) {
            outer.condition = [this] {
                if constexpr (requires { source.IsAbandoned(); })
                    if (source.IsAbandoned()) outer.Stop();
                return source.IsFinished();
            };
            outer.WaitFor(Routines::Wait::Condition);
        }
        decltype(auto) await_resume() { return source.Result(); }
    };
    template <class T>
    ResultWait<Task<T>> await_transform(Task<T> task) {
        return {*this, std::move(task)};
    }
    template <class T>
    ResultWait<TaskSource<T>> await_transform(TaskSource<T> source) {
        return {*this, std::move(source)};
    }

    std::suspend_always WaitFor(Routines::Wait wait);
    bool IsConditionMet();
    void Stop();  // and all that wait for it

    Routines::Wait waitsFor = Routines::Wait::Frame;
    double wakeTime = 0;
    std::function<bool()> condition;
    std::exception_ptr problem;  // of the condition
    Frame waiter, nextWaiter;    // those that wait for this one, as a list
    std::int64_t waitsSinceFrame = 0, waitsSinceRun = 0;
    bool isStopped = false, isFinished = false;
};
