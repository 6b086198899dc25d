#include <functional>
#include <iostream>
#include <random>

#include "core/services/ServiceLocator.h"
#include "debug/trial/BoardSketch.h"
#include "debug/trial/Foresight.h"
#include "debug/trial/Trial.h"
#include "debug/trial/TrialPlayer.h"
#include "driver/Driver.h"
#include "engine/assets/Assets.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "level/board/Level.h"
#include "level/data/format/LevelDefinition.h"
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

GameplayState Trial::State() { return Assets::Get<GameplayStateVariable>("level/GameplayState")->State.Get(); }

void Trial::Say(Driver& driver, const std::string& command) {
    const ScriptLine line(command);
    ScriptCommands::Find(line.Text(0))(driver, line);
}

static int AmountOf(const std::vector<GoalDefinition>& goals) {
    int amount = 0;
    for (const GoalDefinition& goal : goals) amount += std::max(goal.Amount(), 0);
    return amount;
}

int Trial::LeftToDo(const LevelsBasedGameplay& level) { return AmountOf(level.GoalsSystem().CurrentGoals()); }

void Trial::WaitForTurn(Driver& driver) {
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

namespace {
using namespace Trial;
using Choose = std::function<float(const LevelsBasedGameplay&)>;  // where along the board to shoot

// Who tries out levels knows how to play.
struct WithoutTutorials {
    WithoutTutorials() { system.DEBUG_SetSkipTutorial(true); }
    ~WithoutTutorials() { system.DEBUG_SetSkipTutorial(false); }

    TutorialSystem& system = *ServiceLocator::GetService<TutorialSystem>();
};

Choose Player(const std::string& kind, int seed, Driver& driver) {
    if (kind == "blind") {
        return [dice = std::mt19937(seed)](const LevelsBasedGameplay&) mutable {
            return std::uniform_real_distribution<float>(-kRail, kRail)(dice);
        };
    }
    if (kind == "casual" || kind == "author")
        return
            [player = TrialPlayer(seed)](const LevelsBasedGameplay& level) mutable { return player.ChooseShot(level); };
    if (kind == "planner")
        return [&driver](const LevelsBasedGameplay& level) { return ChooseWithForesight(driver, level); };
    throw ScriptError("nobody plays like " + kind);
}

// In how many of 25 places a 2, a 4, an 8 and a 16 would merge now: what the launcher should give next.
json::array Openings(const LevelsBasedGameplay& level) {
    constexpr int kPlaces = 25, kTiers = 4;
    const BoardSketch board(level);
    json::array openings;
    for (int tier = 1; tier <= kTiers; ++tier) {
        int found = 0;
        for (int place = 0; place < kPlaces; ++place)
            found += board.Merges(kRail * (2 * float(place) / (kPlaces - 1) - 1), tier);
        openings.push_back(found);
    }
    return openings;
}

// What falls into a lower room merges, and does some of its goals before the first shot there: how many of 100, room by
// room. One that was passed without a shot has done them all.
class Falls {
public:
    explicit Falls(const LevelsBasedGameplay& level) : _level(level) {}

    void OnNextShot() {
        if (Room() == int(_done.size())) return;
        const LevelData& data = _level.CurrentLevel()->LevelDefinition().LevelData();
        const auto& rooms = data.LevelLayout().LevelRooms();
        const bool isLast = Room() + 1 == int(rooms.size());
        const int asked = AmountOf((isLast ? data.LevelGoalsData() : rooms[Room()]._goalsData).Goals());
        _done.resize(Room(), 100);
        _done.back() = 100 - 100 * LeftToDo(_level) / std::max(asked, 1);
    }
    json::array OnEnd() {
        _done.resize(Room(), 100);
        return json::array(_done.begin(), _done.end());
    }

private:
    int Room() const { return _level.CurrentLevel()->CurrentBoardPartIndex(); }

    const LevelsBasedGameplay& _level;
    std::vector<int> _done;
};

// Who runs out of moves goes on for a while, to see how many it would have taken. An author plays like the casual
// player, and notes what would have merged.
void PlayLevel(Driver& driver, const ScriptLine& line) {
    driver.PassUntil(ServiceLocator::IsReady, 10, "the game's start");
    const WithoutTutorials withoutTutorials;
    const int seed = int(line.Number(2));
    const std::string kind = line.Count() > 3 ? line.Text(3) : "casual";
    const Choose choose = Player(kind, seed, driver);
    Random::Seed(seed);
    Say(driver, "level " + line.Text(1));
    driver.PassUntil([] { return State() == GameplayState::Playing; }, 20, "the first shot");

    LevelsBasedGameplay& level = *GameplayStateBase::Gameplay();
    LevelSnapshot& snapshot = level.LevelSnapshot();
    const Reactive<int>& score = ServiceLocator::GetService<GameScoreSystem>()->CurrentScore();
    const double start = Clock::Now();
    WaitForTurn(driver);
    if (score.Get() > 0) throw ScriptError("something merges before the first shot");
    const int moves = snapshot.RemainingMoves(), patience = moves + moves / 2 + 5;
    int shots = 0;
    json::array inVain, left;  // the shots after which nothing merged; how much was left to do after each
    json::array openings;      // what would have merged before each
    Falls falls(level);
    while (State() == GameplayState::Playing) {
        falls.OnNextShot();
        if (snapshot.RemainingMoves() <= 2 && shots < patience)
            snapshot.SetMovesAvailableInLevel(snapshot.MovesAvailableInLevel().Get() + 1);
        if (line.Count() > 4) Say(driver, fmt::format("picture {}-{:02}.png", line.Text(4), shots + 1));
        const int before = score.Get();
        if (kind == "author") openings.push_back(Openings(level));
        Say(driver, fmt::format("shoot {:.2f}", choose(level)));
        ++shots;
        WaitForTurn(driver);
        if (score.Get() == before) inVain.push_back(shots);
        left.push_back(LeftToDo(level));
    }

    const bool isDone = State() != GameplayState::Lose;
    const json::object end = {{"level", snapshot.LevelName},
                              {"won", isDone && shots <= moves},
                              {"done", isDone},
                              {"shots", shots},
                              {"moves", moves},
                              {"inVain", inVain},
                              {"left", left},
                              {"openings", openings},
                              {"fallen", falls.OnEnd()},
                              {"score", score.Get()},
                              {"stars", ServiceLocator::GetService<GameScoreSystem>()->StarsEarnedForLevel()},
                              {"seconds", std::round(Clock::Now() - start)}};
    std::cout << ToText(end) << std::endl;
}

CHEAT_COMMAND("play", "NUMBER|FILE SEED [blind|casual|planner|author [PICTURES]]", PlayLevel);
}  // namespace
