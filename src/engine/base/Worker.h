#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

// A thread beside the game for long calculations that touch nothing of it: whoever hands one in also collects the
// result, on a later frame. The thread starts with the first job.
class Worker {
public:
    Worker() = default;
    ~Worker();  // finishes the job at hand and drops the others

    void Do(std::function<void()> job);
    void DoNext(std::function<void()> job);  // ahead of those that wait
    void Finish();                           // returns when all of them are done

private:
    void Add(std::function<void()> job, bool isNext);
    void Run();

    std::mutex _mutex;
    std::condition_variable _changed;
    std::deque<std::function<void()>> _jobs;
    std::thread _thread;
    bool _isBusy = false, _isEnding = false;
};
