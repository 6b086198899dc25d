/*
 * Chooses a shot by playing each candidate in a forked copy of the process and comparing what
 * comes of it. The child shoots, waits until the board is calm, rates the result and sends one
 * number back through a pipe; the parent reads it and goes on to the next place. While the level
 * still runs, the rating also looks ahead at the coming balls on a BoardSketch, which is much
 * cheaper than another fork.
 */
#include "debug/trial/Foresight.h"

#include <sys/wait.h>
#include <unistd.h>

#include "core/services/ServiceLocator.h"
#include "debug/trial/BoardSketch.h"
#include "debug/trial/Trial.h"
#include "level/flow/GameplayStateVariable.h"
#include "level/flow/LevelSnapshot.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/goals/GameScoreSystem.h"
#include "pieces/Piece.h"
#include "shooter/launcher/Shooter.h"

namespace {
constexpr float kWon = 10'000, kFailed = -1'000, kLost = -500;

int Score() { return ServiceLocator::GetService<GameScoreSystem>()->CurrentScore().Get(); }

// Tries every place for this ball and, on the board it leaves, every place for the next. That
// makes 23 drops, each followed by 12 coarser ones. A missing ball or the end of the steps adds 0.
float BestDrop(const BoardSketch& board, const Shooter& shooter, std::size_t turn) {
    constexpr float kSteps[] = {0.3f, 0.6f}, kTrustInTheNext = 0.6f;
    const auto& queue = shooter.CurrentPieces();
    if (turn >= std::size(kSteps) || turn >= queue.size() || !queue[turn]) return 0;
    float best = std::numeric_limits<float>::lowest();
    for (float x = -Trial::kRail; x <= Trial::kRail; x += kSteps[turn]) {
        BoardSketch after(board);
        const float joy = after.Drop(x, queue[turn]->PieceLogic().PieceTier());
        best = std::max(best, joy + kTrustInTheNext * BestDrop(after, shooter, turn + 1));
    }
    return best;
}

float WhatComesOf(Driver& driver, const LevelsBasedGameplay& level, float x) {
    constexpr float kForAGoal = 12, kForAHit = 6, kForScore = 0.03f, kForProspects = 0.8f;
    // Read before the shot, as the differences below depend on it.
    const int score = Score(), left = Trial::LeftToDo(level), hits = BoardSketch(level).WantedHits();
    Trial::Say(driver, fmt::format("shoot {:.3f}", x));
    Trial::WaitForTurn(driver);
    // One goal step and 100 points of score make 12 + 3 = 15.
    const float joy = kForAGoal * float(left - Trial::LeftToDo(level)) + kForScore * float(Score() - score);
    switch (Trial::State()) {
        case GameplayState::Playing: {
            const BoardSketch board(level);
            return joy + kForAHit * float(hits - board.WantedHits()) +
                   kForProspects * BestDrop(board, level.Shooter(), 0);
        }
        case GameplayState::Lose: return joy + kLost;
        // Any state other than playing or lost counts as won.
        default: return joy + kWon;
    }
}

// In a child process, which has all of the game and leaves none of it changed. Time is simulated, so no thread runs
// beside.
float TryShot(Driver& driver, const LevelsBasedGameplay& level, float x) {
    constexpr unsigned kLongestTry = 25;  // seconds
    int ends[2];
    if (pipe(ends) != 0) return kFailed;
    const pid_t child = fork();
    if (child == 0) {
        // Ends a child that hangs. Its end of the pipe closes with it, and the parent takes the
        // try as failed.
        alarm(kLongestTry);
        float joy = kFailed;
        if (!freopen("/dev/null", "w", stdout) || !freopen("/dev/null", "w", stderr)) _exit(1);
        try {
            joy = WhatComesOf(driver, level, x);
        } catch (const std::exception&) {
            // Then it isn't a good shot.
        }
        // Not exit, which would run the cleanup of the whole game in the child.
        _exit(write(ends[1], &joy, sizeof joy) == sizeof joy ? 0 : 1);
    }
    // As long as the parent held this end open too, its read would wait forever for a child that
    // died without an answer.
    close(ends[1]);
    float joy = kFailed;
    if (child < 0 || read(ends[0], &joy, sizeof joy) != sizeof joy) joy = kFailed;
    close(ends[0]);
    // Without this each try would leave a dead process behind.
    if (child > 0) waitpid(child, nullptr, 0);
    return joy;
}
}  // namespace

float ChooseWithForesight(Driver& driver, const LevelsBasedGameplay& level) {
    constexpr float kStep = 0.3f;
    float best = 0, most = std::numeric_limits<float>::lowest();
    for (float x = -Trial::kRail; x <= Trial::kRail; x += kStep) {
        const float joy = TryShot(driver, level, x);
        // On a tie the leftmost place stays, also when every try has failed.
        if (joy > most) most = joy, best = x;
    }
    return best;
}
