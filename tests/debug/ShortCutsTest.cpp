#include <gmock/gmock.h>

#include "debug/Cheats.h"
#include "debug/shortcuts/ShortCutKinds.h"
#include "debug/shortcuts/ShortCuts.h"
#include "economy/currencies/LivesProgressionData.h"
#include "engine/assets/Terms.h"
#include "level/flow/LevelSnapshot.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "pieces/making/PiecesManager.h"
#include "tests/RunningGame.h"

using namespace DebugPanels;

namespace {
struct ShortCutsTest : testing::Test {
    ShortCutsTest() { Cheats::Allow(true); }
    ~ShortCutsTest() override { Cheats::Allow(false); }

    void Press(const ShortCut::Keys& keys) {
        for (const bool isDown : {true, false}) {
            for (const std::string& key : keys) Input::SetKey(key, isDown);
            game.PassSeconds(0.03);
        }
    }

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
