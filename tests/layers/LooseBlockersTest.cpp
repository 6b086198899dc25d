/*
 * Tests blockers that move freely: barrels and trunks that fall, and rocks and yarn balls that
 * split in two when hit. The fixture makes pieces with a chosen health and adds up, from the
 * broker's messages, how many removed layers count toward a goal. Health decides how often a rock
 * can still split, so it also fixes how many small parts it is worth. Fresh pieces ignore damage
 * while they appear, so the tests run for a while before each hit that should count.
 */
#include <gtest/gtest.h>

#include "core/messages/GameplayMessages.h"
#include "engine/streams/Broker.h"
#include "layers/blockers/BlockerDefs.h"
#include "layers/blockers/loose/PieceDivisibleBlockerSystem.h"
#include "pieces/body/PieceCollider.h"
#include "tests/level/ServicesTest.h"

namespace {
struct LooseBlockersTest : ServicesTest {
    using enum PieceLayerTypes;

    Board board;
    PieceDivisibleBlockerSystem rocks{board.manager};
    int collected = 0;
    // The subscription is a member so that it lasts for the whole test. CountAsCollectableGoal
    // adds 1 or 0 for each removed layer.
    Subscription removals = Broker::On<GlobalGameMessages::GameplayMessages::PieceLayerRemovedMessage>().Subscribe(
        [this](const auto& message) { collected += message.layer->CountAsCollectableGoal(); });

    Ref<Piece> Make(PieceLayerTypes kind, int health, const Vec3& position = {0, 1, 0}) {
        PieceDefinition definition = Board::Definition(3, {kind});
        // The cast is valid for blocker kinds only. Health goes into the definition before the
        // piece is created from it.
        static_cast<PieceLayerBlockerDef&>(*definition.GetLayerDefByType(kind)).SetHealth(health);
        return board.manager.CreateNoNotifiedPiece(definition, position);
    }
    static int Health(const Piece& piece) {
        return static_cast<PieceLayerBlockerDef*>(piece.ActiveLayer()->PieceLayerDef())->Health();
    }
};
}  // namespace

TEST_F(LooseBlockersTest, BarrelsAndTrunksFallWithTheBalls) {
    for (const PieceLayerTypes kind : {Barrel, Trunk}) {
        const Ref<Piece> piece = Make(kind, 2, {0, 4, 0});
        Run(1);
        EXPECT_LT(piece->PiecePhysics().Position().y, 1) << EnumText(kind);
        board.manager.ResetGameplayLayout();
    }
}

TEST_F(LooseBlockersTest, EachHitMakesTwoOfARockUntilTheyAreTooSmall) {
    for (const PieceLayerTypes kind : {Rock, YarnBall}) {
        const Ref<Piece> rock = Make(kind, 3);
        const float size = rock->PieceScale().x;
        EXPECT_TRUE(rock->ReceiveTrigger(TriggerTypes::Explosion));
        EXPECT_EQ(Health(*rock), 3) << "it has only just appeared";
        for (int hits = 0, whole = 1; whole > 0; ++hits) {
            Run(1.6);
            whole = int(board.manager.GameplayPieces().size());
            // Starting with a health of 3 there is 1 piece, then 2 with a health of 2, then 4 with
            // 1, and after the third round none. The loop ends when it counts zero pieces.
            ASSERT_EQ(whole, hits < 3 ? 1 << hits : 0) << EnumText(kind);
            // Walks over a copy, because the hits below add and remove pieces in the manager's own
            // list.
            for (const Ref<Piece>& piece :
                 PieceList(board.manager.GameplayPieces().begin(), board.manager.GameplayPieces().end())) {
                ASSERT_EQ(Health(*piece), 3 - hits);
                EXPECT_FLOAT_EQ(piece->PiecePhysics().PieceCollider()->Owner().LocalScale().x, 1) << "it has grown";
                if (hits > 0) EXPECT_LT(piece->PieceScale().x, size);
                // The second hit in the same moment must have no effect; the piece count and the
                // health checked in the next round would show it.
                for (int again = 0; again < 2; ++again) piece->ReceiveTrigger(TriggerTypes::MergeNearby);
            }
        }
        EXPECT_EQ(std::exchange(collected, 0), 4) << "only the smallest count";
    }
}

TEST_F(LooseBlockersTest, ARockThatIsLostCountsForAllItsParts) {
    const Ref<Piece> rock = Make(Rock, 4);
    EXPECT_FALSE(rock->ActiveLayer()->CountAsCollectableGoal());
    // A health of 4 allows three splits, so 2 * 2 * 2 = 8 smallest parts. The rock itself is made
    // to count as one of them, which leaves 7 missing, and destroying it then collects exactly 1.
    EXPECT_EQ(rock->ActiveLayer()->GetAmountToCollectInSilentRemoval(), 8);
    EXPECT_EQ(rock->ActiveLayer()->ModifyToCountAsCollectableGoalAndGetMissingGoals(), 7);
    board.manager.DestroyPiece(*rock);
    EXPECT_EQ(collected, 1);
}

// One that goes while it still grows leaves its body to the next piece.
TEST_F(LooseBlockersTest, WhatWasARockIsAWholeBallAgain) {
    const Ref<Piece> rock = Make(Rock, 2);
    Run(1.6);
    rock->ReceiveTrigger(TriggerTypes::Explosion);
    // Long enough for the rock to split, but too short for its parts to grow to full size before
    // the reset takes them away.
    Run(0.12);
    board.manager.ResetGameplayLayout();
    // Many balls are made so that the reused bodies come up among them. They stand in rows of
    // seven: i = 8 gives x = -2 and y = 2.
    for (int i = 0; i < 60; ++i) {
        const Piece& ball = board.Add(1, {float(i % 7) - 3, float(i / 7) + 1, 0});
        ASSERT_EQ(ball.PiecePhysics().PieceCollider()->Owner().LocalScale(), Vec3(1));
        ASSERT_FLOAT_EQ(ball.PiecePhysics().PieceMass(), 10);
    }
}
