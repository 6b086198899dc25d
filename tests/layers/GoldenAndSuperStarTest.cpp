/*
 * Checks what golden balls pay and which balls a super star lifts, in levels made from short
 * sources. Golden balls burst into coin objects that fly through the world, and the player's
 * balance changes only when they arrive or the attempt ends, so the tests compare the two counts
 * over time. The super star tests wait for the star to go and then for its effects to finish
 * before they count numbers. Two tests restart the level in the middle of this, to see that
 * nothing is lost or left over.
 */
#include "economy/currencies/CoinsData.h"
#include "engine/scene/World.h"
#include "game/player/PlayerData.h"
#include "hud/HudController.h"
#include "hud/panels/GameplayLateralCoinsUiController.h"
#include "layers/balls/powerups/golden/GoldenLayerCoin.h"
#include "tests/level/PlayedLevel.h"

namespace {
struct GoldenAndSuperStarTest : testing::Test {
    TemporaryFolder folder;
    std::optional<PlayedLevel> game;

    LevelsBasedGameplay& Play(const std::string& source) {
        game.reset();
        return game.emplace(folder.path).Play(PlayedLevel::FromSource(source));
    }
    // The layer is looked for in the whole stack, not just on the outside. A ball in ice is
    // therefore counted both as Merge and as Ice.
    static int Count(int value, PieceLayerTypes kind = PieceLayerTypes::Merge) {
        return int(
            std::ranges::count_if(PlayedLevel::Gameplay().PiecesManager().GameplayPieces(), [&](const Piece* piece) {
                return piece->Value().PieceValueInScale() == value && !piece->PieceLogic().IsInShooter() &&
                       piece->PieceLayers().HasLayerByType(kind);
            }));
    }
    // Strikes the first piece that has the layer, and there must be one. Calling it again reaches
    // the next piece once the first has burst.
    static void Hit(PieceLayerTypes kind) {
        PlayedLevel::Gameplay()
            .PiecesManager()
            .PieceFinder()
            .FindFirst([kind](const Piece& piece) { return piece.PieceLayers().HasLayerByType(kind); })
            ->ReceiveTrigger(TriggerTypes::Explosion);
    }
    static int Coins() { return ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->CoinsData().Coins(); }
    static int FlyingCoins() { return int(World::FindAll<GoldenLayerCoin>().size()); }
};
}  // namespace

TEST_F(GoldenAndSuperStarTest, AGoldenBallPaysWhenItsLastCoinArrives) {
    LevelsBasedGameplay& level = Play("at 0 0.5 Golden:8\nat 2 0.5 Golden:32");
    const auto& counter = level.HudController().GameplayLateralCoinsController();
    const int before = Coins();
    Hit(PieceLayerTypes::Golden);
    EXPECT_EQ(Count(8, PieceLayerTypes::Golden), 0) << "it bursts at once";
    EXPECT_EQ(Count(16), 1);
    // The number of coins varies from 3 to 6, so the later checks use the count seen here and not
    // a fixed sum.
    const int coins = FlyingCoins();
    EXPECT_TRUE(coins >= 3 && coins <= 6) << coins;
    game->PassSeconds(0.5);
    Hit(PieceLayerTypes::Golden);
    // This is the second ball's share only as long as none of the first ball's coins has landed,
    // which is why just half a second passes between the hits.
    const int more = FlyingCoins() - coins;
    game->PassUntil([&] { return Coins() > before; }, 4);
    // The coins of one ball are paid as one sum. With 4 coins and then 5, the balance goes from
    // before to before + 4, and then to before + 9, with no steps between.
    EXPECT_EQ(Coins(), before + coins);
    EXPECT_TRUE(counter.IsShown()) << "the others are still to come";
    game->PassUntil([] { return FlyingCoins() == 0; }, 4);
    EXPECT_EQ(Coins(), before + coins + more);
    EXPECT_FALSE(counter.IsShown());
}

TEST_F(GoldenAndSuperStarTest, CoinsInTheAirArePaidWhenTheLevelEnds) {
    LevelsBasedGameplay& level = Play("at 0 0.5 Golden:8");
    const int before = Coins();
    Hit(PieceLayerTypes::Golden);
    // Has to be read before the retry, which takes the coins out of the air.
    const int coins = FlyingCoins();
    level.RetryLevel(false);
    game->PassSeconds(0.5);
    game->PassUntilPlayed();
    EXPECT_EQ(Coins(), before + coins);
    EXPECT_EQ(FlyingCoins(), 0);
}

TEST_F(GoldenAndSuperStarTest, ASuperStarLiftsAllBallsOfItsNumber) {
    Play("at 0 1.6 Golden:8\nat 2.1 1.6 Goal:8\n| SuperStar:8 2 8 64 32 4 8+Ice2 |");
    Hit(PieceLayerTypes::SuperStar);
    game->PassUntil([] { return Count(8, PieceLayerTypes::SuperStar) == 0; }, 3);
    // The star disappears before its work is done, so a second wait is needed until the lifted
    // balls are finished.
    game->PassUntil(
        [] { return PlayedLevel::Gameplay().PiecesManager().PieceFinder().AreAllPiecesReadyToCompleteLevel(); });
    EXPECT_EQ(Count(2), 1);
    // HasLayerByType sees the Merge layer under the ice, so this counts the iced ball. The plain 8
    // and the golden one have moved on to 16.
    EXPECT_EQ(Count(8), 1) << "the one in ice, which took a hit";
    EXPECT_EQ(Count(8, PieceLayerTypes::Ice), 1);
    EXPECT_EQ(Count(8, PieceLayerTypes::Goal), 1);
    EXPECT_EQ(Count(8, PieceLayerTypes::Golden), 0);
}

TEST_F(GoldenAndSuperStarTest, ALonelySuperStarGrowsUnlessItsNextBallIsWanted) {
    // With no other 8 to lift, the star becomes a super star of 16. In the second level 16 is what
    // the goal asks for, so no super star of that number may be there.
    Play("at 0 0.5 SuperStar:8");
    Hit(PieceLayerTypes::SuperStar);
    game->PassSeconds(2);
    EXPECT_EQ(Count(16, PieceLayerTypes::SuperStar), 1);
    Play("goal reach 16 2\nat 0 0.5 SuperStar:8");
    Hit(PieceLayerTypes::SuperStar);
    game->PassSeconds(2);
    EXPECT_EQ(Count(16, PieceLayerTypes::SuperStar), 0);
}

// Its balls come from the interface's pool: one left behind would keep every later attempt from being lost.
TEST_F(GoldenAndSuperStarTest, NoneOfItsBallsOutlivesTheAttempt) {
    LevelsBasedGameplay& level = Play("| SuperStar:8 2 32 8 4 16 8 |");
    Hit(PieceLayerTypes::SuperStar);
    game->PassUntil([] { return Count(8, PieceLayerTypes::SuperStar) == 0; }, 3);
    // Makes sure that the retry comes while the star is still at work; otherwise the rest of the
    // test would prove nothing.
    EXPECT_FALSE(level.PiecesManager().PieceFinder().AreAllPiecesReadyToCompleteLevel());
    level.RetryLevel(false);
    game->PassSeconds(0.5);
    game->PassUntilPlayed();
    // Leaves time for a late arrival to show. The source has two plain balls of 8, and if one were
    // lifted after the restart the count below would drop.
    game->PassSeconds(2);
    EXPECT_TRUE(level.PiecesManager().PieceFinder().AreAllPiecesReadyToCompleteLevel());
    EXPECT_EQ(Count(8), 2);
}
