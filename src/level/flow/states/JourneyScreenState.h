#pragma once
#include "core/fsm/FsmState.h"
#include "engine/tasks/Task.h"

class GameLoadingSystem;

// The player is in the city.
class JourneyScreenState : public SceneFSM::FsmState {
public:
    FIELDS_OF(FsmState, _gameLoadingSystem)

protected:
    void OnEnter() override;
    void OnExit() override;
    std::string_view OnUpdate() override { return _transition; }

private:
    static constexpr std::string_view TRANSITION_PLAY = "play";

    void LoadJourney();
    Task<> ShowCity();
    void GoToGamePlay() { _transition = TRANSITION_PLAY; }

    Link<GameLoadingSystem> _gameLoadingSystem;
    std::string _transition;
    bool _isFirstVisit = true;
    Subscription _goToGameplayMessageDisposable;
};
