#include "layers/fixtures/water/Water.h"
#include "level/board/ObjectManager.h"
#include "tests/layers/PiecesInPlayTest.h"

namespace {
struct WaterAffectingTest : PiecesInPlayTest {
    static float Fill() {
        return PlayedLevel::Gameplay().ObjectManager().GetObjects().front()->GetComponent<Water>()->FillAmount();
    }
};
}  // namespace

TEST_F(WaterAffectingTest, BottlesRaiseTheWaterAndSpongesLowerIt) {
    Play("water 0 0 7.4 4 0.3 0.2\nat -2 0.5 WatterBottle2\nat 2 0.5 WaterSponge2\nat 0 0.5 WatterBottle");
    Hit(1);
    Hit(2);
    game->PassSeconds(2);
    EXPECT_FLOAT_EQ(Fill(), 0.3f) << "they take another hit";
    Hit(1);
    Hit(3);
    game->PassSeconds(2);
    EXPECT_FALSE(Find(1));
    EXPECT_FLOAT_EQ(Fill(), 0.7f) << "one step for each";
    Hit(2);
    EXPECT_FALSE(Finder().AreAllPiecesReadyToCompleteLevel()) << "it soaks itself full first";
    game->PassSeconds(2);
    EXPECT_FALSE(Find(2));
    EXPECT_FLOAT_EQ(Fill(), 0.5f);
}

// A ball that floats there without touching anything has arrived as well.
TEST_F(WaterAffectingTest, AShotBallComesToRestInWater) {
    Play("water 0 0 7.4 4 0.8 0.2");
    Shoot();
    game->PassUntil([] { return Finder().AreAllPiecesReadyToCompleteLevel() && Finder().AreAllPiecesSleeping(); });
}
