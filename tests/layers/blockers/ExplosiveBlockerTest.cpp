#include "layers/blockers/BlockerDefs.h"
#include "pieces/body/PiecePhysics.h"
#include "tests/level/PlayedLevel.h"

namespace {
struct ExplosiveBlockerTest : testing::Test {
    static PieceFinder& Finder() { return PlayedLevel::Gameplay().PiecesManager().PieceFinder(); }
    static Piece* Find(int id) { return Finder().GetPieceById(id); }
    static int Health(int id) {
        return static_cast<PieceLayerBlockerDef*>(Find(id)->ActiveLayer()->PieceLayerDef())->Health();
    }

    TemporaryFolder folder;
    PlayedLevel game{folder.path};
};
}  // namespace

// The first one lights the second after its own fuse; the box on the far side is hit by that alone.
TEST_F(ExplosiveBlockerTest, OneLightsTheOther) {
    game.Play(PlayedLevel::FromSource("at -3 0.5 Bomb2\nat -1.2 0.5 TNT\nat 0.6 0.5 Box3\nat 3.2 0.5 Box3"));
    game.PassUntil([] { return Finder().AreAllPiecesSleeping(); });
    const Vec3 crate = Find(2)->Owner().Position();
    Find(1)->ReceiveTrigger(TriggerTypes::MergeNearby);
    game.PassSeconds(2);
    EXPECT_EQ(Health(1), 1);
    Find(1)->ReceiveTrigger(TriggerTypes::MergeNearby);
    EXPECT_FALSE(Finder().AreAllPiecesReadyToCompleteLevel());
    game.PassUntil([] { return !Find(1); }, 1);
    ASSERT_TRUE(Find(2));
    EXPECT_EQ(Health(2), 0);
    EXPECT_EQ(Find(2)->Owner().Position(), crate) << "it stands firm";
    game.PassUntil([] { return !Find(2); }, 1);
    game.PassSeconds(0.1);
    EXPECT_EQ(Health(3), 2);
    EXPECT_EQ(Health(4), 3) << "too far away";
    game.PassUntil([] { return Finder().AreAllPiecesReadyToCompleteLevel(); });
}

TEST_F(ExplosiveBlockerTest, ABombIsThrownByTheBlastOfAnother) {
    game.Play(PlayedLevel::FromSource("at 0 0.5 Bomb\nat 1.8 0.5 Bomb3"));
    game.PassUntil([] { return Finder().AreAllPiecesSleeping(); });
    Find(1)->ReceiveTrigger(TriggerTypes::Active);
    game.PassUntil([] { return !Find(1); }, 1);
    game.PassSeconds(0.1);
    EXPECT_GT(Find(2)->Owner().Position().x, 2);
}
