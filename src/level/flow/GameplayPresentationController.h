#pragma once
#include <functional>
#include <vector>

#include "engine/base/Math.h"

class GameplayStateVariable;
class LevelsBasedGameplay;
class PrelevelBoostersSystem;
struct PrelevelBoosterSlotInfo;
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

    // --- the power-ups taken along
    void ShowPreLevelBoosters();
    std::vector<PrelevelBoosterSlotInfo> GetBoosterSlotInfos() const;
    void ShowLanding(int count) const;
    Vec3 PlaceOfLauncher() const;
    void CloseBoosterPresentationAndEnableShooter();
    void EnableShooterAndNotify();

    LevelsBasedGameplay& _gameplay;
    GameplayStateVariable& _gameplayStateVariable;
    CommandQueue::GameplayCommandQueue& _commandQueue;
    PrelevelBoostersSystem* _preLevelBoostersSystem;
    std::function<void()> _finishCallback;
    bool _areGoalsShown = false;  // until the player or their animation ends them
};
