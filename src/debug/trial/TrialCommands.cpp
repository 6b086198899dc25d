#include <iostream>

#include "core/services/ServiceLocator.h"
#include "debug/trial/TrialPlayer.h"
#include "driver/Driver.h"
#include "engine/assets/Assets.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "level/flow/GameplayStateVariable.h"
#include "level/flow/LevelSnapshot.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/states/GameplayStateBase.h"
#include "level/goals/GameScoreSystem.h"
#include "level/goals/GoalsSystem.h"
#include "pieces/making/PiecesManager.h"
#include "shooter/launcher/Shooter.h"
#include "tutorials/TutorialSystem.h"

// How a script has a level played from its first shot to its end, and leaves a picture before each shot, if it names a
// place for them.

namespace {
GameplayState State() { return Assets::Get<GameplayStateVariable>("level/GameplayState")->State.Get(); }

void Say(Driver& driver, const std::string& command) {
    const ScriptLine line(command);
    ScriptCommands::Find(line.Text(0))(driver, line);
}

// A player waits until everything lies still, if not for long.
void WaitForTurn(Driver& driver) {
    constexpr double kLongestWait = 30, kPatience = 4, kLook = 0.4;
    const LevelsBasedGameplay& level = *GameplayStateBase::Gameplay();
    const PieceFinder& finder = level.PiecesManager().PieceFinder();
    const auto isOver = [] { return State() != GameplayState::Playing; };
    double since = Clock::Now();
    driver.PassUntil(
        [&] {
            if (isOver()) return true;
            const bool mayShoot = level.Shooter().CanDoAction() && level.LevelSnapshot().HasPlayerMoves();
            if (!mayShoot || level.GoalsSystem().HaveGoalAnimationsRunning()) since = Clock::Now();
            const bool isCalm = finder.AreAllPiecesReadyToCompleteLevel() && finder.AreAllPiecesSleeping();
            return Clock::Now() - since > (isCalm ? kLook : kPatience);
        },
        kLongestWait, "the next shot or the level's end");
}

json::object HowItEnded(const LevelSnapshot& level) {
    const auto& score = *ServiceLocator::GetService<GameScoreSystem>();
    const bool isWon = State() != GameplayState::Lose;
    return {{"level", level.LevelName},
            {"won", isWon},
            {"left", isWon ? level.RemainingMoves() : level.GetGoalsLeft()},
            {"score", score.CurrentScore().Get()},
            {"stars", score.StarsEarnedForLevel()}};
}

// Who tries out levels knows how to play.
struct WithoutTutorials {
    WithoutTutorials() { system.DEBUG_SetSkipTutorial(true); }
    ~WithoutTutorials() { system.DEBUG_SetSkipTutorial(false); }

    TutorialSystem& system = *ServiceLocator::GetService<TutorialSystem>();
};

void PlayLevel(Driver& driver, const ScriptLine& line) {
    driver.PassUntil(ServiceLocator::IsReady, 10, "the game's start");
    const WithoutTutorials withoutTutorials;
    const int seed = int(line.Number(2));
    Random::Seed(seed);
    Say(driver, "level " + line.Text(1));
    driver.PassUntil([] { return State() == GameplayState::Playing; }, 20, "the first shot");

    TrialPlayer player(seed);
    const LevelsBasedGameplay& level = *GameplayStateBase::Gameplay();
    const double start = Clock::Now();
    WaitForTurn(driver);
    if (ServiceLocator::GetService<GameScoreSystem>()->CurrentScore().Get() > 0)
        throw ScriptError("something merges before the first shot");
    for (int shot = 1; State() == GameplayState::Playing; ++shot, WaitForTurn(driver)) {
        if (line.Count() > 3) Say(driver, fmt::format("picture {}-{:02}.png", line.Text(3), shot));
        Say(driver, fmt::format("shoot {:.2f}", player.ChooseShot(level)));
    }

    json::object end = HowItEnded(level.LevelSnapshot());
    end["seconds"] = std::round(Clock::Now() - start);
    std::cout << ToText(end) << std::endl;
}

CHEAT_COMMAND("play", "NUMBER|FILE SEED [PICTURES]", PlayLevel);
}  // namespace
