/*
 * Plays dynamite and star power-ups on a bare board, with no level around them. The fixture owns
 * the two systems and updates them by hand after each engine frame, so what follows from a trigger
 * needs Run to let time pass. The tests place pieces near and far, set off one power-up with a
 * Merge trigger, and then check which Refs have become empty and which tiers are left.
 */
#include <gtest/gtest.h>

#include "layers/balls/powerups/PieceDynamiteSystem.h"
#include "layers/balls/powerups/PieceStarSystem.h"
#include "pieces/layers/IPieceLayerPowerup.h"
#include "presentation/camera/RigCameraController.h"
#include "tests/level/ServicesTest.h"

namespace {
struct DynamiteAndStarTest : ServicesTest {
    Board board;
    PieceDynamiteSystem dynamites{board.manager, board.root.AddComponent<RigCameraController>()};
    PieceStarSystem stars{board.manager};

    Ref<Piece> Add(int tier, PieceLayerTypes kind, const Vec3& position) {
        return board.manager.CreateNoNotifiedPiece(Board::Definition(tier, {kind}), position);
    }
    void Run(double seconds) {
        // Adding 0.5 rounds to the nearest whole number of frames, so that a division which lands
        // just below a whole number loses none: 1.6 seconds are 80 frames and 0.02 is one.
        for (int i = 0; i < int(seconds / 0.02 + 0.5); ++i) {
            services.engine.Frame(0.02);
            dynamites.Update();
            stars.Update();
        }
    }
    int Count(int tier, PieceLayerTypes kind = PieceLayerTypes::Merge) const {
        return int(std::ranges::count_if(board.manager.GameplayPieces(), [&](const Piece* piece) {
            return piece->Value().GetTierGlobal() == tier && piece->PieceLayers().HasLayerByType(kind);
        }));
    }
};
}  // namespace

TEST_F(DynamiteAndStarTest, DynamiteHarmsWhatIsNearAndPushesTheRest) {
    const Ref<Piece> dynamite = Add(2, PieceLayerTypes::Dynamite, {-2, 0.5f, 0});
    const Ref<Piece> box = Add(1, PieceLayerTypes::Box, {-3, 0.5f, 0}),
                     farBox = Add(1, PieceLayerTypes::Box, {3, 1, 0});
    const Ref<Piece> ball = board.Add(5, {-0.8f, 0.5f, 0}), other = Add(7, PieceLayerTypes::Dynamite, {-2, 1.4f, 0});
    Run(0.5);
    dynamite->ReceiveTrigger(TriggerTypes::Merge);
    float fastest = 0, highest = 0;
    // These 200 steps make 4 seconds. Speed and height are sampled after every frame, because
    // their peaks pass quickly and a single look at the end would miss them.
    for (int i = 0; i < 200; ++i) {
        Run(0.02);
        for (const Piece* piece : board.manager.GameplayPieces()) {
            fastest = std::max(fastest, glm::length(piece->PiecePhysics().Velocity()));
            highest = std::max(highest, piece->Owner().Position().y);
        }
    }
    EXPECT_FALSE(dynamite);
    EXPECT_FALSE(box);
    EXPECT_TRUE(farBox);
    EXPECT_TRUE(ball && ball->Value().GetTierGlobal() == 5);
    EXPECT_FALSE(other) << "the first explosion sets off the second";
    // Each dynamite leaves a ball one tier above its own: 2 gives 3, and 7 gives 8. Count asks for
    // a Merge layer by default, so a dynamite itself is not counted.
    EXPECT_EQ(Count(3), 1);
    EXPECT_EQ(Count(8), 1);
    EXPECT_GT(fastest, 4);
    EXPECT_LT(highest, 8) << "nothing is thrown off the board";
}

TEST_F(DynamiteAndStarTest, AStarLiftsAllWithinItsReach) {
    const Ref<Piece> star = Add(4, PieceLayerTypes::Star, {-2, 0.5f, 0});
    const Ref<Piece> ball = board.Add(1, {-0.9f, 0.5f, 0}), farBall = board.Add(1, {3, 0.5f, 0});
    const Ref<Piece> box = Add(1, PieceLayerTypes::Box, {-3, 0.5f, 0});
    const Ref<Piece> other = Add(6, PieceLayerTypes::Star, {-2, 1.6f, 0});
    Run(0.5);
    star->ReceiveTrigger(TriggerTypes::Merge);
    Run(1.6);
    EXPECT_FALSE(star);
    EXPECT_EQ(Count(5), 1) << "the next ball takes its place";
    EXPECT_EQ(ball->PieceLogic().GetCurrentStateAsString(), "INC_VALUE");
    EXPECT_TRUE(farBall->PieceLogic().IsIdle());
    EXPECT_FALSE(box);
    Run(2);
    EXPECT_FALSE(other) << "a star in the light of another goes off as well";
    EXPECT_EQ(Count(7), 1);
}

TEST_F(DynamiteAndStarTest, OfTwoThatMergedTheFirstLeavesNoBall) {
    for (const PieceLayerTypes kind : {PieceLayerTypes::Dynamite, PieceLayerTypes::Star}) {
        const Ref<Piece> piece = Add(4, kind, {0, 0.5f, 0});
        // The flag has to be set before the trigger. Without it the tier 4 piece would leave a
        // ball of tier 5 and the board would not be empty.
        dynamic_cast<IPieceLayerPowerup&>(*piece->ActiveLayer()).SetMergedWithPowerUp(true);
        piece->ReceiveTrigger(TriggerTypes::Merge);
        Run(3);
        EXPECT_TRUE(board.manager.GameplayPieces().empty()) << EnumText(kind);
    }
}
