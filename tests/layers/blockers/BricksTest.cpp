/*
 * Tests blocks of bricks, which stand in the air until hit. A first hit knocks a single brick
 * loose and lets it fall, and a second one removes it. The other test sets off dynamite by a
 * larger block and checks that all bricks stay within the board.
 */
#include "layers/blockers/bricks/PieceLayerBricks.h"
#include "level/board/ObjectManager.h"
#include "tests/layers/PiecesInPlayTest.h"

struct BricksTest : PiecesInPlayTest {};

TEST_F(BricksTest, TheFirstHitKnocksItLooseAndTheNextOneCollectsIt) {
    Play("bricks 0 2 3 2");
    EXPECT_TRUE(PlayedLevel::Gameplay().ObjectManager().GetObjects().empty()) << "only the bricks are left";
    // Taken before the hits, as the checks below measure how far each brick moves from its place.
    // The outer two are struck and brick 2 is left as the one that must not move.
    const Vec3 left = Find(1)->Owner().Position(), right = Find(3)->Owner().Position();
    Hit(1);
    Hit(3);
    game->PassSeconds(0.2);
    EXPECT_LT(Find(1)->Owner().Position().x, left.x - 0.1f) << "away from the middle of the block";
    EXPECT_GT(Find(3)->Owner().Position().x, right.x + 0.1f);
    game->PassUntil([] { return Finder().AreAllPiecesSleeping(); });
    EXPECT_LT(Find(1)->Owner().Position().y, 1) << "it fell";
    EXPECT_NEAR(Find(2)->Owner().Position().y, left.y, 1e-3f) << "the others stand";
    Hit(1);
    game->PassSeconds(0.05);
    EXPECT_FALSE(Find(1));
}

TEST_F(BricksTest, NoBlastThrowsThemOutOfTheBoard) {
    Play("bricks 0 0 6 3\nat 0 2.3 Dynamite:4");
    Finder().GetPiecesWithLayer(PieceLayerTypes::Dynamite).front()->ReceiveTrigger(TriggerTypes::Explosion);
    game->PassSeconds(2);
    const PieceList& bricks = Finder().GetPiecesWithLayer(PieceLayerTypes::Bricks);
    EXPECT_EQ(bricks.size(), 19u);
    for (const Ref<Piece>& brick : bricks) {
        EXPECT_LT(std::abs(brick->Owner().Position().x), 4);
        EXPECT_GT(brick->Owner().Position().y, 0);
    }
}
