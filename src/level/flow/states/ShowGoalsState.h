/*
 * Declares the state between loading and playing, which ties the goal presentation to the command
 * queue that it works with.
 */
#pragma once
#include <memory>

#include "level/flow/states/GameplayStateBase.h"

class GameplayPresentationController;
class GameplayStateVariable;
class GameSettings;
class LevelSnapshot;
class PreLevelBoosterSettings;
namespace CommandQueue {
class GameplayCommandQueue;
}

// The player is shown what the level asks for, and what helps with it.
class ShowGoalsState : public GameplayStateBase {
public:
    // The presentation controller is only forward declared here, so both bodies stand where its
    // type is complete.
    ShowGoalsState();
    ~ShowGoalsState() override;

    FIELDS_OF(FsmState, _levelSnapshot, _gameplayState, _gameplayCommandQueue, _preLevelBoosterSettings, _gameSettings)

protected:
    void OnEnter() override;

private:
    static constexpr std::string_view OnStartPlaying = "OnStartPlaying";

    // Asks the player's progression each time, so the level is not kept in this state.
    int CurrentLevel() const;
    void FinishState();
    void GoToShowingPreLevelBoosters();

    Link<LevelSnapshot> _levelSnapshot;
    Link<GameplayStateVariable> _gameplayState;
    Link<CommandQueue::GameplayCommandQueue> _gameplayCommandQueue;
    Link<PreLevelBoosterSettings> _preLevelBoosterSettings;
    Link<GameSettings> _gameSettings;
    // Replaced on each entry, and a member because the presentation may go on after OnEnter has
    // returned.
    std::unique_ptr<GameplayPresentationController> _gameplayPresentationController;
};
