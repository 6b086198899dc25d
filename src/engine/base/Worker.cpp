/*
 * Runs jobs one at a time on a single thread. Callers queue them under the mutex, and one
 * condition variable tells of a new job, a finished one and the end.
 */
#include "engine/base/Worker.h"

Worker::~Worker() {
    {
        const std::lock_guard lock(_mutex);
        _isEnding = true;
        _jobs.clear();
    }
    _changed.notify_all();
    if (_thread.joinable()) _thread.join();
}

void Worker::Do(std::function<void()> job) { Add(std::move(job), false); }
void Worker::DoNext(std::function<void()> job) { Add(std::move(job), true); }

void Worker::Finish() {
    std::unique_lock lock(_mutex);
    // The queue is already empty while the last job runs, hence the second test.
    _changed.wait(lock, [this] { return _jobs.empty() && !_isBusy; });
}

void Worker::Add(std::function<void()> job, bool isNext) {
    {
        const std::lock_guard lock(_mutex);
        _jobs.insert(isNext ? _jobs.begin() : _jobs.end(), std::move(job));
        if (!_thread.joinable()) _thread = std::thread([this] { Run(); });
    }
    _changed.notify_all();
}

void Worker::Run() {
    std::unique_lock lock(_mutex);
    for (;;) {
        _changed.wait(lock, [this] { return _isEnding || !_jobs.empty(); });
        if (_isEnding) return;
        {
            // Runs without the lock, so others can add jobs meanwhile. The inner block destroys
            // the job and its captures before _isBusy falls, so Finish waits for that too.
            const std::function<void()> job = std::move(_jobs.front());
            _jobs.pop_front();
            _isBusy = true;
            lock.unlock();
            job();
        }
        lock.lock();
        _isBusy = false;
        _changed.notify_all();
    }
}
