#pragma once
#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <vector>

#include "engine/streams/Timers.h"
#include "engine/tasks/Routine.h"

class TaskFrame;

// Tasks that wait for the same thing, woken in the order in which they came. If it never comes, they are freed with it.
class TaskWaiters {
public:
    TaskWaiters() = default;
    TaskWaiters(const TaskWaiters&) = delete;
    TaskWaiters& operator=(const TaskWaiters&) = delete;
    ~TaskWaiters() { Abandon(); }

    void Add(std::coroutine_handle<> frame, TaskFrame& task) { _waiters.push_back({frame, &task}); }
    void Wake();
    void Abandon();

private:
    struct Waiter {
        std::coroutine_handle<> frame;
        TaskFrame* task;
    };
    std::vector<Waiter> _waiters;
};

// The part of a task's frame that doesn't depend on its result.
class TaskFrame {
public:
    template <class... Arguments>
    explicit TaskFrame(std::coroutine_handle<> self, const Arguments&... arguments) : _self(self) {
        const Component* component = OwnerOf(arguments...);
        const Object* owner = component ? component : ObjectOf(arguments...);
        if (!owner) return;
        _ownerLife = owner->GetLife();
        _ownerUse = component && component->IsGone() ? 0 : _ownerLife->uses;  // 0 never fits: ends at its first wait
    }

    void Hold() { ++_holders; }
    void LetGo();
    bool IsFinished() const { return _isFinished; }
    bool IsAbandoned() const { return _isAbandoned; }
    void ThrowError();

    // Goes on, unless its owner is gone: then neither it nor any that waits for it ever does.
    void Resume(std::coroutine_handle<> frame);
    void Abandon();
    void AddWaiter(std::coroutine_handle<> frame, TaskFrame& waiter);

    std::suspend_never initial_suspend() noexcept { return {}; }
    auto final_suspend() noexcept {
        struct Finish {
            TaskFrame& task;
            bool await_ready() noexcept { return false; }
            void await_suspend(std::coroutine_handle<>) noexcept { task.End(); }
            void await_resume() noexcept {}
        };
        return Finish{*this};
    }
    void unhandled_exception() { _error = std::current_exception(); }

private:
    void End();

    std::coroutine_handle<> _self;
    int _holders = 1;  // the running coroutine itself; each Task is another
    bool _isFinished = false, _isAbandoned = false, _errorWasSeen = false;
    std::exception_ptr _error;
    Life* _ownerLife = nullptr;
    std::uint32_t _ownerUse = 0;
    TaskWaiters _waiters;
};

// Wakes a task once. Dropped unused, it frees the task: nothing else would ever wake it.
class TaskWaker {
public:
    TaskWaker(std::coroutine_handle<> frame, TaskFrame& task) : _state(std::make_shared<TaskWaiters>()) {
        _state->Add(frame, task);
    }
    void operator()() const { _state->Wake(); }

private:
    std::shared_ptr<TaskWaiters> _state;
};

template <class T>
struct TaskResult {
    std::optional<T> value;
    template <class U>
    void return_value(U&& result) {
        value.emplace(std::forward<U>(result));
    }
    T& Take() { return value.value(); }
};
template <>
struct TaskResult<void> {
    void return_void() {}
    void Take() {}
};

// Work with a result that may take several frames: loads, downloads, server calls. It starts at once and runs inside
// the call to its first real wait; waiting for a finished one doesn't wait. Several may wait for the same. An error
// reaches those who wait, or the log if nobody does. With a component among its arguments it ends with that component,
// else with the first Object among them: also a plain one, whose member function it is.
template <class T = void>
class [[maybe_unused]] Task {
public:
    struct promise_type : TaskFrame, TaskResult<T> {
        template <class... Arguments>
        promise_type(const Arguments&... arguments)
            : TaskFrame(std::coroutine_handle<promise_type>::from_promise(*this), arguments...) {}
        Task get_return_object() { return Task(this); }

