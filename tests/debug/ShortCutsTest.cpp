#include <gmock/gmock.h>

#include "debug/Cheats.h"
#include "debug/shortcuts/ShortCutKinds.h"
#include "debug/shortcuts/ShortCuts.h"
#include "economy/currencies/LivesProgressionData.h"
#include "engine/assets/Files.h"
#include "engine/assets/Terms.h"
#include "engine/ui/Interface.h"
#include "layers/eaters/BallEaterDefs.h"
#include "layers/eaters/IBallEater.h"
#include "level/data/format/LevelDefinition.h"
#include "level/flow/LevelSnapshot.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "pieces/Piece.h"
#include "pieces/making/PiecesManager.h"
#include "tests/RunningGame.h"

using namespace DebugPanels;

namespace {
struct Tester {
    Tester() { Cheats::Allow(true); }
    ~Tester() { Cheats::Allow(false); }
};

struct ShortCutsTest : testing::Test {
    void Press(const ShortCut::Keys& keys) {
        for (const bool isDown : {true, false}) {
            for (const std::string& key : keys) Input::SetKey(key, isDown);
            game.PassSeconds(0.03);
        }
    }

    Tester tester;
    RunningGame game;
};
}  // namespace

TEST_F(ShortCutsTest, ActOnTheRunningLevel) {
    const auto& level = *World::FindFirst<LevelsBasedGameplay>();
    Press({"X"});
    EXPECT_EQ(level.LevelSnapshot().RemainingMoves(), 21);

    const auto count = [&] { return level.PiecesManager().GameplayPieces().size(); };
    const std::size_t before = count();
    Input::Move(0, Input::ScreenSize() / 2.f);
    Press({"Q", "Mouse1"});
    EXPECT_EQ(count(), before + 1);
}

TEST_F(ShortCutsTest, SaveTheBoardAsALevel) {
    const auto& level = *World::FindFirst<LevelsBasedGameplay>();
    game.PassSeconds(2);
    PieceDefinition pig(-1);
    pig.AddLayerDef<PieceLayerPigDef>().BallsToEat() = {PieceValue(8, 1), PieceValue(16, 1)};
    auto& eater = *level.PiecesManager().CreateNoNotifiedPiece(pig, {0, 3, 0}).PieceLayers().GetLayer<IBallEater>();
    eater.EatBall(level.PiecesManager().CreateNoNotifiedPiece(PieceDefinition(-1, PieceValue(8, 1)), {0, 4, 0}), [] {});
    game.PassUntil([&] { return eater.Lives() == 1; });
    Press({"X"});
    Press({"LeftAlt", "T"});
    const auto text = Files::Read(Files::DataFolder() / "board.json");
    ASSERT_TRUE(text);
    const auto saved = LevelDefinition::Deserialize(*text, "board");
    ASSERT_TRUE(saved);
    EXPECT_EQ(saved->LevelData().AvailableMoves(), 21);
    const auto onBoard = std::ranges::count_if(level.PiecesManager().GameplayPieces(),
                                               [](const Piece* piece) { return !piece->PieceLogic().IsInShooter(); });
    const auto& pieces = saved->LevelData().LevelLayout().Pieces();
    EXPECT_EQ(pieces.size(), std::size_t(onBoard));
    const auto savedPig =
        std::ranges::find_if(pieces, [](const auto& piece) { return piece.HasLayer(PieceLayerTypes::Pig); });
    ASSERT_NE(savedPig, pieces.end());
    const auto& left = static_cast<PieceLayerPigDef&>(*savedPig->GetLayerDefByType(PieceLayerTypes::Pig)).BallsToEat();
    EXPECT_EQ(left, std::vector{PieceValue(16, 1)});
}

// By the panel beside the board.
TEST_F(ShortCutsTest, PutAPowerUpWhereTheTesterTouches) {
    const auto& level = *World::FindFirst<LevelsBasedGameplay>();
    const auto click = [&](const char* button) {
        EXPECT_EQ(Interface::Click(button), "");
        game.PassSeconds(0.1);
    };
    const auto touch = [&] {
        Input::Press(0, Input::ScreenSize() * Vec2(0.3f, 0.5f));
        game.PassSeconds(0.1);
        Input::Release(0);
        game.PassSeconds(0.1);
    };
    game.PassSeconds(1);  // until the launcher has its balls
    const std::size_t before = level.PiecesManager().GameplayPieces().size();
    const int moves = level.LevelSnapshot().RemainingMoves();
    click("CheatPanelToggle");
    click("Star");
    click("Dynamite");
    touch();
    EXPECT_EQ(level.PiecesManager().GameplayPieces().size(), before + 1);
    EXPECT_EQ(level.LevelSnapshot().RemainingMoves(), moves);

    click("Star");
    click("CheatPanelToggle");  // changed his mind: the level goes on
    touch();
    EXPECT_EQ(level.LevelSnapshot().RemainingMoves(), moves - 1);
}

TEST_F(ShortCutsTest, TakeTurnsWhereKeysAreShared) {
    auto& lives = game.Player().LivesData();
    lives.SetLives(3, 0);
    Press({"N"});
    EXPECT_EQ(lives.Lives() - lives.CurrentPlayingLive(), 0);
    lives.SetLives(3, GameTime::CurrentGameTimeTimestamp());
    Press({"N"});  // lives come back faster now
    EXPECT_EQ(lives.Lives() - lives.CurrentPlayingLive(), 3);
}

TEST_F(ShortCutsTest, AreForTestersOnly) {
    Cheats::Allow(false);
    const std::string language = Terms::Language();
    Press({"G"});
    EXPECT_EQ(Terms::Language(), language);
    ShortCuts::ApplyShortCuts<LanguageSelectorShortCut>();  // scripts may
    EXPECT_NE(Terms::Language(), language);
    Terms::SetLanguage(language);
}

TEST_F(ShortCutsTest, SlowTheGameDownToASingleFrame) {
    for (int i = 0; i < 12; ++i) Press({"Comma"});
    EXPECT_EQ(Clock::Scale(), 0);
    Press({"Minus"});
    EXPECT_EQ(Clock::Scale(), 0);
    Press({"RightShift", "Minus"});
    EXPECT_EQ(Clock::Scale(), 1);
    EXPECT_THAT(ShortCuts::Info(), testing::HasSubstr("LeftAlt + K -> Win Level or Level up meta with 1 stars\n"));
}
