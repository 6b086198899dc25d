#include "ui/main_screen/GamePlayCommand.h"

#include "level/flow/LevelSnapshot.h"
#include "level/flow/LevelsBasedGameplay.h"

namespace CommandQueue {

void GamePlayCommand::SetDependencies(::LevelSnapshot& levelSnapshot, LevelsBasedGameplay& gameplay) {
    _levelSnapshot = levelSnapshot;
    _gameplay = gameplay;
}

void GamePlayCommand::UnsetDependencies() {
    if (_gameplay) OnLevelUnset();
    _levelSnapshot = nullptr;
    _gameplay = nullptr;
}

}  // namespace CommandQueue
