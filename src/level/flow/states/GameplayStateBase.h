#pragma once
#include "core/fsm/FsmState.h"
#include "engine/streams/Subscription.h"

class LevelsBasedGameplay;

// What the states of level play have in common: the one level that is played, and where the game goes after it.
class GameplayStateBase : public SceneFSM::FsmState {
public:
    static LevelsBasedGameplay* Gameplay() { return _gameplay.Get(); }

protected:
    void OnExit() override {}
    std::string_view OnUpdate() override { return _transition; }

    static Ref<LevelsBasedGameplay> _gameplay;
    static bool _shouldSkipMeta;  // on to the next level instead of the city

    std::string _transition;  // empty until the state is done
};
