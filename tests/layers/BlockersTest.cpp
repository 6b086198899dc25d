#include <gtest/gtest.h>

#include "engine/scene/World.h"
#include "layers/blockers/BlockerDefs.h"
#include "pieces/body/PieceCollider.h"
#include "pieces/layers/looks/PieceLayerBrokenRenderer.h"
#include "pieces/layers/looks/PieceLayerLifePart.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"
#include "pieces/looks/PieceRenderer.h"
#include "tests/level/ServicesTest.h"

namespace {
struct BlockersTest : ServicesTest {
    using enum PieceLayerTypes;

    Board board;

    Piece& Make(std::initializer_list<PieceLayerTypes> kinds, int health, const Vec3& position = {0, 3, 0}) {
        PieceDefinition definition = Board::Definition(3, kinds);
        for (const LayerDef& layer : definition.PieceLayerDefinitions())
            if (auto* blocker = dynamic_cast<PieceLayerBlockerDef*>(&*layer)) blocker->SetHealth(health);
        return board.manager.CreateNoNotifiedPiece(definition, position);
    }
    static int Health(const Piece& piece) {
        return static_cast<PieceLayerBlockerDef*>(piece.ActiveLayer()->PieceLayerDef())->Health();
    }
    static int Parts(const Piece& piece) { return int(piece.Owner().GetComponentsWithin<PieceLayerLifePart>().size()); }
    static int Fragments() { return int(World::FindAll<PieceLayerBrokenRenderer>().size()); }
};
}  // namespace

TEST_F(BlockersTest, EachHitTakesAPartAndTheLastBreaksIt) {
    for (const PieceLayerTypes kind : {Box, PaperBox, Fan, BirdCage, Barrel, Trunk, Butterfly}) {
        const Ref<Piece> piece = Make({kind}, 3);
        EXPECT_EQ(Parts(*piece), 2) << EnumText(kind);
        const int hammer[] = {1}, blast[] = {5};
        EXPECT_TRUE(piece->ReceiveTrigger(TriggerTypes::BoosterHammer, hammer));
        EXPECT_EQ(Health(*piece), 2);
        Run(0.1);
        EXPECT_EQ(Fragments(), 1);
        EXPECT_TRUE(piece->ReceiveTrigger(TriggerTypes::BoosterLineBlast, blast));
        EXPECT_TRUE(piece->IsDisabled());
        EXPECT_FALSE(piece->ReceiveTrigger(TriggerTypes::Explosion)) << "nothing is left to hit";
        Run(0.1);
        EXPECT_FALSE(piece);
        EXPECT_EQ(Fragments(), 2);
        Run(3);
        EXPECT_EQ(Fragments(), 0) << "fragments go by themselves";
    }
}

TEST_F(BlockersTest, AHardHitCostsSeveralParts) {
    for (const PieceLayerTypes kind : {Box, Cage}) {
        Piece& piece = Make({kind}, kind == Box ? 4 : 3);
        const int hard[] = {2};
        piece.ReceiveTrigger(TriggerTypes::BoosterHammer, hard);
        int left = 0;
        for (const PieceLayerLifePart* part : piece.Owner().GetComponentsWithin<PieceLayerLifePart>())
            left += part->Renderer()->IsLive();
        EXPECT_EQ(left, Health(piece) - 1) << EnumText(kind);
    }
}

// A part that flew off one box must be there again on the next one that is made from it.
TEST_F(BlockersTest, AUsedOneComesBackWhole) {
    for (int use = 0; use < 3; ++use) {
        const Ref<Piece> box = Make({Box}, 9);
        EXPECT_EQ(Health(*box), 4) << "as many as it can show";
        for (PieceLayerLifePart* part : box->Owner().GetComponentsWithin<PieceLayerLifePart>())
            EXPECT_TRUE(part->Renderer()->IsLive());
        for (int hit = 0; hit < 4; ++hit) box->ReceiveTrigger(TriggerTypes::MergeNearby);
        services.engine.Frame(0.02);
        EXPECT_FALSE(box);
    }
}

TEST_F(BlockersTest, HalfABoxIsHalfAsHigh) {
    for (const PieceLayerTypes kind : {Box, PaperBox, Fan, BoxMetal}) {
        float height[2];
        for (const bool half : {false, true}) {
            PieceDefinition definition = Board::Definition(1, {kind});
            PieceLayerDef* layer = definition.GetLayerDefByType(kind);
            if (auto* box = dynamic_cast<PieceLayerBaseBoxDef*>(layer)) box->SetHalf(half);
            if (auto* metal = dynamic_cast<PieceLayerBoxMetalDef*>(layer)) metal->SetHalf(half);
            const Piece& piece = board.manager.CreateNoNotifiedPiece(definition, {half ? 1.f : -1.f, 3, 0});
            height[half] = piece.PiecePhysics().PieceCollider()->BoundingBox().Size().y;
            EXPECT_TRUE(piece.PiecePhysics().RigidBody()->IsKinematic());
        }
        EXPECT_NEAR(height[0], 1, 0.06f) << EnumText(kind);
        EXPECT_LT(height[1], height[0] * 0.7f) << EnumText(kind);
        board.manager.ResetGameplayLayout();
    }
}

