#include "ui/main_screen/GameplayCommandQueue.h"

#include "engine/assets/Assets.h"

namespace CommandQueue {

REGISTER_ASSET(GameplayCommandQueue);

void GameplayCommandQueue::RemoveCommand(GamePlayCommand& command) {
    command.UnsetDependencies();
    _commandQueue.RemoveCommand(command);
}

void GameplayCommandQueue::SetDependencies(LevelSnapshot& levelSnapshot, LevelsBasedGameplay& gameplay,
                                           Component& owner) {
    _owner = owner;
    for (const auto& command : _commandQueue.Commands())
        static_cast<GamePlayCommand&>(*command).SetDependencies(levelSnapshot, gameplay);
}

void GameplayCommandQueue::UnsetDependencies() {
    _owner = nullptr;
    for (const auto& command : _commandQueue.Commands()) static_cast<GamePlayCommand&>(*command).UnsetDependencies();
}

Routine GameplayCommandQueue::ExecuteCommandsRoutine(std::function<void()> finishCallback) {
    return _commandQueue.ProcessCommandsRoutine(*_owner, std::move(finishCallback));
}

}  // namespace CommandQueue
