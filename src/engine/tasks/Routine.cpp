/*
 * Runs coroutines that belong to components. Starting one lists its frame in All and links it to
 * its owner; each co_await then records through WaitFor what it waits for. The Run passes resume
 * those whose wait is over, and Resume goes on with the routines that waited for a finished one.
 * Stopping and finishing only mark a frame, and FreeEnded destroys it later, when no routine is
 * running.
 */
#include "engine/tasks/Routine.h"

#include "engine/base/Guard.h"
#include "engine/scene/SceneObject.h"

// The memory of ended routines, by its size: a list that lies in it.
struct FreeFrame {
    FreeFrame* next;
};
static constexpr std::size_t kFrameStep = 64;
// Finds the list for a size, in steps of 64 bytes: 100 bytes need 2 steps and use slot 2. From
// 1985 bytes on it is 32 steps, there is no slot, and null means the plain heap.
static FreeFrame** FreeFramesOf(std::size_t size) {
    constexpr std::size_t kSizes = 32;
    static FreeFrame* free[kSizes];
    const std::size_t steps = (size + kFrameStep - 1) / kFrameStep;
    return steps < kSizes ? &free[steps] : nullptr;
}

void* Routine::promise_type::operator new(std::size_t size) {
    FreeFrame** free = FreeFramesOf(size);
    if (free && *free) return std::exchange(*free, (*free)->next);
    // Rounded up so that any frame of the same slot fits: the block for 70 bytes has 128 and can
    // later take 120.
    return ::operator new((size + kFrameStep - 1) / kFrameStep * kFrameStep);
}

void Routine::promise_type::operator delete(void* frame, std::size_t size) {
    if (FreeFrame** free = FreeFramesOf(size))
        *free = new (frame) FreeFrame{*free};
    else
        ::operator delete(frame);
}

std::vector<Routine::Frame>& Routines::All() {
    static std::vector<Routine::Frame> all;
    return all;
}

int Routines::Count() {
    return int(std::count_if(All().begin(), All().end(), [](Routine::Frame frame) {
        return !frame.promise().isStopped && !frame.promise().isFinished;
    }));
}

// The class is noted now because a stopped routine has no owner any more, yet may still throw
// before its next wait.
HostedRoutine::HostedRoutine(Component* owner) : owner(owner), ownerClass(owner ? &typeid(*owner) : nullptr) {
    if (!owner) return;
    _after = std::exchange(owner->_routines, this);
    if (_after) _after->_before = this;
}

// Its frame may outlive the owner by a moment.
void HostedRoutine::LeaveOwner() {
    // Stopping and finishing both come here, and the second call must not unlink again.
    if (!owner) return;
    if (_after) _after->_before = _before;
    (_before ? _before->_after : owner->_routines) = _after;
    owner = nullptr;
}

Routine Routine::promise_type::get_return_object() {
    Routine routine;
    routine._frame = Frame::from_promise(*this);
    routine._life = GetLife();
    routine._use = GetLife()->uses;
    Routines::All().push_back(routine._frame);
    return routine;
}

// Staying suspended keeps the frame, so that Resume can still read isFinished and the waiters.
std::suspend_always Routine::promise_type::final_suspend() noexcept {
    isFinished = true;
    EndUse();
    LeaveOwner();
    return {};
}

// After logging, the routine finishes as if it had returned, so those that wait for it go on.
void Routine::promise_type::unhandled_exception() {
    LogException(ownerClass ? "a routine of " + TypeName(*ownerClass) : "a routine", std::current_exception());
}

std::suspend_always Routine::promise_type::WaitFor(Routines::Wait wait) {
    waitsFor = wait;
    waitsSinceFrame = Clock::Frame();
    waitsSinceRun = Routines::_run;
    if (owner && !Routines::CanHost(*owner)) Stop();
    return {};
}

bool Routine::promise_type::IsConditionMet() {
    try {
        return condition();
    } catch (...) {  // thrown where it is waited for
        problem = std::current_exception();
        return true;
    }
}

void Routine::promise_type::Nested::await_suspend(Frame frame) {
    // Only a stopped outer routine comes here with an inner one that has ended. It stays suspended
    // until it is freed.
    if (!inner.IsRunning()) return;
    outer.WaitFor(Routines::Wait::Routine);
    Frame* end = &inner._frame.promise().waiter;
    while (*end) end = &end->promise().nextWaiter;
    *end = frame;
}

