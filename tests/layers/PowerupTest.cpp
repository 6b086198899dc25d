/*
 * Tests what power-up layers have in common, using a minimal one put on top of an ordinary ball.
 * The fixture wires the layer up by hand, and the tests send triggers to the piece, which passes
 * them on to it as the active layer.
 */
#include "pieces/layers/PieceLayerPowerup.h"

#include <gtest/gtest.h>

#include "layers/balls/BallDefs.h"
#include "tests/level/ServicesTest.h"

namespace {
// The least that a power-up is.
struct Spark : PieceLayerPowerup<PieceLayerDynamiteDef> {
    int affected = 0;
    void OnAffectedByStar() override { ++affected; }
    void OnUnAffectedByStar() override { --affected; }
};

struct PowerupTest : ServicesTest {
    Board board;
    Piece& piece = board.Add(3, {0, 0.5f, 0});
    PieceLayerDynamiteDef definition;
    Spark& spark = SceneObject::Create("spark").AddComponent<Spark>();
    int ready = 0;

    // The definition is set before the layer joins the stack, and the layer becomes active only
    // after Init has given it the parts of the piece and the callback that counts ready.
    PowerupTest() {
        PieceLayers& layers = piece.PieceLayers();
        spark.SetPieceLayerDef(&definition);
        layers.AddLayer(spark);
        spark.Init(piece.PieceLogic(), piece.PiecePhysics(), piece.PieceRenderer(), piece.PieceBehaviors(),
                   layers.Properties(), piece.Owner(), [this] { ++ready; });
        layers.SetActiveLayer(spark);
    }
    // The layer points to the fixture's definition, which is destroyed before the board. It
    // therefore has to leave the piece first.
    ~PowerupTest() override { piece.PieceLayers().RemoveLayer(spark); }
};
}  // namespace

TEST_F(PowerupTest, SpinsAndThenIsReadyToAct) {
    EXPECT_TRUE(piece.ReceiveTrigger(TriggerTypes::Explosion));
    EXPECT_EQ(ready, 0);
    EXPECT_FALSE(piece.PieceLogic().IsIdle());
    // If this second trigger started another spin, ready could end up above 1.
    piece.ReceiveTrigger(TriggerTypes::BoosterHammer);  // it is busy
    Run(2);
    EXPECT_EQ(ready, 1);
    EXPECT_TRUE(spark.IsReadyToAct());
    EXPECT_EQ(piece.PieceLogic().GetCurrentStateAsString(), "ACT_PUP");
    EXPECT_TRUE(spark.HasToCreateBall());
}

TEST_F(PowerupTest, OfTwoThatMergeOneLeavesABall) {
    auto& merged = dynamic_cast<IPieceLayerPowerup&>(*piece.ActiveLayer());
    merged.SetMergedWithPowerUp(true);
    piece.ReceiveTrigger(TriggerTypes::Merge);
    EXPECT_FALSE(spark.HasToCreateBall());
}

TEST_F(PowerupTest, AStarMakesItGlow) {
    piece.ReceiveTrigger(TriggerTypes::AffectedByStar);
    EXPECT_EQ(spark.affected, 1);
    piece.ReceiveTrigger(TriggerTypes::UnaffectedByStar);
    EXPECT_EQ(spark.affected, 0);
}
