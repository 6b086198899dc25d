#pragma once
#include "engine/base/Ref.h"
#include "ui/main_screen/Command.h"

class LevelSnapshot;
class LevelsBasedGameplay;

namespace CommandQueue {

// Something to be shown in a level before it begins. Its queue hands it the level.
class GamePlayCommand : public Command {
public:
    explicit GamePlayCommand(std::string id) : Command(std::move(id), 1) {}

    ::LevelSnapshot* LevelSnapshot() const { return _levelSnapshot.Get(); }
    LevelsBasedGameplay* Gameplay() const { return _gameplay.Get(); }

    void SetDependencies(::LevelSnapshot& levelSnapshot, LevelsBasedGameplay& gameplay);
    void UnsetDependencies();

protected:
    virtual void OnLevelUnset() {}  // the last moment to put back in it what was moved

private:
    Ref<::LevelSnapshot> _levelSnapshot;
    Ref<LevelsBasedGameplay> _gameplay;
};

}  // namespace CommandQueue
