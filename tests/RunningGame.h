#pragma once
#include <gtest/gtest.h>

#include "core/fsm/Fsm.h"
#include "core/services/ServiceLocator.h"
#include "core/time/GameTime.h"
#include "engine/Engine.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "game/boot/Game.h"
#include "game/player/PlayerDataSystem.h"
#include "level/flow/states/JourneyScreenState.h"
#include "level/flow/states/PlayingState.h"
#include "tests/ExpectedProblems.h"
#include "tests/TemporaryFolder.h"

// The whole game in its first level, as a new player has it, or in the city. Another one on the same data is that
// player's next evening.
class RunningGame {
public:
    explicit RunningGame(const std::filesystem::path& data = {}, double startTime = 1700000000)
        : _engine({.isHeadless = true, .data = data, .seed = 1, .startTime = startTime}), _game(_engine) {
        PassUntil([] {
            const auto* fsm = World::FindFirst<SceneFSM::Fsm>();
            SceneFSM::FsmState* state = fsm ? fsm->CurrentState() : nullptr;
            return dynamic_cast<PlayingState*>(state) || dynamic_cast<JourneyScreenState*>(state);
        });
        PassSeconds(0.1);
    }
    ~RunningGame() { EXPECT_EQ(_problems.Unexpected(), ""); }

    PlayerData& Player() const { return *ServiceLocator::GetService<PlayerDataSystem>()->PlayerData(); }

    void PassSeconds(double seconds) {
        for (const double end = Clock::UnscaledNow() + seconds; Clock::UnscaledNow() < end;) _engine.Frame(1 / 60.0);
    }
    void PassUntil(const std::function<bool()>& isSo, double seconds = 20) {
        const double end = Clock::UnscaledNow() + seconds;
        while (!isSo() && Clock::UnscaledNow() < end) _engine.Frame(1 / 60.0);
        EXPECT_TRUE(isSo());
    }
    // On the game's clock alone, as if the player had been away.
    void SkipSeconds(double seconds) {
        GameTime::UpdateTime(GameTime::CurrentGameTime() + TimeSpan::FromSeconds(seconds), Clock::RealSinceStart());
        _engine.Frame(1 / 60.0);
    }

    void Quit() { _game.Quit(); }  // saves; without it the game ends as a crash would

private:
    ExpectedProblems _problems;
    Engine _engine;
    Game _game;
};
