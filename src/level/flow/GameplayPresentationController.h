#pragma once
#include <functional>

class GameplayStateVariable;
class LevelsBasedGameplay;
class PrelevelBoostersSystem;
namespace CommandQueue {
class GameplayCommandQueue;
}

// Leads the player into a level: its goals, what is to be announced, and the boosters that fly into the launcher.
class GameplayPresentationController {
public:
    GameplayPresentationController(LevelsBasedGameplay& gameplay, GameplayStateVariable& gameplayState,
                                   CommandQueue::GameplayCommandQueue& commandQueue);

    void StartPresentation(bool showGoalsUi, std::function<void()> finishCallback);

private:
    void CloseGoalsAndShowPreLevelShooter();
    void InstantCloseGoalsAndShowPreLevelBoosters();
    void ExecuteCommands();
    void ShowPreLevelBoosters();

    LevelsBasedGameplay& _gameplay;
    GameplayStateVariable& _gameplayStateVariable;
    CommandQueue::GameplayCommandQueue& _commandQueue;
    PrelevelBoostersSystem* _preLevelBoostersSystem;
    std::function<void()> _finishCallback;
    bool _areGoalsShown = false;  // until the player or their animation ends them
};