Routine::promise_type::Nested::~Nested() {
    if (!inner.IsRunning()) return;
    const Frame self = Frame::from_promise(outer);
    // Walks the links, not the frames, so the first waiter needs no special case. Left in the
    // list, a freed frame would be resumed when the inner routine finishes.
    Frame* link = &inner._frame.promise().waiter;
    while (*link && *link != self) link = &link->promise().nextWaiter;
    if (*link) *link = outer.nextWaiter;
}

// Only marks it: a routine may stop itself or its owner. Frames are freed when none of them runs.
void Routine::promise_type::Stop() {
    if (isStopped || isFinished) return;
    isStopped = true;
    EndUse();
    LeaveOwner();
    for (Frame next = waiter; next; next = next.promise().nextWaiter) next.promise().Stop();
}

void Routine::Stop() {
    // Asked first, as the frame may be freed by now and its memory in use by another routine.
    if (IsRunning()) _frame.promise().Stop();
}

bool Routines::CanHost(const Component& owner) { return !owner._isGone && (!owner._owner || owner._owner->IsActive()); }

void Routines::StopAll(Component& owner) {
    while (owner._routines) static_cast<Routine::promise_type*>(owner._routines)->Stop();
}

void Routines::Resume(Routine::Frame frame) {
    if (!frame || frame.promise().isStopped) return;
    frame.resume();
    if (!frame.promise().isFinished) return;
    for (Routine::Frame waiter = std::exchange(frame.promise().waiter, {}); waiter;) {
        // Read before resuming, because the waiter may at once wait for another routine and be
        // linked into its list.
        const Routine::Frame next = std::exchange(waiter.promise().nextWaiter, {});
        Resume(waiter);
        waiter = next;
    }
}

template <class IsDue>
void Routines::Run(IsDue isDue) {
    auto& all = All();
    // Raised before the walk: a routine that another one resumes in run 8 and that then waits for
    // physics notes 8, so it is passed over until run 9.
    ++_run;
    for (std::size_t i = 0, count = all.size(); i < count; ++i) {  // what begins meanwhile waits for the next run
        auto& routine = all[i].promise();
        if (routine.isStopped || routine.isFinished || routine.waitsSinceRun == _run) continue;
        if (isDue(routine)) Resume(all[i]);
    }
    FreeEnded();
}

void Routines::FreeEnded() {
    auto& all = All();
    const auto isDone = [](Routine::Frame frame) { return frame.promise().isStopped || frame.promise().isFinished; };
    if (std::none_of(all.begin(), all.end(), isDone)) return;
    static std::vector<Routine::Frame> kept;  // so that nothing is allocated
    auto done = std::exchange(kept, {});
    std::copy_if(all.begin(), all.end(), std::back_inserter(done), isDone);
    // Taken out before any frame is destroyed, since destructors of its locals may start routines
    // and add to the list.
    std::erase_if(all, isDone);
    for (Routine::Frame frame : done) frame.destroy();
    done.clear();
    kept = std::move(done);
}

void Routines::RunFrame() {
    constexpr double kRounding = 1e-9;
    Run([](Routine::promise_type& routine) {
        if (routine.waitsSinceFrame == Clock::Frame()) return false;
        switch (routine.waitsFor) {
            case Wait::Frame: return true;
            case Wait::Time: return Clock::Now() + kRounding >= routine.wakeTime;
            case Wait::RealTime: return Clock::UnscaledNow() + kRounding >= routine.wakeTime;
            case Wait::Condition: return routine.IsConditionMet();
            default: return false;
        }
    });
}

void Routines::RunPhysicsStep() {
    Run([](const Routine::promise_type& routine) { return routine.waitsFor == Wait::Physics; });
}

void Routines::RunEndOfFrame() {
    Run([](const Routine::promise_type& routine) { return routine.waitsFor == Wait::EndOfFrame; });
}

void Routines::Reset() {
    for (std::size_t i = 0; i < All().size(); ++i) All()[i].promise().Stop();
    FreeEnded();
}

// The body doesn't use the owner, but OwnerOf finds it among the arguments. Without it the call
// would come even after the component is gone.
Routine CallAfter(Component& owner, double seconds, std::function<void()> call) {
    co_await Seconds(seconds);
    call();
}