TEST_F(BlockersTest, NothingBreaksMetal) {
    const Ref<Piece> metal = Make({BoxMetal}, 1);
    for (int type = 0; type < 10; ++type) metal->ReceiveTrigger(TriggerTypes(type));
    Run(1);
    EXPECT_TRUE(metal);
}

TEST_F(BlockersTest, AContainerShowsItsBallAndSetsItFree) {
    for (const PieceLayerTypes kind : {Ice, Cage}) {
        const Ref<Piece> piece = Make({Merge, kind}, 9, {0, 0.6f, 0});
        EXPECT_EQ(Health(*piece), 3) << EnumText(kind);
        const PieceLayerRenderer& ball = *piece->PieceLayers().GetLayerByType(Merge)->PieceLayerRenderer();
        const PieceLayerRenderer& around = *piece->PieceRenderer().PieceLayerRenderer();
        EXPECT_NE(&ball, &around);
        EXPECT_TRUE(ball.Owner().IsWithin(around.Owner()));
        EXPECT_LT(ball.Owner().WorldScale().x, piece->PieceScale().x);
        EXPECT_EQ(piece->PiecePhysics().RigidBody()->IsKinematic(), kind == Cage);
        piece->PieceRenderer().ActivateGreyScale(0);
        EXPECT_EQ(ball.Renderer()->Properties().GetFloat("_GreyScaleEnabled"), 1) << "it greys with the cage";
        piece->PieceRenderer().DeactivateGreyScale();

        for (int hit = 0; hit < 3; ++hit) piece->ReceiveTrigger(TriggerTypes::MergeNearby);
        Run(0.5);
        ASSERT_TRUE(piece);
        EXPECT_EQ(piece->PieceRenderer().PieceLayerRenderer(), &ball);
        EXPECT_EQ(ball.Owner().Parent(), &piece->PieceRenderer().Owner());
        EXPECT_NEAR(ball.Owner().WorldScale().x, piece->PieceScale().x, 1e-3f);
        EXPECT_FALSE(piece->PiecePhysics().RigidBody()->IsKinematic());
        EXPECT_TRUE(piece->PieceLogic().IsIdle());
        board.manager.ResetGameplayLayout();
    }
}

TEST_F(BlockersTest, WhatABoxHeldIsFreeOnceItBreaks) {
    for (const PieceLayerTypes content : {Goal, Dynamite, Star})
        for (const PieceLayerTypes kind : {Box, PaperBox, Fan, BirdCage, Ice, Cage, Butterfly}) {
            const Ref<Piece> piece = Make({content, kind}, 1, {0, 0.6f, 0});
            piece->ReceiveTrigger(TriggerTypes::MergeNearby);
            Run(0.5);
            ASSERT_TRUE(piece);
            EXPECT_EQ(piece->ActiveLayer()->LayerType(), content);
            EXPECT_TRUE(piece->PieceLogic().IsIdle()) << EnumText(content) << " in " << EnumText(kind);
            board.manager.ResetGameplayLayout();
        }
}

// A piece on its way to a goal is always whole and of normal size.
TEST_F(BlockersTest, InTheInterfaceTheyHaveOneHealth) {
    for (const PieceLayerTypes kind :
         {Box, PaperBox, Fan, BoxMetal, Ice, Cage, BirdCage, Barrel, Trunk, Rock, YarnBall, Butterfly}) {
        PieceDefinition definition = Board::Definition(1, {kind});
        auto* blocker = dynamic_cast<PieceLayerBlockerDef*>(definition.GetLayerDefByType(kind));
        if (blocker) blocker->SetHealth(3), blocker->SetSize(2);
        Piece& icon = board.manager.CreatePieceForUi(definition, UIType::Goal);
        if (blocker) EXPECT_EQ(Health(icon), 1) << EnumText(kind);
        EXPECT_TRUE(icon.PieceRenderer().PieceLayerRenderer()->Owner().IsActive());
        board.manager.DestroyUiPiece(icon);
    }
}

TEST_F(BlockersTest, AFastBallStartlesTheBird) {
    const Piece& cage = Make({BirdCage}, 1, {0, 1, 0});
    const auto* feathers = cage.Owner().GetComponentWithin<PieceRenderer>()->Owner().Find("Look/Feathers");
    ASSERT_TRUE(feathers);
    Piece& slow = board.Add(1, {0, 2.05f, 0});
    Run(0.3);
    EXPECT_FALSE(feathers->IsActive()) << "a slow touch";
    board.manager.DestroyPiece(slow);
    board.Shoot(1, 0.1f);
    Run(0.6);
    EXPECT_TRUE(feathers->IsActive());
}

TEST_F(BlockersTest, AMergeBesideItIsAHit) {
    for (const PieceLayerTypes kind : {Box, PaperBox, Fan, BirdCage, Ice, Cage, Barrel, Trunk, Butterfly}) {
        const Piece& piece = Make({kind}, 2, {0, 0.6f, 0});
        Run(0.5);
        const Piece& far = Make({kind}, 2, {2.5f, 0.6f, 0});
        const float beside = piece.PiecePhysics().PieceCollider()->BoundingBox().Max().x;
        Piece& ball = board.Add(2, {beside + 0.47f, 0.5f, 0});
        board.manager.SpreadMergeByCreation(ball);
        EXPECT_EQ(Health(piece), 1) << EnumText(kind);
        EXPECT_EQ(Health(far), 2) << EnumText(kind);
        board.manager.ResetGameplayLayout();
    }
}
