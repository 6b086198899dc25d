/*
 * Declares the state between a won level and the next one or the city, with its steps in the order
 * they are normally called.
 */
#pragma once
#include <memory>

#include "level/flow/states/GameplayStateBase.h"

class GameplayStateVariable;
class LevelWonScreen;
class PreLevelBoosterPopupController;
enum class GameplayState;

// The level is won.
class LevelCompletedState : public GameplayStateBase {
public:
    // Both live in the source file, where the popup controller held by the unique_ptr is a
    // complete type.
    LevelCompletedState();
    ~LevelCompletedState() override;

    FIELDS_OF(FsmState, _gameplayState)

protected:
    void OnEnter() override;
    void OnExit() override;

private:
    static constexpr std::string_view LevelWon = "LevelWon";

    void EndCelebration();
    void OnGameplayStateChanged(GameplayState state);
    void OpenLevelWin();
    void RemoveLevelWon(bool startNextLevel);
    void LevelWonClosed(bool startNextLevel);
    void GoToNextState(bool startNextLevel);

    Link<GameplayStateVariable> _gameplayState;
    // Set only while the won screen is open; whoever closes it takes it out of here first.
    Ref<LevelWonScreen> _levelWonScreen;
    std::unique_ptr<PreLevelBoosterPopupController> _preLevelBoostersController;
    Subscriptions _disposable;
};
