#pragma once
#include "level/flow/states/GameplayStateBase.h"

class GameSettings;
class GameplayStateVariable;

// The level is taken down, behind the loading screen.
class UnloadingGameplayState : public GameplayStateBase {
public:
    FIELDS_OF(FsmState, _gameplayState, _gameSettings)

protected:
    void OnEnter() override;

private:
    static constexpr std::string_view ON_TRANSITION_END = "on_transition_end", START_NEW_LEVEL = "StartNewLevel";

    void OnFadeInDone();
    void UnloadGameplay();

    Link<GameplayStateVariable> _gameplayState;
    Link<GameSettings> _gameSettings;
};
