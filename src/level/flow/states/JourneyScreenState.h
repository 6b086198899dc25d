/*
 * Declares the city state, which shows the main screen and the city until something asks for a
 * level. That request only fills the transition, which the next OnUpdate hands over.
 */
#pragma once
#include "core/fsm/FsmState.h"
#include "engine/tasks/Task.h"

class CityMainScreenController;
class GameLoadingSystem;

// The player is in the city.
class JourneyScreenState : public SceneFSM::FsmState {
public:
    // Defined in the source file, because the unique_ptr needs the complete controller type to
    // destroy it.
    JourneyScreenState();
    ~JourneyScreenState() override;

    FIELDS_OF(FsmState, _gameLoadingSystem)

protected:
    void OnEnter() override;
    void OnExit() override;
    std::string_view OnUpdate() override { return _transition; }
    void OnDestroy() override;

private:
    static constexpr std::string_view TRANSITION_PLAY = "play";

    void LoadJourney();
    Task<> ShowCity();
    void GoToGamePlay() { _transition = TRANSITION_PLAY; }

    Link<GameLoadingSystem> _gameLoadingSystem;
    std::string _transition;
    std::unique_ptr<CityMainScreenController> _mainScreenController;  // from the first visit on
    // Ended in OnExit, so that a later message can't set the transition of a state already left.
    Subscription _goToGameplayMessageDisposable;
};
