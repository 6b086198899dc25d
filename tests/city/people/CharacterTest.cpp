/*
 * Lets single characters walk, wait, greet and move in on a small piece of navigation ground, and
 * checks where they stand after so many seconds. A character asks its destination source where to
 * go; the source here always names one place and counts the questions. Each test decides whether
 * and when the street exists, then runs the engine frame by frame, because the timing of the
 * phases is part of what is checked.
 */
#include "city/people/Character.h"

#include <gtest/gtest.h>

#include "city/people/CharacterAnimationController.h"
#include "city/walking/DestinationSource.h"
#include "engine/Engine.h"
#include "engine/assets/Template.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavMeshBuilder.h"

namespace {
using States = Character::CharacterState;

// The place can be changed from outside while a character holds the source, and the next question
// gets the new one.
struct OnePlace : IDestinationSource {
    explicit OnePlace(const Vec3& p) : place(p) {}
    Vec3 NextPosition(const Vec3& spawnOffset, float) override {
        ++asked;
        return place + spawnOffset;
    }
    Vec3 place;
    int asked = 0;
};

struct CharacterTest : testing::Test {
    // Registered while still empty; LayStreet fills the same data later. It is taken out again
    // before the member is destroyed.
    CharacterTest() { NavMesh::Register(ground); }
    ~CharacterTest() override { NavMesh::Unregister(ground); }

    // A street along x.
    void LayStreet() {
        // The box is centred half a unit below zero, so its top is at height 0. It reaches from
        // -10 to 10 along x, but only from -0.5 to 0.5 along z.
        const NavSource street{.boxSize = {20, 1, 1}, .place = Placement({0, -0.5f, 0}, kNoRotation, Vec3(1))};
        NavMeshBuilder::Update(ground, {&street, 1}, {{0, 0, 0}, {20, 5, 20}}, {.radius = 0.1f, .grain = 0.1f});
    }
    Character& Somebody(const Vec3& position, Character::Source source, bool animated = false,
                        bool atTownhall = false) {
        SceneObject& object = Assets::Get<Template>("city/people/Woman")->Instantiate();
        object.SetPosition(position);
        auto& character = *object.GetComponent<Character>();
        character.Init(std::move(source), animated, atTownhall, Vec3(0), 0);
        return character;
    }
    // Asks for the animator's object, not the character's own: someone unseen still exists and
    // goes on with his phases.
    static bool IsSeen(const Character& character) {
        return character.Owner().GetComponent<CharacterAnimationController>()->Animator().Owner().IsActive();
    }
    // Measures by the engine's clock, which moves with the frames, so a pass may run over by up to
    // one frame.
    void Pass(double seconds) {
        for (const double end = Clock::Now() + seconds; Clock::Now() < end;) engine.Frame(1 / 60.0);
    }

    Engine engine{{.isHeadless = true, .seed = 1}};
    NavMeshData ground;
};
}  // namespace

TEST_F(CharacterTest, WalksToItsDestinationAndSaysSoOnce) {
    LayStreet();
    // Its first source names the spot where it stands, so it has no reason to leave before
    // SetDestination.
    Character& walker = Somebody({-3, 0, 0}, std::make_shared<OnePlace>(Vec3(-3, 0, 0)));
    int arrivals = 0;
    walker.SetDestination(std::make_shared<OnePlace>(Vec3(2, 0, 0)), 0, [&] { ++arrivals; });
    Pass(0.5);
    EXPECT_EQ(walker.State(), States::Walking);
    Pass(20);  // further walks to the same place included
    // It has arrived and keeps getting the same destination, but the callback belongs to the first
    // arrival only.
    EXPECT_EQ(arrivals, 1);
    EXPECT_NEAR(walker.Owner().Position().x, 2, 0.2f);
}

TEST_F(CharacterTest, WithoutGroundNobodyMovesUntilThereIsSome) {
    Character& walker = Somebody({1, 0, 0}, std::make_shared<OnePlace>(Vec3(-2, 0, 0)));
    Pass(10);
    EXPECT_EQ(walker.State(), States::Idle);
    EXPECT_EQ(walker.Owner().Position(), Vec3(1, 0, 0));

    // The character isn't told about the new ground; it has to find out by trying again.
    LayStreet();
    Pass(15);
    EXPECT_NEAR(walker.Owner().Position().x, -2, 0.2f);
}

