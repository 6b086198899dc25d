#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/tasks/Routine.h"
#include "ui/main_screen/Command.h"

namespace CommandQueue {

// Runs commands one after the other, those of the highest priority first. What is added meanwhile waits for the next
// run. A run ends with its owner.
class Queue {
public:
    // Where they are shown: whether it is free for the next one. A command that hasn't finished although its stage has
    // been free for a while is lost, and the next one has its turn.
    using Stage = std::function<bool()>;

    void AddCommand(std::shared_ptr<Command> command);
    void RemoveCommand(const Command& command);
    void Clear() { _commands.clear(); }
    bool Exists(std::string_view commandId) const;
    const std::vector<std::shared_ptr<Command>>& Commands() const { return _commands; }

    Routine ProcessCommandsRoutine(Component& owner, std::function<void()> finishCallback, Stage isFree = {});
    Routine ProcessRandomCommandRoutine(Component& owner, std::function<void()> finishCallback, Stage isFree = {});

private:
    Routine Run(Component& owner, std::shared_ptr<Command> command, Stage isFree);

    std::vector<std::shared_ptr<Command>> _commands;
};

}  // namespace CommandQueue
