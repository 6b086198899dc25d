/*
 * Carries tasks from wait to wait: Resume goes on or abandons, End wakes the waiters, and the last
 * LetGo destroys the frame.
 */
#include "engine/tasks/Task.h"

#include "engine/base/Guard.h"

void TaskWaiters::Wake() {
    for (const Waiter& waiter : std::exchange(_waiters, {})) waiter.task->Resume(waiter.frame);
}

void TaskWaiters::Abandon() {
    for (const Waiter& waiter : std::exchange(_waiters, {})) waiter.task->Abandon();
}

void TaskFrame::LetGo() {
    if (--_holders > 0) return;
    if (_error && !_errorWasSeen) LogException("a task", _error);
    _self.destroy();
}

void TaskFrame::ThrowError() {
    // Marks the error as delivered, so LetGo doesn't log it too.
    _errorWasSeen = true;
    if (_error) std::rethrow_exception(_error);
}

void TaskFrame::End() {
    _isFinished = true;
    _waiters.Wake();
    LetGo();
}

void TaskFrame::Resume(std::coroutine_handle<> frame) {
    if (_ownerLife && _ownerLife->uses != _ownerUse) return Abandon();
    frame.resume();
}

void TaskFrame::Abandon() {
    _isAbandoned = true;
    _waiters.Abandon();
    LetGo();
}

void TaskFrame::AddWaiter(std::coroutine_handle<> frame, TaskFrame& waiter) {
    _isAbandoned ? waiter.Abandon() : _waiters.Add(frame, waiter);
}

Task<> WhenAll(std::vector<Task<>> tasks) {
    // All have started already, so waiting in turn lasts only as long as the slowest. The first
    // error in list order ends it.
    for (Task<>& task : tasks) co_await task;
}
