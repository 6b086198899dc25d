#pragma once
#include "core/fsm/FsmState.h"
#include "engine/assets/SceneLoad.h"

class GameLoadingSystem;

// A level is being made ready.
class GameplayLoadingState : public SceneFSM::FsmState {
public:
    FIELDS_OF(FsmState, _gameLoadingSystem)

protected:
    void OnEnter() override;
    void OnExit() override {}
    std::string_view OnUpdate() override { return {}; }
    void OnDestroy() override;

private:
    Task<> LoadGamePlay();

    Link<GameLoadingSystem> _gameLoadingSystem;
    SceneLoad _board;
};
