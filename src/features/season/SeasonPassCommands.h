#pragma once
#include "ui/main_screen/MainScreenCommandQueue.h"

class SeasonPassSystem;

// Ends a season that is over, and reminds the player of its last days.
class SeasonPassCommands : public MainScreenCommand {
public:
    explicit SeasonPassCommands(SeasonPassSystem& system)
        : MainScreenCommand("seasonPassEndSeason", 1000), _seasonPassSystem(system) {}

    bool CanExecute() override;
    bool ShouldDestroyAfterExecution() override { return false; }
    void OnExecute() override;

private:
    SeasonPassSystem& _seasonPassSystem;
    bool _seasonEnd = false, _needsToShowNotification = false;
    int _daysLeftNotification = -1;
};

// Welcomes the player to a season that has just begun.
class SeasonPassWelcomeCommand : public MainScreenCommand {
public:
    explicit SeasonPassWelcomeCommand(SeasonPassSystem& system)
        : MainScreenCommand("seasonPassWelcome", -1), _seasonPassSystem(system) {}

    bool CanExecute() override;
    bool ShouldDestroyAfterExecution() override { return false; }
    void OnExecute() override;

private:
    SeasonPassSystem& _seasonPassSystem;
};
