#include "shooter/death_zone/DeathZone.h"

#include <gtest/gtest.h>

#include "shooter/death_zone/TriggerCollidersActions.h"
#include "tests/level/ServicesTest.h"

namespace {
struct DeathZoneTest : ServicesTest {
    DeathZoneTest() {
        SceneObject& area = SceneObject::Create("Area", &board.root);
        area.SetLayer(Layers::DEATH_ZONE_INT);
        area.SetPosition({0, 1, 0});
        BoxCollider& shape = area.AddComponent<BoxCollider>();
        shape.SetSize({8, 2, 2});
        shape.SetTrigger(true);
        area.AddComponent<TriggerCollidersActions>();
        SceneObject& object = SceneObject::Create("Zone", &board.root);
        object.SetActive(false);
        SceneObject::Create("Warning", &object);
        SceneObject::Create("Danger", &object);
        DeathZone& made = object.AddComponent<DeathZone>();
        FieldReader("the zone", [this](std::string_view name) { return board.root.Find(name); })
            .Read(FieldsOf<DeathZone>(), &made,
                  json::object{{"_warningLineRenderer", "Zone/Warning"},
                               {"_dangerLineRenderer", "Zone/Danger"},
                               {"_deadZone", "Area"}});
        object.SetActive(true);
        made.OnPieceDeathZone = [this](Piece& piece) { dead.push_back(&piece); };
        zone = made;
    }

    Board board;
    Ref<DeathZone> zone;
    std::vector<Piece*> dead;
};
}  // namespace

TEST_F(DeathZoneTest, EndsWhenAPieceStays) {
    Piece& ball = board.Add(1, {0, 0.4f, 0});
    Run(1.8);
    EXPECT_TRUE(dead.empty());
    Run(0.5);
    EXPECT_EQ(dead, std::vector<Piece*>{&ball});
    EXPECT_EQ(zone->State(), DeathZone::DeathZoneState::Dead);
    Run(3);
    EXPECT_EQ(dead.size(), 1u) << "only once";
}

TEST_F(DeathZoneTest, CountsAllPiecesTogetherAndBeginsAnewWhenOneLeaves) {
    Piece& ball = board.Add(1, {-1, 0.4f, 0});
    board.Add(2, {1, 0.4f, 0});
    Run(0.8);
    ball.Owner().SetPosition({-1, 6, 0});  // it leaves, and is back soon
    Run(0.5);
    EXPECT_TRUE(dead.empty());
    Run(1.5);
    EXPECT_EQ(dead.size(), 1u);
}

TEST_F(DeathZoneTest, WaitsForWhatFallsOrIsLoaded) {
    board.Add(1, {0, 0.6f, 0}).InShooter();
    Run(3);
    EXPECT_TRUE(dead.empty());
}
