#pragma once
#include <gtest/gtest.h>

#include "core/services/ServiceLocator.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/ui/Interface.h"
#include "game/boot/Game.h"
#include "game/player/PlayerDataSystem.h"
#include "layers/balls/BallDefs.h"
#include "layers/blockers/BlockerDefs.h"
#include "level/board/Level.h"
#include "level/data/GameSettings.h"
#include "level/data/format/LevelDefinition.h"
#include "level/data/source/AuthoredLevel.h"
#include "level/flow/GameplayStateVariable.h"
#include "level/flow/LevelSnapshot.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/states/GameplayStateBase.h"
#include "level/goals/GameScoreSystem.h"
#include "level/goals/GoalsSystem.h"
#include "pieces/making/PiecesManager.h"
#include "shooter/launcher/Shooter.h"
#include "tests/ExpectedProblems.h"
#include "tests/TemporaryFolder.h"

// The whole game, playing a level that a test made up.
class PlayedLevel {
public:
    explicit PlayedLevel(const std::filesystem::path& data)
        : _engine({.isHeadless = true, .data = data, .seed = 1, .startTime = 1700000000}), _game(_engine) {}
    ~PlayedLevel() { EXPECT_EQ(_problems.Unexpected(), ""); }

    // What a level is made of.
    static PieceDefinition Ball(int value, const Vec3& position = Vec3(0)) {
        PieceDefinition ball(-1, PieceValue(value, 1));
        ball.AddLayerDef<PieceLayerMergeDef>();
        ball.SetPosition(position);
        return ball;
    }
    template <class Layer>
    static PieceDefinition With(PieceDefinition piece = PieceDefinition(-1)) {
        piece.AddLayerDef<Layer>();
        return piece;
    }
    static std::shared_ptr<LevelDefinition> MakeLevel(int moves, std::vector<std::vector<GoalDefinition>> rooms,
                                                      std::vector<PieceDefinition> pieces = {}) {
        auto level = std::make_shared<LevelDefinition>();
        level->SetName("made_up");
        LevelData& data = level->LevelData();
        data.OverrideMoves(moves);
        data.LevelShooterData() = LevelShooterData(1, {3, 2, 1});
        data.LevelGoalsData().Goals() = rooms.back();
        data.LevelLayout().SetPieces(std::move(pieces));
        std::vector<LevelRoom> boards;
        for (const auto& goals : rooms) {
            LevelRoom& room = boards.emplace_back();
            room._levelBoardRef.name = rooms.size() > 1 ? "level/boards/LongBoard" : "level/boards/Board";
            room._goalsData.Goals() = goals;
        }
        data.LevelLayout().SetLevelRooms(std::move(boards));
        return level;
    }

    // Of the lines that make a board; moves, balls and a far goal are there.
    static std::shared_ptr<LevelDefinition> FromSource(const std::string& lines) {
        return LevelDefinition::Deserialize(AuthoredLevel::Read("moves 20\nballs 2\ngoal reach 2048\n" + lines).file,
                                            "made_up");
    }

    LevelsBasedGameplay& Play(std::shared_ptr<LevelDefinition> level) {
        PassUntil([] { return ServiceLocator::IsReady(); });
        ServiceLocator::GetService<GameSettings>()->DebugSettings().testLevelDefinition = std::move(level);
        PassUntilPlayed();
        return Gameplay();
    }
    // Until the player may shoot.
    void PassUntilPlayed() {
        PassUntil([] { return State() == GameplayState::Playing && Gameplay().Shooter().CanDoAction(); });
    }

    // A lost level offers to go on before it is over.
    void RetryLostLevel() {
        PassUntil([] { return Interface::Click("CloseButton").empty(); }, 10);
        PassUntil([] { return Interface::Click("Retry").empty(); }, 10);
    }

    void PassSeconds(double seconds) {
        for (double passed = 0; passed < seconds; passed += 1 / 60.0) _engine.Frame(1 / 60.0);
    }
    bool PassUntil(const std::function<bool()>& isSo, double seconds = 20) {
        for (double passed = 0; passed < seconds && !isSo(); passed += 1 / 60.0) _engine.Frame(1 / 60.0);
        EXPECT_TRUE(isSo());
        return isSo();
    }

    static LevelsBasedGameplay& Gameplay() { return *GameplayStateBase::Gameplay(); }
    static GameplayState State() { return Assets::Get<GameplayStateVariable>("level/GameplayState")->State.Get(); }
    static int Score() { return ServiceLocator::GetService<GameScoreSystem>()->CurrentScore().Get(); }

private:
    ExpectedProblems _problems;
    Engine _engine;
    Game _game;
};
