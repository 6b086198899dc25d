#pragma once
#include "ui/main_screen/MainScreenCommandQueue.h"

class GameLoadingSystem;

// Tells the player, back in the city, that the login has worked.
class ReloginResultCommand : public MainScreenCommand {
public:
    ReloginResultCommand(const GameLoadingSystem& gameLoadingSystem, std::function<void()> reloginCompleted)
        : MainScreenCommand("relogin", 100),
          _gameLoadingSystem(gameLoadingSystem),
          _reloginCompleted(std::move(reloginCompleted)) {}

    bool CanExecute() override;
    bool ShouldDestroyAfterExecution() override { return false; }  // there may be another login
    void OnExecute() override;

private:
    const GameLoadingSystem& _gameLoadingSystem;
    std::function<void()> _reloginCompleted;
};
