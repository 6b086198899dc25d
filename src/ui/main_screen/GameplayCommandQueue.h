#pragma once
#include "engine/scene/DataAsset.h"
#include "ui/main_screen/GamePlayCommand.h"
#include "ui/main_screen/Queue.h"

namespace CommandQueue {

// What features want to show in a level once its goals have been presented.
class GameplayCommandQueue : public DataAsset {
public:
    void AddCommand(std::shared_ptr<GamePlayCommand> command) { _commandQueue.AddCommand(std::move(command)); }
    void RemoveCommand(GamePlayCommand& command);

    // Those that wait now get the level; the run belongs to the owner.
    void SetDependencies(LevelSnapshot& levelSnapshot, LevelsBasedGameplay& gameplay, Component& owner);
    void UnsetDependencies();
    Routine ExecuteCommandsRoutine(std::function<void()> finishCallback);

    FIELDS()

private:
    Queue _commandQueue;
    Ref<Component> _owner;
};

}  // namespace CommandQueue