TEST_F(CharacterTest, ADestinationFarFromAnyGroundIsPassedOver) {
    LayStreet();
    // The street ends at z 0.5, so nothing walkable is anywhere near 50.
    const auto nowhere = std::make_shared<OnePlace>(Vec3(0, 0, 50));
    Character& walker = Somebody({1, 0, 0}, nowhere);
    Pass(30);
    EXPECT_EQ(walker.Owner().Position().x, 1);
    EXPECT_GT(nowhere->asked, 3);   // it tries again after a while
    EXPECT_LT(nowhere->asked, 40);  // and not in each frame
}

TEST_F(CharacterTest, AtTheTownHallNobodyIsSeenBeforeHeStandsSomewhere) {
    LayStreet();
    const auto plaza = std::make_shared<OnePlace>(Vec3(0, 0, 9));  // not walkable yet
    Character& waiting = Somebody({0, 0, 9}, plaza, /*animated=*/false, /*atTownhall=*/true);
    Pass(0.5);
    EXPECT_FALSE(IsSeen(waiting));
    // Now on the street. A tenth of a second is all he gets to notice, so whoever is hidden must
    // ask far more often than someone whose walk has failed.
    plaza->place = {0, 0, 0.1f};
    Pass(0.1);
    EXPECT_TRUE(IsSeen(waiting));
}

TEST_F(CharacterTest, ANewcomerShowsHimselfBeforeHeWalks) {
    LayStreet();
    Character& newcomer = Somebody({0, 0, 0}, std::make_shared<OnePlace>(Vec3(4, 0, 0)), /*animated=*/true);
    // The phases by time since Init: still hidden at 0.4 seconds, visible and in Spawn at 0.6, not
    // yet walking at 2.4, and at the destination by 14.4.
    Pass(0.4);
    EXPECT_FALSE(IsSeen(newcomer));
    Pass(0.2);
    EXPECT_TRUE(IsSeen(newcomer));
    EXPECT_EQ(newcomer.State(), States::Spawn);
    Pass(1.8);
    EXPECT_NEAR(newcomer.Owner().Position().x, 0, 0.01f);
    Pass(12);
    EXPECT_NEAR(newcomer.Owner().Position().x, 4, 0.2f);
}

// Also when he has just come: what he was about mustn't go on in the air.
TEST_F(CharacterTest, WhoMovesInFliesToHisHouseAndIsGone) {
    LayStreet();
    // A Ref and not a plain reference, because the character is destroyed during the test and the
    // last line asks whether it is gone.
    const Ref<Character> settler =
        Somebody({0, 0, 0}, std::make_shared<OnePlace>(Vec3(4, 0, 0)), /*animated=*/true, /*atTownhall=*/true);
    // Early enough that a newcomer is still hidden, so the flight interrupts his appearance and
    // has to make him visible itself.
    Pass(0.3);
    bool isIn = false;
    settler->PlayHouseAnimation({6, 0, 6}, [&] { isIn = true; });
    Pass(0.9);
    EXPECT_GT(settler->Owner().Position().y, 2);
    EXPECT_TRUE(IsSeen(*settler));
    Pass(1.4);
    // After 2.3 seconds he is at the house, but the callback is still to come; it comes by 2.8,
    // when the character is gone as well.
    EXPECT_FALSE(isIn);
    EXPECT_NEAR(glm::distance(settler->Owner().Position(), Vec3(6, 0, 6)), 0, 0.01f);
    Pass(0.5);
    EXPECT_TRUE(isIn);
    EXPECT_FALSE(settler);
}

TEST_F(CharacterTest, TwoWhoMeetWaveAndGoOn) {
    LayStreet();
    Character& one = Somebody({-2, 0, 0}, std::make_shared<OnePlace>(Vec3(-2, 0, 0)));
    Character& other = Somebody({2, 0, 0}, std::make_shared<OnePlace>(Vec3(2, 0, 0)));
    // Each is sent to the other's starting point, so they walk towards each other.
    for (Character* walker : {&one, &other})
        walker->SetDestination(std::make_shared<OnePlace>(-walker->Owner().Position()), 0, {});
    Pass(1);
    ASSERT_TRUE(one.CanGreet());
    one.Greet(other);
    const Vec3 place = one.Owner().Position();
    // A greeting stops the walk without giving it up: he stands for this second, can't greet again
    // meanwhile, and later reaches his old destination.
    Pass(1);
    EXPECT_EQ(one.Owner().Position(), place);
    EXPECT_FALSE(one.CanGreet());
    Pass(8);
    EXPECT_NEAR(one.Owner().Position().x, 2, 0.2f);
}
