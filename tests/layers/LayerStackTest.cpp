/*
 * Checks how a piece's layers share its triggers, its state and its life. Triggers go to the
 * outermost layer only; when that one breaks it stops answering at once, but the layer below takes
 * over in the next engine frame, and a piece without layers is destroyed. Most tests build a
 * single piece with Make, send triggers to it and step a frame by hand to see the delayed part.
 * The last ones look at the number shown by balls and at what goal balls refuse.
 */
#include <gtest/gtest.h>

#include "layers/balls/BallDefs.h"
#include "layers/blockers/BlockerDefs.h"
#include "pieces/body/PieceCollider.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"
#include "pieces/looks/PieceRenderer.h"
#include "tests/level/ServicesTest.h"

namespace {
struct LayersTest : ServicesTest {
    using enum PieceLayerTypes;

    Board board;

    // Kinds are given from the inside out, so the last one is the active layer. The piece may be
    // destroyed in a later frame, so tests that expect this hold it by a Ref instead of a
    // reference.
    Piece& Make(std::initializer_list<PieceLayerTypes> kinds, int tier = 3) {
        return board.manager.CreateNoNotifiedPiece(Board::Definition(tier, kinds), {0, 3, 0});
    }
};
}  // namespace

TEST_F(LayersTest, OnlyTheOutermostFeelsAnything) {
    Piece& piece = Make({Merge, Ice});
    PieceLayers& layers = piece.PieceLayers();
    EXPECT_EQ(piece.ActiveLayer()->LayerType(), Ice);
    // GetActiveLayer looks at the outermost layer alone, while GetLayer searches the whole stack,
    // so only the second finds the ball under the ice.
    EXPECT_FALSE(layers.GetActiveLayer<PieceLayerOf<PieceLayerMergeDef>>());
    EXPECT_TRUE(layers.GetLayer<PieceLayerOf<PieceLayerMergeDef>>());
    EXPECT_FALSE(piece.ActiveLayer()->PiecePropertyMerge().IsAbleToMerge());

    EXPECT_FALSE(piece.ReceiveTrigger(TriggerTypes::Merge)) << "the ice doesn't care, and the ball doesn't hear of it";
    EXPECT_TRUE(piece.ReceiveTrigger(TriggerTypes::MergeNearby));
    EXPECT_FALSE(piece.ActiveLayer()->HasTrigger(TriggerTypes::MergeNearby)) << "it is gone";
    EXPECT_FALSE(piece.ReceiveTrigger(TriggerTypes::BoosterHammer)) << "until it is cleared away nothing else is hit";

    // The broken ice stays the active layer until this frame. It shields the ball from further
    // hits up to here, so one blow can't go through two layers.
    services.engine.Frame(0.02);
    EXPECT_EQ(piece.ActiveLayer()->LayerType(), Merge);
    EXPECT_TRUE(piece.ActiveLayer()->PiecePropertyMerge().IsAbleToMerge());
    EXPECT_TRUE(piece.PieceLogic().IsIdle());
}

TEST_F(LayersTest, APieceGoesWithItsLastLayer) {
    const Ref<Piece> piece = Make({Box});
    // The piece counts as disabled at once, but the object lives until the next frame. Code that
    // runs in between has to ask IsDisabled and can't rely on the Ref being empty.
    piece->ActiveLayer()->DisableLayer();
    EXPECT_TRUE(piece->IsDisabled());
    services.engine.Frame(0.02);
    EXPECT_FALSE(piece);
}

TEST_F(LayersTest, ASecondOneOfAKindIsRefused) {
    Piece& piece = Make({Merge, Ice, Ice});
    EXPECT_EQ(piece.PieceLayers().Layers().size(), 2u);
}

TEST_F(LayersTest, ABusyOneHoldsItsPieceForOneReasonAtATime) {
    Piece& piece = Make({Merge});
    int calls = 0;
    const Subscription ready = board.manager.OnPieceReadyToAct.Subscribe([&](const Ref<Piece>& acting) {
        EXPECT_EQ(acting, &piece);
        ++calls;
    });
    PieceLayer& layer = *piece.ActiveLayer();
    // Announces the piece to the manager's subscribers during the call, without waiting for a
    // frame.
    layer.SetReadyToAct("ACT_PUP");
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(layer.IsReadyToAct());
    layer.SetActing("Explode");
    EXPECT_EQ(piece.PieceLogic().GetCurrentStateAsString(), "Explode");
    // A new reason takes the place of the one before and doesn't add to it. After Explode, Damaged
    // and Damaged again, one SetIdle is enough; if the holds were counted, the piece would stay
    // busy.
    layer.SetReadyToAct("Damaged");
    layer.SetReadyToAct("Damaged");
    layer.SetIdle();
    EXPECT_TRUE(piece.PieceLogic().IsIdle()) << "also one that was hit again while it was busy";
}

