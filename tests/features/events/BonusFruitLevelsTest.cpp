/*
 * Plays bonus fruit levels in a visited city and checks their cooldown, their pay and what is left
 * when the feature is switched off. The fixture holds one running game: Play opens the level's
 * popup and waits for the playing state, and Win forces the goals, leaves the won screen and waits
 * for the city. Win therefore needs a level that is already being played. The helpers above the
 * fixture look the services up again at each call, so they follow the game from city to level and
 * back.
 */
#include "city/CityController.h"
#include "economy/currencies/CoinsData.h"
#include "engine/ui/Interface.h"
#include "features/events/fruit_levels/BonusFruitLevelWonScreens.h"
#include "features/events/fruit_levels/BonusFruitLevelsData.h"
#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"
#include "features/events/fruit_levels/BonusLevelPopup.h"
#include "game/features/FeaturesSystem.h"
#include "level/board/Level.h"
#include "level/data/format/LevelDefinition.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/goals/GoalsSystem.h"
#include "tests/city/VisitedCity.h"
#include "ui/screens/UiSystem.h"

namespace {
constexpr int kLevel = 5, kReward = 100, kCoins = 1000;
constexpr double kCooldown = 14400, kRefreshCooldown = 3600;

FeaturesSystem& Features() { return *ServiceLocator::GetService<FeaturesSystem>(); }
BonusFruitLevelsFeature& Fruits() { return *Features().GetFeature<BonusFruitLevelsFeature>(); }
std::string NextLevel() { return Fruits().GetCurrentBonusLevel()->Name(); }
LevelsBasedGameplay& Gameplay() { return *World::FindFirst<LevelsBasedGameplay>(); }

struct BonusFruitLevelsTest : testing::Test {
    void Click(const char* button) {
        // Click answers with an empty string when the button took it, so this presses again until
        // the button is there and ready.
        game.PassUntil([button] { return Interface::Click(button).empty(); });
    }
    void Play() {
        game.PassSeconds(1);
        BonusLevelPopup::Open(Fruits());
        game.PassSeconds(1);
        Click("Play");
        game.PassUntil([] { return dynamic_cast<PlayingState*>(World::FindFirst<SceneFSM::Fsm>()->CurrentState()); });
        game.PassSeconds(1);
    }
    void Win() {
        Gameplay().GoalsSystem().DEBUG_ForceGameWin();
        game.PassUntil([] { return UiSystem::GetStackedUiScreen<LevelWonScreen>(); }, 40);
        Click("Play");
        BackToTheCity();
    }
    void BackToTheCity() {
        game.PassUntil([] { return World::FindFirst<CityController>(); }, 40);
        game.PassSeconds(3);
    }
    int Coins() const { return game.Player().CoinsData().Coins(); }
    int PlayerLevel() const { return game.Player().PlayerProgressionData().CurrentLevel(); }

    VisitedCity visit;
    // Refers into visit, which has to stay declared above it to be constructed first.
    RunningGame& game = visit.game;
};
}  // namespace

TEST_F(BonusFruitLevelsTest, ComeBackByTheirClock) {
    EXPECT_TRUE(Fruits().IsBonusLevelReady());
    Fruits().StartCooldown();
    // Exactly 14400 seconds aren't enough; the level is ready one second later, at 14401.
    game.SkipSeconds(kCooldown);
    EXPECT_FALSE(Fruits().IsBonusLevelReady());
    game.SkipSeconds(1);
    EXPECT_TRUE(Fruits().IsBonusLevelReady());

    Fruits().StartCooldown();
    EXPECT_TRUE(Fruits().CanCooldownBeRefreshed());
    Fruits().ResetCooldown();  // after a video
    EXPECT_TRUE(Fruits().IsBonusLevelReady());
    // The refresh by video has a wait of its own: not yet at 3600 seconds, but at 3601.
    Fruits().StartCooldown();
    game.SkipSeconds(kRefreshCooldown);
    EXPECT_FALSE(Fruits().CanCooldownBeRefreshed());
    game.SkipSeconds(1);
    EXPECT_TRUE(Fruits().CanCooldownBeRefreshed());

    Fruits().StartCooldown();
    // However far the clock falls back, no more than one full cooldown of 14400 seconds may
    // remain.
    game.SkipSeconds(-1000 * kCooldown);  // the clock had been ahead
    EXPECT_EQ(Fruits().CurrentCooldown(), kCooldown);
}

TEST_F(BonusFruitLevelsTest, PayOnceAndLeaveTheProgressAlone) {
    const std::string first = NextLevel();
    Play();
    EXPECT_EQ(Gameplay().CurrentLevel()->LevelDefinition().Name(), first);
    // A failed try keeps the same level, both on the board and as the next one; it changes with
    // the win.
    Gameplay().FailAndRetryLevel(false);
    game.PassSeconds(3);
    EXPECT_EQ(Gameplay().CurrentLevel()->LevelDefinition().Name(), first);
    EXPECT_EQ(NextLevel(), first);
    Win();
    EXPECT_EQ(Coins(), kCoins + kReward);
    EXPECT_EQ(PlayerLevel(), kLevel);
    EXPECT_NE(NextLevel(), first);
    EXPECT_FALSE(Fruits().IsBonusLevelReady());

    BonusLevelPopup::Open(Fruits());
    EXPECT_TRUE(Fruits().ReSkinEnabled());
    game.PassSeconds(1);
    Click("CloseButton");
    game.PassSeconds(1);
    EXPECT_FALSE(Fruits().ReSkinEnabled());
    EXPECT_EQ(Coins(), kCoins + kReward);
}

TEST_F(BonusFruitLevelsTest, MayBeSwitchedOffWhileOneIsPlayed) {
    Play();
    // Once the feature is off, the win still leads back to the city but pays nothing, and the
    // player's own level stays 5.
    Features().DisableFeature(Fruits());
    Win();
    EXPECT_EQ(PlayerLevel(), kLevel);
    EXPECT_EQ(Coins(), kCoins);
}
