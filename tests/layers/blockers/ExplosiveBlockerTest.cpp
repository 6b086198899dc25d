#include "pieces/layers/looks/PieceLayerLifePart.h"
#include "tests/layers/PiecesInPlayTest.h"

struct ExplosiveBlockerTest : PiecesInPlayTest {};

// The first one lights the second after its own fuse; the box on the far side is hit by that alone.
TEST_F(ExplosiveBlockerTest, OneLightsTheOther) {
    Play("at -3 0.5 Bomb2\nat -1.2 0.5 TNT\nat 0.6 0.5 Box3\nat 3.2 0.5 Box3");
    const Vec3 crate = Find(2)->Owner().Position();
    Hit(1);
    game->PassSeconds(2);
    EXPECT_EQ(Health(1), 1);
    Hit(1);
    EXPECT_FALSE(Finder().AreAllPiecesReadyToCompleteLevel());
    game->PassUntil([] { return !Find(1); }, 1);
    ASSERT_TRUE(Find(2));
    EXPECT_EQ(Health(2), 0);
    EXPECT_EQ(Find(2)->Owner().Position(), crate) << "it stands firm";
    game->PassUntil([] { return !Find(2); }, 1);
    game->PassSeconds(0.1);
    EXPECT_EQ(Health(3), 2);
    EXPECT_EQ(Health(4), 3) << "too far away";
    game->PassUntil([] { return Finder().AreAllPiecesReadyToCompleteLevel(); });
}

TEST_F(ExplosiveBlockerTest, ABombIsThrownByTheBlastOfAnother) {
    Play("at 0 0.5 Bomb\nat 1.8 0.5 Bomb3");
    Hit(1);
    game->PassUntil([] { return !Find(1); }, 1);
    game->PassSeconds(0.1);
    EXPECT_GT(Find(2)->Owner().Position().x, 2);
}

TEST_F(ExplosiveBlockerTest, ACrateOfTntShowsHowManyHitsItTakes) {
    Play("at 0 0.5 TNT4");
    const auto countPlanks = [] {
        return std::ranges::count_if(Find(1)->Owner().GetComponentsWithin<PieceLayerLifePart>(),
                                     [](const auto* plank) { return plank->Renderer()->IsLive(); });
    };
    for (int planks = 3; planks > 0; --planks) {
        EXPECT_EQ(countPlanks(), planks);
        Hit(1);
    }
    EXPECT_EQ(countPlanks(), 0);
}
