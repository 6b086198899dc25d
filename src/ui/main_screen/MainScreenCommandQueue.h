#pragma once
#include "engine/scene/DataAsset.h"
#include "ui/main_screen/Queue.h"

// Something that a feature wants to show on the main screen.
class MainScreenCommand : public CommandQueue::Command {
public:
    using Command::Command;
};

// What waits for the main screen. Commands may come long before there is one.
class MainScreenCommandQueue : public DataAsset {
public:
    void AddCommand(std::shared_ptr<MainScreenCommand> command);
    bool Exists(std::string_view commandId) const { return _commandQueue.Exists(commandId); }

    FIELDS()

private:
    CommandQueue::Queue _commandQueue;
};
