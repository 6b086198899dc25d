#include <charconv>

#include "core/fsm/Fsm.h"
#include "core/services/ServiceLocator.h"
#include "driver/Driver.h"
#include "engine/assets/Files.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "game/boot/GameLoadingSystem.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/data/PlayerProgressionData.h"
#include "level/data/format/LevelDefinition.h"
#include "level/data/source/AuthoredLevel.h"
#include "level/flow/LevelSnapshot.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/states/GameplayStateBase.h"
#include "level/goals/GameScoreSystem.h"
#include "level/goals/GoalsSystem.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/making/PiecesManager.h"
#include "presentation/camera/RigCameraController.h"
#include "shooter/launcher/Shooter.h"
#include "shooter/launcher/ShooterPieceData.h"

// How a script plays a level, and what it sees of it.

namespace {
LevelsBasedGameplay& FindLevel() {
    LevelsBasedGameplay* gameplay = GameplayStateBase::Gameplay();
    if (!gameplay || !gameplay->CurrentLevel()) throw ScriptError("no level is being played");
    return *gameplay;
}

std::shared_ptr<LevelDefinition> ReadLevelFile(const std::filesystem::path& file) {
    const auto text = Files::Read(file);
    if (!text) throw ScriptError("there is no such file");
    const bool isSource = file.extension() == ".txt";
    const auto level = LevelDefinition::Deserialize(isSource ? AuthoredLevel::Read(*text).file : *text, file.stem());
    if (!level) throw ScriptError("the file holds no level");
    return level;
}

// Scripts may ask for a level before the game has opened.
void AwaitStart(Driver& driver) {
    const auto isOpen = [] {
        const auto* fsm = World::FindFirst<SceneFSM::Fsm>();
        return fsm && fsm->CurrentState();
    };
    driver.PassUntil(isOpen, 10, "the game's start");
}

// Without one the player's own level.
void PlayLevel(Driver& driver, std::shared_ptr<LevelDefinition> level) {
    ServiceLocator::GetService<GameSettings>()->DebugSettings().testLevelDefinition = std::move(level);
    // A new player's first level may still be on its way: the one that was asked for comes with new scenes.
    const Ref<SceneFSM::Fsm> before = World::FindFirst<SceneFSM::Fsm>();
    const auto isThere = [&] {
        const LevelsBasedGameplay* gameplay = GameplayStateBase::Gameplay();
        return before != World::FindFirst<SceneFSM::Fsm>() && gameplay && gameplay->CurrentLevel();
    };
    ServiceLocator::GetService<GameLoadingSystem>()->ReloadGame(EInitialState::GamePlay);
    constexpr double kLongestLoad = 10;
    driver.PassUntil(isThere, kLongestLoad, "the level");
}

// A number is a level of the progression, anything else a file.
void StartLevel(Driver& driver, const ScriptLine& line) {
    AwaitStart(driver);
    const std::string which = line.Rest(1);
    int number = 0;
    const bool isNumber =
        std::from_chars(which.data(), which.data() + which.size(), number).ptr == which.data() + which.size();
    if (!isNumber) return PlayLevel(driver, ReadLevelFile(which));
    auto& progression = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData();
    progression.SetLevel(number);
    if (progression.CurrentLevel() != number) throw ScriptError("there is no such level");
    PlayLevel(driver, nullptr);
}

// No file can ask for it itself.
void ResumeLevel(Driver& driver, const ScriptLine& line) {
    AwaitStart(driver);
    const auto level = ReadLevelFile(line.Rest(1));
    level->LevelData().LevelLayout().SetNeedsToLoadFromPlayerData(true);
    PlayLevel(driver, level);
}

// By how much a finger moves on the screen while it moves the launcher by one.
float PixelsOfOne(const LevelsBasedGameplay& level) {
    const RigCameraController& camera = level.CameraController();
    const auto& launcher = ServiceLocator::GetService<GameSettings>()->GameData().ShooterData();
    const float distance = glm::distance(level.Shooter().Owner().Position(), camera.GetCameraPos());
    return Input::ScreenSize().x / camera.GetFrustumWidth(distance) * launcher.swipeScreenRelation;
}

// Until the launcher is there, or at the end of its rail.
void SlideTo(Driver& driver, const LevelsBasedGameplay& level, float wanted, Vec2 finger) {
    constexpr int kMostMoves = 60;
    constexpr float kNearEnough = 0.02f;
    const float pixels = PixelsOfOne(level);
    float last = std::numeric_limits<float>::max();
    for (int i = 0; i < kMostMoves; ++i) {
        const float way = wanted - level.Shooter().CurrentPiecePosition().x;
        if (std::abs(way) < kNearEnough || way == last) return;
        last = way;
        finger.x += way * pixels;
        Input::Move(0, finger);
        driver.PassFrame();
        driver.PassFrame();
    }
}

// Draws the launcher over that place as a finger would, and lets go.
void ShootBall(Driver& driver, const ScriptLine& line) {
    constexpr double kLongestWait = 10;
    const float wanted = float(line.Number(1));
    driver.PassUntil([] { return FindLevel().Shooter().CanDoAction(); }, kLongestWait, "the launcher's turn");
    const LevelsBasedGameplay& level = FindLevel();

    const Vec3 below = level.Shooter().Owner().Position() - Vec3(0, 4, 0);
    Vec2 finger = Vec2(level.CameraController().GetWorldToScreenPoint(below));
    Input::Press(0, finger);
    driver.PassFrame();
    finger.y += 1;  // its first movement only says that it moves
    Input::Move(0, finger);
    driver.PassFrame();
    SlideTo(driver, level, wanted, finger);

    const int moves = level.LevelSnapshot().MovesCounter().Get();
    Input::Release(0);
    driver.PassUntil([moves] { return FindLevel().LevelSnapshot().MovesCounter().Get() != moves; }, 1, "the shot");
}

bool IsAtRest(const std::string&) {
    const PieceFinder& finder = FindLevel().PiecesManager().PieceFinder();
    return finder.AreAllPiecesReadyToCompleteLevel() && finder.AreAllPiecesSleeping();
}

double Rounded(float value) { return std::round(double(value) * 100) / 100; }

json::value Describe(const Piece& piece) {
    json::array layers;
    for (const PieceLayer* layer : piece.PieceLayers().Layers())
        if (layer->IsEnabled()) layers.push_back(json::value(EnumText(layer->LayerType())));
    const Vec3 place = piece.Owner().Position();
    return {{"id", piece.PieceLogic().PieceId()},
            {"value", piece.Value().PieceValueString()},
            {"layers", std::move(layers)},
            {"state", piece.PieceLogic().GetCurrentStateAsString()},
            {"x", Rounded(place.x)},
            {"y", Rounded(place.y)},
            {"sleeps", piece.PiecePhysics().IsSleeping()}};
}

json::value DescribeBoard() {
    const LevelsBasedGameplay& level = FindLevel();
    json::array pieces, goals, queue;
    for (const Piece* piece : level.PiecesManager().GameplayPieces())
        if (!piece->PieceLogic().IsInShooter()) pieces.push_back(Describe(*piece));
    for (const GoalDefinition& goal : level.GoalsSystem().CurrentGoals())
        goals.push_back({{"goal", goal.ToString()}, {"left", goal.Amount()}});
    for (const Ref<Piece>& piece : level.Shooter().CurrentPieces())
        if (piece) queue.push_back(json::value(piece->Value().PieceValueString()));
    return {{"level", level.LevelSnapshot().LevelName},
            {"moves", level.LevelSnapshot().RemainingMoves()},
            {"score", ServiceLocator::GetService<GameScoreSystem>()->CurrentScore().Get()},
            {"goals", std::move(goals)},
            {"queue", std::move(queue)},
            {"pieces", std::move(pieces)}};
}

CHEAT_COMMAND("level", "NUMBER|FILE", StartLevel);
CHEAT_COMMAND("resume", "FILE", ResumeLevel);
COMMAND("shoot", "X", ShootBall);
UNTIL("rest", IsAtRest);
SHOW("board", DescribeBoard);
}  // namespace