        auto await_transform(NextFrame) {
            return MakeWait([](TaskWaker wake) { Timers::NextFrame(wake).Forget(); });
        }
        auto await_transform(EndOfFrame) {
            return MakeWait([](TaskWaker wake) { Timers::EndOfFrame(wake).Forget(); });
        }
        auto await_transform(Seconds wait) {
            return MakeWait([wait](TaskWaker wake) { Timers::After(wait.seconds, wake).Forget(); });
        }
        auto await_transform(RealSeconds wait) {
            return MakeWait(
                [wait](TaskWaker wake) { Timers::After(wait.seconds, wake, TimerClock::Unscaled).Forget(); });
        }
        auto await_transform(Until until) {
            return MakeWait([until](TaskWaker wake) { WakeWhen(until, wake); });
        }
        auto await_transform(Routine routine) {
            struct Wait {
                Routine routine;
                bool await_ready() const { return !routine.IsRunning(); }
                void await_suspend(std::coroutine_handle<promise_type> frame) const {
                    WakeAfter(routine, TaskWaker(frame, frame.promise()));
                }
                void await_resume() const {}
            };
            return Wait{routine};
        }
        template <class Awaitable>
        Awaitable&& await_transform(Awaitable&& awaitable) {
            return std::forward<Awaitable>(awaitable);
        }

    private:
        template <class Start>
        static auto MakeWait(Start start) {
            struct Wait {
                Start start;
                bool await_ready() const { return false; }
                void await_suspend(std::coroutine_handle<promise_type> frame) {
                    start(TaskWaker(frame, frame.promise()));
                }
                void await_resume() const {}
            };
            return Wait{std::move(start)};
        }
        static Routine WakeWhen(Until until, TaskWaker wake) {
            co_await until;
            wake();
        }
        static Routine WakeAfter(Routine routine, TaskWaker wake) {  // ends with it, if it is stopped
            co_await routine;
            wake();
        }
    };

    Task(const Task& other) : _frame(other._frame) { _frame->Hold(); }
    Task(Task&& other) noexcept : _frame(std::exchange(other._frame, nullptr)) {}
    Task& operator=(Task other) {
        std::swap(_frame, other._frame);
        return *this;
    }
    ~Task() {
        if (_frame) _frame->LetGo();
    }

    bool IsFinished() const { return _frame->IsFinished(); }
    bool IsAbandoned() const { return _frame->IsAbandoned(); }  // its owner is gone: it never will finish
    decltype(auto) Result() const {                             // only of a finished one; throws its error
        _frame->ThrowError();
        return _frame->Take();
    }

    struct Awaiter {
        promise_type* frame;
        bool await_ready() const { return frame->IsFinished(); }
        template <class Promise>
        void await_suspend(std::coroutine_handle<Promise> waiter) {
            frame->AddWaiter(waiter, waiter.promise());
        }
        decltype(auto) await_resume() const {
            frame->ThrowError();
            return frame->Take();
        }
    };
    Awaiter operator co_await() const { return {_frame}; }

private:
    explicit Task(promise_type* frame) : _frame(frame) { _frame->Hold(); }
    promise_type* _frame;
};

// A result that somebody else delivers, such as a button or an answer: they call Finish, once, and others wait for it.
template <class T = Nothing>
class TaskSource {
public:
    void Finish(T value = {}) const {
        const auto state = _state;  // whoever wakes may drop this source
        if (state->value) return;
        state->value.emplace(std::move(value));
        state->waiters.Wake();
    }
    bool IsFinished() const { return _state->value.has_value(); }
    const T& Result() const { return _state->value.value(); }

private:
    struct State {
        std::optional<T> value;
        TaskWaiters waiters;
    };

public:
    // Doesn't keep the source: if all who could finish it go, so does the one who waits.
    struct Awaiter {
        State* state;
        bool await_ready() const { return state->value.has_value(); }
        template <class Promise>
        void await_suspend(std::coroutine_handle<Promise> waiter) {
            state->waiters.Add(waiter, waiter.promise());
        }
        T await_resume() const { return *state->value; }
    };
    Awaiter operator co_await() const { return {_state.get()}; }

private:
    std::shared_ptr<State> _state = std::make_shared<State>();
};

// Finished when all are; an error of one reaches whoever waits.
Task<> WhenAll(std::vector<Task<>> tasks);
