#pragma once
#include <string>

namespace CommandQueue {

// A piece of presentation that waits for its moment: a pop-up, a tutorial, a reward that flies in. Its queue runs one
// at a time, the highest priority first, and goes on when it says that it has finished.
class Command {
public:
    Command(std::string id, int priority) : _id(std::move(id)), _priority(priority) {}
    virtual ~Command() = default;

    const std::string& Id() const { return _id; }
    int Priority() const { return _priority; }

    virtual bool CanExecute() { return true; }
    virtual bool IsExecuting() { return _hasStarted && !_hasFinished; }
    virtual bool ShouldDestroyAfterExecution() { return true; }
    virtual void OnExecute() = 0;  // calls Finish, at once or later
    virtual void Release() {}
    virtual bool WaitsForPlayer() const { return false; }  // who is to tap something beside all screens

    void Execute() {
        _hasFinished = false;
        _hasStarted = true;
        OnExecute();
    }
    bool HasFinished() const { return _hasFinished; }
    void Finish() { _hasFinished = true; }

private:
    std::string _id;
    int _priority;
    bool _hasFinished = false, _hasStarted = false;
};

}  // namespace CommandQueue
