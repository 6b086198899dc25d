#include "engine/render/Texture.h"
#include "layers/blockers/garden/PieceLayerFlowerBox.h"
#include "layers/blockers/garden/PieceLayerGrass.h"
#include "tests/layers/PiecesInPlayTest.h"

namespace {
struct GardenTest : PiecesInPlayTest {
    // The one tile that it shows, and how it is turned: "End 90".
    static std::string Form(int id) {
        std::string form;
        for (const SceneObject* tile : Find(id)->PieceRenderer().Owner().Find("Look/Tiles")->Children())
            if (tile->GetComponent<PieceLayerTile>() && tile->IsActive())
                form += fmt::format("{} {:.0f}", tile->Name(), EulerAngles(tile->LocalRotation()).z);
        return form;
    }
};
}  // namespace

TEST_F(GardenTest, GrassGrowsTogetherAndClosesUpAgain) {
    Play("| Grass Grass . . . . . |\n| . Grass Grass2 . . . . |");
    EXPECT_EQ(Form(1), "End 270");
    EXPECT_EQ(Form(2), "Corner 180");
    EXPECT_EQ(Form(3), "Corner 0");
    EXPECT_EQ(Form(4), "End 90");
    Hit(4);
    Hit(2);
    game->PassSeconds(0.3);
    EXPECT_EQ(Form(1), "Solo 0");
    EXPECT_EQ(Form(3), "End 270");
    game->PassUntil([] { return !Find(2); }, 1);
    Hit(4);
    game->PassUntil([] { return !Find(4); }, 1);
    EXPECT_TRUE(Finder().AreAllPiecesReadyToCompleteLevel());
}

// A cell that was hit before it had its form has no last animation to wait for.
TEST_F(GardenTest, GrassCanWitherInItsFirstFrame) {
    Play("at 0 0.5 8");
    const Ref<Piece> grass = PlayedLevel::Gameplay().PiecesManager().CreateNoNotifiedPiece(
        PlayedLevel::With<PieceLayerGrassDef>(), {2, 0.5f, 0});
    grass->ReceiveTrigger(TriggerTypes::Explosion);
    game->PassSeconds(0.1);
    EXPECT_FALSE(grass);
}

TEST_F(GardenTest, AFlowerBoxIsHitAndBreaksAsOne) {
    Play("flowerbox 0 0 3 1 3");
    EXPECT_EQ(Form(1), "End 270");
    EXPECT_EQ(Form(2), "Straight 90");
    for (const int id : {1, 2, 3}) Hit(id);  // as one blast does
    for (const int id : {1, 2, 3}) EXPECT_EQ(Health(id), 2);
    game->PassSeconds(0.3);
    Hit(3);
    game->PassSeconds(0.3);
    Hit(1);
    game->PassSeconds(0.05);
    for (const int id : {1, 2, 3}) EXPECT_FALSE(Find(id));
}

TEST_F(GardenTest, WhatWaitsInALaterRoomGrowsThere) {
    Play(
        "goal collect Box 1\n| Box . . . . . . |\nroom\ngoal reach 2048\nflowerbox 1 0 2 1 2\n| Grass Grass . . . . . "
        "|");
    OpenNextRoom();
    EXPECT_EQ(Form(2), "End 270");
    EXPECT_EQ(Form(4), "End 270");
    Hit(4);
    EXPECT_EQ(Health(5), 1);
}