// Which kind answers which trigger, in the order of the triggers.
TEST_F(LayersTest, EachKindAnswersItsOwnTriggers) {
    // The digit at index i stands for TriggerTypes(i), and 1 means that the kind answers. BoxMetal
    // with 0111000000 answers 1, 2 and 3 only. The strings depend on the order of the enum, so a
    // trigger inserted there shifts them all.
    const std::pair<PieceLayerTypes, const char*> cases[] = {
        {Merge, "1010110101"},    {Goal, "1010110001"}, {Box, "0111000110"},
        {PaperBox, "0111000110"}, {Fan, "0111000110"},  {BoxMetal, "0111000000"},
        {Cage, "0111000110"},     {Ice, "0111000110"},  {BirdCage, "0111000110"}};
    for (const auto& [kind, answers] : cases) {
        const PieceLayer& layer = *Make({kind}).ActiveLayer();
        std::string found;
        for (int type = 0; type < 10; ++type) found += layer.HasTrigger(TriggerTypes(type)) ? '1' : '0';
        EXPECT_EQ(found, answers) << EnumText(kind);
    }
}

TEST_F(LayersTest, TheLaterAnswerCounts) {
    PieceLayerTriggers triggers;
    int answer = 0;
    triggers.RegisterTrigger(TriggerTypes::Active, [&](auto) { answer = 1; });
    triggers.RegisterTrigger(TriggerTypes::Active, [&](auto) { answer = 2; });
    EXPECT_TRUE(triggers.SendTrigger(TriggerTypes::Active, {}));
    // Sending a trigger that nobody registered is allowed and returns false.
    EXPECT_FALSE(triggers.SendTrigger(TriggerTypes::Merge, {}));
    EXPECT_EQ(answer, 2);
}

// --- balls

TEST_F(LayersTest, ABallShowsItsNumberAndBurstsUnderTheHammer) {
    const Ref<Piece> ball = Make({Merge}, 5);
    const auto number = [&] {
        // Reads the number from the renderer's properties, so this checks what is drawn and not
        // just the value of the piece.
        return ball->PieceRenderer().PieceLayerRenderer()->Renderer()->Properties().GetFloat("_Number");
    };
    EXPECT_EQ(number(), 5);
    EXPECT_FALSE(ball->ReceiveTrigger(TriggerTypes::Explosion));
    EXPECT_TRUE(ball->ReceiveTrigger(TriggerTypes::Active));
    EXPECT_EQ(ball->ActiveLayer()->PiecePropertyMerge().MergeState(), PieceMergeProperty::MergeStates::IncValue);

    const Ref<Piece> other = Make({Merge}, 5);
    // The hammer is accepted at once, but the ball goes only in the next frame.
    EXPECT_TRUE(other->ReceiveTrigger(TriggerTypes::BoosterHammer));
    services.engine.Frame(0.02);
    EXPECT_FALSE(other);
}

TEST_F(LayersTest, AGoalBallIsCollectedButNotBlownUp) {
    const Ref<Piece> goal = Make({Goal}, 4);
    EXPECT_FALSE(goal->ReceiveTrigger(TriggerTypes::Explosion));
    EXPECT_FALSE(goal->ReceiveTrigger(TriggerTypes::BoosterHammer));
    EXPECT_TRUE(goal->ReceiveTrigger(TriggerTypes::Active));
    services.engine.Frame(0.02);
    EXPECT_FALSE(goal);

    // A piece made as a goal icon for the interface shows 0 although its tier is 4, unlike a ball
    // on the board.
    const Piece& icon = board.manager.CreatePieceForUi(Board::Definition(4, {Goal}), UIType::Goal);
    EXPECT_EQ(icon.PieceRenderer().PieceLayerRenderer()->Renderer()->Properties().GetFloat("_Number"), 0);
}
