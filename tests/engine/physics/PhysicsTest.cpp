/*
 * Puts pieces, walls and triggers on a TestBoard, lets the engine run frames of 0.02 seconds and
 * checks what becomes of them: rest, repeatability, queries, events, forces, joints and colliders.
 * A Witness on an object writes down the contact and trigger calls it gets, so a test can compare
 * their order. The query tests switch automatic physics off and run no frame, so their answers
 * have to follow changes at once.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/physics/colliders/CapsuleCollider.h"
#include "engine/physics/colliders/MeshCollider.h"
#include "engine/physics/joints/AngularJoint.h"
#include "engine/physics/joints/HingeJoint.h"
#include "tests/engine/physics/TestBoard.h"

namespace {
// Keeps the calls in told in the order they come, and the details of the latest contact entered.
// Stays are counted apart, as they come again and again and would flood the list.
struct Witness : Component {
    std::vector<std::string> told;
    Vec3 velocity{0};
    SceneObject *other = nullptr, *otherCollider = nullptr;
    FIELDS()

    void OnContactEnter(const Contact& contact) override {
        told.push_back("enter");
        velocity = contact.relativeVelocity;
        other = &contact.other;
        otherCollider = &contact.otherCollider.Owner();
    }
    void OnContactExit(const Contact&) override { told.push_back("exit"); }
    void OnTriggerEnter(Collider&) override { told.push_back("in"); }
    void OnTriggerStay(Collider&) override { ++stays; }
    void OnTriggerExit(Collider&) override { told.push_back("out"); }
    int stays = 0;
};

struct PhysicsTest : testing::Test {
    Engine engine{{.isHeadless = true, .seed = 1}};

    void Run(double seconds) {
        // Adding 0.5 rounds to the nearest count, so a quotient that comes out a hair below 130
        // still gives 130 frames.
        for (int i = 0; i < int(seconds / 0.02 + 0.5); ++i) engine.Frame(0.02);
    }
    static std::vector<Collider*> Overlap(const Vec3& center, float radius, Triggers triggers = Triggers::Include) {
        std::array<Collider*, 100> found;
        const int count = Physics::OverlapSphere(center, radius, found, Physics::kAllLayers, triggers);
        return {found.begin(), found.begin() + count};
    }
};
using Told = std::vector<std::string>;
}  // namespace

TEST_F(PhysicsTest, BoardsComeToRestAndStayAtRest) {
    for (int seed = 1; seed <= 30; ++seed) {
        TestBoard board(seed);
        board.Fill(65);
        Run(1.5);
        for (int shot = 0; shot < 5; ++shot) {
            board.Shoot();
            Run(0.4);
        }
        Run(2.6);
        EXPECT_TRUE(board.IsAsleep()) << "3 s after the last shot on board " << seed;
        Run(3);
        EXPECT_TRUE(board.IsAsleep()) << "6 s after the last shot on board " << seed;
        for (const RigidBody* piece : board.pieces) EXPECT_LT(std::abs(piece->Owner().Position().x), 3.5f);
    }
}

namespace {
// Plays one fixed course with 12 shots and 8 removals and returns a hash over the places of the
// pieces after every frame. The bits of the floats go in, so even the smallest difference counts.
std::uint64_t Play(Engine& engine) {
    TestBoard board(7);
    board.Fill(50);
    std::uint64_t hash = 14695981039346656037ull;
    for (int step = 0; step < 600; ++step) {
        if (step % 50 == 20) board.Shoot();
        if (step % 70 == 40) {
            RigidBody* taken = board.pieces[step % board.pieces.size()];
            // Off the list before it is destroyed, or the loop below would read a piece that is
            // gone.
            std::erase(board.pieces, taken);
            taken->Owner().Destroy();
        }
        engine.Frame(0.02);
        for (const RigidBody* piece : board.pieces)
            for (const float x :
                 {piece->Owner().Position().x, piece->Owner().Position().y, piece->Owner().Rotation().z})
                hash = (hash ^ std::bit_cast<std::uint32_t>(x)) * 1099511628211ull;
    }
    return hash;
}
}  // namespace

TEST(PhysicsReplayTest, PlaysTheSameInAFreshAndInARefilledWorld) {
    std::uint64_t first;
    {
        Engine engine({.isHeadless = true, .seed = 1});
        first = Play(engine);
        engine.Frame(0.02);
        EXPECT_EQ(Play(engine), first);
    }
    Engine engine({.isHeadless = true, .seed = 1});
    EXPECT_EQ(Play(engine), first);
}

TEST_F(PhysicsTest, BallsShotFromOnePlaceMakeNoTower) {
    for (const float size : {0.9f, 1.f, 1.1f, 1.2f, 1.3f}) {
        TestBoard board(1);
        // The first ball has size 1 and the second falls straight down on it. Lying on the floor,
        // the largest has its centre at 0.65; on top of the other it would be above 1.
        for (const float next : {1.f, size}) {
            board.Piece({0, 8, 0}, next).SetVelocity({0, -15, 0});
            Run(3);
        }
        EXPECT_TRUE(board.IsAsleep());
        for (const RigidBody* ball : board.pieces) EXPECT_LT(ball->Owner().Position().y, 0.7f) << "of size " << size;
    }
}

TEST_F(PhysicsTest, CastsNeverReportWhatTheyStartIn) {
    TestBoard board(1);
    Physics::SetAutomatic(false);
    const RigidBody &near = board.Piece({0, 5, 0}, 1), &box = board.Piece({0, 8, 0}, 1, true);
    const Ray up{{0, 5, 0}, {0, 1, 0}};
    auto hit = Physics::RayCast(up, 20);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider->Body(), &box);
    // The box has a half height of 0.5 / 1.1, about 0.45, so its underside is 2.55 above the start
    // of the ray. The ball around the start isn't reported.
    EXPECT_NEAR(hit->distance, 3 - 0.5f / 1.1f, 0.01f);
    EXPECT_NEAR(hit->normal.y, -1, 0.01f);
    EXPECT_FALSE(Physics::RayCast(up, 2));

    hit = Physics::SphereCast(up, 0.2f, 20);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider->Body(), &box);
    EXPECT_FALSE(Physics::SphereCast({{0, 8, 0}, {0, 1, 0}}, 0.2f, 20));
    EXPECT_FALSE(Physics::RayCast({{0, 8, 0}, {0, 1, 0}}, 20));

    // Moved, put on another layer, turned into a trigger: the next answer knows.
    near.Owner().SetPosition({0, 6.5f, 0});
    std::vector<RayHit> all;
    // At 6.5 the ball reaches from 6 to 7, so the ray now begins outside it and meets it first.
    Physics::RayCastAll(up, 20, all);
    ASSERT_EQ(all.size(), 2u);
    EXPECT_EQ(all[0].collider->Body(), &near);
    Collider& part = *near.Owner().GetComponentWithin<Collider>();
    part.Owner().SetLayer(17);
    EXPECT_EQ(Physics::RayCast(up, 20, Physics::Mask({"Piece"}))->collider->Body(), &box);
    part.SetTrigger(true);
    EXPECT_EQ(Physics::RayCast(up, 20)->collider, &part);
    EXPECT_EQ(Physics::RayCast(up, 20, Physics::kAllLayers, Triggers::Ignore)->collider->Body(), &box);
    near.Owner().Destroy();
    EXPECT_EQ(Physics::RayCast(up, 20)->collider->Body(), &box);
}

TEST_F(PhysicsTest, OverlapsAnswerOldestFirst) {
    Physics::SetAutomatic(false);
    TestBoard board(1);
    // Counts down from 4 to 0, so the oldest piece is the rightmost, at 1.8, and the middle one is
    // a box. Order of age thus runs against order along x.
    for (int i = 5; i-- > 0;) board.Piece({i * 0.9f - 1.8f, 5, 0}, 1, i == 2);
    SceneObject& rod = SceneObject::Create("rod", &board.root);
    rod.SetPosition({0, 6.2f, 0});
    rod.AddComponent<CapsuleCollider>().SetMeasures(0.25f, 4, CapsuleCollider::Axis::X);

    const auto found = Overlap({0, 5, 0}, 0.6f);
    ASSERT_EQ(found.size(), 3u);
    // A radius of 0.6 reaches the neighbours at 0.9 but not the balls at 1.8, which begin at 1.3.
    for (int i = 0; i < 3; ++i) EXPECT_EQ(found[i]->Body(), board.pieces[i + 1]);
    EXPECT_EQ(Overlap({1.9f, 6.2f, 0}, 0.2f).size(), 1u);
    EXPECT_EQ(Overlap({1.9f, 6.7f, 0}, 0.2f).size(), 0u);  // above its round end

    std::array<Collider*, 4> few;
    // It meets five pieces, but the buffer holds four, so the count stops there.
    EXPECT_EQ(Physics::OverlapCapsule({-2, 5, 0}, {2, 5, 0}, 0.1f, few), 4);
    EXPECT_EQ(few[0]->Body(), board.pieces[0]);
}

TEST_F(PhysicsTest, ContactsTellBothSidesWithTheSpeedBefore) {
    TestBoard board(1);
    SceneObject& floor = board.Wall({0, 0.5f, 0}, {6, 1, 1});
    auto& below = floor.AddComponent<Witness>();
    RigidBody& ball = board.Piece({0, 4, 0}, 1);
    ball.SetDrag(0);
    auto& witness = ball.Owner().AddComponent<Witness>();
    Collider& part = *ball.Owner().GetComponentWithin<Collider>();

    Run(0.5);
    ASSERT_FALSE(witness.told.empty());
    EXPECT_EQ(witness.told[0], "enter");
    EXPECT_EQ(witness.other, &floor);
    // The ball falls 2.5 units until its underside meets the floor's top at 1, which gives about
    // 14.1. The sign is positive because the velocity is that of the other side as seen from here.
    EXPECT_NEAR(witness.velocity.y, std::sqrt(2 * 40 * 2.5f), 0.9f);  // within one step of gravity
    EXPECT_EQ(below.velocity, -witness.velocity);
    EXPECT_EQ(below.other, &ball.Owner());
    EXPECT_EQ(below.otherCollider, &part.Owner());

    Run(3);
    EXPECT_TRUE(ball.IsSleeping());
    witness.told.clear();
    // Off and on again without a frame in between is told as a new enter, with no exit before it.
    part.Owner().SetActive(false);
    part.Owner().SetActive(true);
    Run(0.1);
    EXPECT_EQ(witness.told, Told{"enter"});
    ball.SetVelocity({0, 10, 0});
    Run(0.1);
    EXPECT_EQ(witness.told, (Told{"enter", "exit"}));
}

TEST_F(PhysicsTest, TriggersTellWhoIsInside) {
    TestBoard board(1);
    RigidBody& ball = board.Piece({0, 0.5f, 0}, 1);
    Run(1);
    ASSERT_TRUE(ball.IsSleeping());

    SceneObject& zone = SceneObject::Create("zone", &board.root);
    zone.SetLayer(TestBoard::kPieceLayer);
    zone.SetPosition({0, 1, 0});
    zone.AddComponent<BoxCollider>().SetTrigger(true);
    auto& witness = zone.AddComponent<Witness>();
    Run(1);
    EXPECT_EQ(witness.told, Told{"in"});
    EXPECT_GT(witness.stays, 45);
    EXPECT_TRUE(ball.IsSleeping());

    ball.Owner().SetPosition({3, 0.5f, 0});
    Run(0.1);
    EXPECT_EQ(witness.told, (Told{"in", "out"}));
    ball.Owner().SetPosition({0, 0.5f, 0});
    Run(0.1);
    ball.Owner().SetActive(false);  // which is no exit
    Run(0.1);
    EXPECT_EQ(witness.told, (Told{"in", "out", "in"}));
}

TEST_F(PhysicsTest, WhatRestedOnSomethingWakesWithIt) {
    TestBoard board(1);
    SceneObject& shelf = board.Wall({0, 3, 0}, {2, 0.2f, 1});
    RigidBody &lower = board.Piece({0, 3.6f, 0}, 1, true), &upper = board.Piece({0, 4.55f, 0}, 1, true);
    const auto settle = [&] {
        Run(2);
        ASSERT_TRUE(lower.IsSleeping() && upper.IsSleeping());
    };
    settle();
    shelf.SetPosition({0, 2.5f, 0});  // moved
    Run(0.1);
    EXPECT_FALSE(lower.IsSleeping());
    settle();
    EXPECT_NEAR(lower.Owner().Position().y, 2.6f + 0.5f / 1.1f, 0.05f);
    shelf.SetActive(false);  // switched off
    settle();
    EXPECT_LT(lower.Owner().Position().y, 1);
    lower.Owner().Destroy();  // removed
    Run(2);
    EXPECT_LT(upper.Owner().Position().y, 1);
}

TEST_F(PhysicsTest, KinematicBodiesSleepUnlessMoved) {
    TestBoard board(1);
    RigidBody &held = board.Piece({0, 5, 0}, 1), &resting = board.Piece({0, 6, 0}, 1);
    held.SetKinematic(true);
    Run(0.1);
    EXPECT_TRUE(held.IsSleeping());
    EXPECT_EQ(held.Owner().Position(), Vec3(0, 5, 0));
    Run(2);
    for (int i = 0; i < 10; ++i) {
        // The first target is where the body already is, and even that counts as a move. The last
        // one is 0.9.
        held.MovePosition({i * 0.1f, 5, 0});
        Run(0.02);
        EXPECT_FALSE(held.IsSleeping());
    }
    EXPECT_NEAR(held.Owner().Position().x, 0.9f, 1e-5f);
    EXPECT_FALSE(resting.IsSleeping());
    Run(0.1);
    EXPECT_TRUE(held.IsSleeping());

    held.SetKinematic(false);
    held.SetVelocity({0, -15, 0});
    EXPECT_EQ(held.Velocity(), Vec3(0, -15, 0));
    Run(0.1);
    // Five steps at 15 a second bring it from 5 to about 3.5, and gravity adds to it.
    EXPECT_LT(held.Owner().Position().y, 3.6f);
}

TEST_F(PhysicsTest, OnlyWhatShouldMeetsAndBouncesByItsMaterial) {
    TestBoard board(1);
    RigidBody &ignoring = board.Piece({-2, 3, 0}, 1), &waiting = board.Piece({0, 3, 0}, 1),
              &bouncing = board.Piece({2, 3, 0}, 1);
    const auto part = [](RigidBody& body) -> Collider& { return *body.Owner().GetComponentWithin<Collider>(); };
    Collider& floor = *board.root.Children()[0]->GetComponent<Collider>();
    Physics::IgnoreCollision(part(ignoring), floor);
    part(waiting).Owner().SetLayer(12);
    PhysicsMaterial rubber;
    part(bouncing).SetMaterial(&rubber);
    // Changed after the collider got it, so the collider has to look at the material itself and
    // not at a copy.
    rubber.SetBounciness(1.5f);  // with 0.3 of the floor 0.9 on average
    Run(0.8);
    EXPECT_LT(ignoring.Owner().Position().y, -1);
    EXPECT_LT(waiting.Owner().Position().y, -1);
    // From 3 it lands after 0.35 seconds at about 14, leaves at 0.9 of that and is near 2 at 0.8
    // seconds.
    EXPECT_GT(bouncing.Owner().Position().y, 1.5f);
}

TEST_F(PhysicsTest, ForcesFollowTheirMode) {
    Physics::SetGravity({0, 0, 0});
    TestBoard board(1);
    RigidBody& ball = board.Piece({0, 5, 0}, 1);
    ball.SetMass(20);
    // With a force of 100, a mass of 20 and a step of 0.02: mode 0 uses both, 100 / 20 * 0.02 =
    // 0.1; mode 1 the mass, 100 / 20 = 5; mode 2 neither; mode 5 the step, 100 * 0.02 = 2.
    const struct {
        ForceMode mode;
        float speed;
    } cases[] = {{ForceMode(0), 0.1f}, {ForceMode(1), 5}, {ForceMode(2), 100}, {ForceMode(5), 2}};
    for (const auto& [mode, speed] : cases) {
        ball.SetVelocity({0, 0, 0});
        ball.AddForce({0, 100, 100}, mode);
        EXPECT_FLOAT_EQ(ball.Velocity().y, speed);
        EXPECT_EQ(ball.Velocity().z, 0);  // frozen
    }
    ball.SetVelocity({0, 0, 0});
    // Half the radius leaves half the force: 10000 / 2 / 20 * 0.02 = 5.
    ball.AddExplosionForce(10000, {0, 3.5f, 0}, 2);  // one unit from its surface, half the radius
    EXPECT_NEAR(ball.Velocity().y, 5, 0.01f);

    Physics::SetGravity({0, -40, 0});
    ball.SetVelocity({0, 0, 0});
    // Times the step this is 20, more than the whole speed. The body has to stand still and not be
    // thrown back.
    ball.SetDrag(1000);
    Run(1);
    EXPECT_EQ(ball.Owner().Position().y, 5);
}

TEST_F(PhysicsTest, JointsHold) {
    TestBoard board(1);
    std::vector<RigidBody*> links;
    for (int i = 0; i < 6; ++i) {
        RigidBody& link = board.Piece({i * 0.5f - 2.5f, 10, 0}, 0.4f);
        link.SetMass(1);
        link.SetInertiaScale(4);
        auto& hinge = link.Owner().AddComponent<HingeJoint>();
        // In the link's own measure, which is scaled by 0.4: 0.25 to the left, halfway to the link
        // before.
        hinge.SetAnchor({-0.25f / 0.4f, 0, 0});
        // The first link has nothing before it and is tied to the world, which holds up the chain.
        hinge.Connect(links.empty() ? nullptr : links.back());
        links.push_back(&link);
    }
    Run(3);
    for (int i = 1; i < 6; ++i)
        EXPECT_NEAR(glm::distance(links[i]->Owner().Position(), links[i - 1]->Owner().Position()), 0.5f, 0.1f) << i;
    links[2]->Owner().Destroy();
    Run(1);
    EXPECT_GT(links[1]->Owner().Position().y, 8);
    EXPECT_LT(links[3]->Owner().Position().y, 2);
    // The chain had swung to hang under its anchor at -2.75, so its lower part drops there and not
    // where link 3 began, at -1.
    EXPECT_LT(links[3]->Owner().Position().x, -1);

    RigidBody& ball = board.Piece({2, 5, 0}, 1);
    auto& joint = ball.Owner().AddComponent<AngularJoint>();
    joint.SetLimits({}, {}, {AngularLimit::Limited, -10, 60, 0.5f});
    ball.SetAngularVelocity({0, 0, 8});
    float most = 0;
    // At 8 radians a second, 60 degrees are reached after about 0.13 seconds, so single steps
    // catch the peak and the turn back.
    for (int i = 0; i < 20; ++i) {
        Run(0.02);
        most = std::max(most, EulerAngles(ball.Owner().Rotation()).z);
    }
    EXPECT_NEAR(most, 60, 0.5f);
    EXPECT_LT(ball.AngularVelocity().z, 0);
}

TEST_F(PhysicsTest, CollidersFollowSizeFormAndParent) {
    TestBoard board(1);
    // A valley of triangles, clockwise seen from above.
    SceneObject& valley = SceneObject::Create("valley", &board.root);
    valley.SetLayer(TestBoard::kBorderLayer);
    Mesh form;
    for (const Vec3& corner : {Vec3(-3, 4, -1), {0, 2, -1}, {3, 4, -1}, {-3, 4, 1}, {0, 2, 1}, {3, 4, 1}})
        form.vertices.push_back({corner});
    form.triangles = {0, 3, 4, 0, 4, 1, 1, 4, 5, 1, 5, 2};
    form.Changed();
    valley.AddComponent<MeshCollider>().SetMesh(&form);
    RigidBody& ball = board.Piece({-1, 5, 0}, 1);
    Run(4);
    EXPECT_NEAR(ball.Owner().Position().x, 0, 0.1f);
    // The slopes rise 2 over 3, so a ball of radius 0.5 touches both with its centre 0.6 above the
    // bottom, at 2.6.
    EXPECT_GT(ball.Owner().Position().y, 2.4f);

    Collider& part = *ball.Owner().GetComponentWithin<Collider>();
    ball.Owner().SetLocalScale(Vec3(1.5f));
    EXPECT_FLOAT_EQ(part.BoundingRadius(), 0.75f);
    EXPECT_NEAR(part.WorldBounds().extents.x, 0.75f, 1e-5f);
    Run(2);
    EXPECT_TRUE(ball.IsSleeping());
    EXPECT_GT(ball.Owner().Position().y, 2.7f);

    // A body of two parts falls on both; its trigger goes along.
    RigidBody& pair = board.Piece({0, 8, 0}, 1, true);
    SceneObject& second = SceneObject::Create("second", &pair.Owner());
    second.SetLayer(TestBoard::kPieceLayer);
    second.SetLocalPosition({1, 0, 0});
    second.AddComponent<BoxCollider>().SetSize(Vec3(0.9f));
    valley.Destroy();
    ball.Owner().Destroy();
    Run(3);
    EXPECT_TRUE(pair.IsSleeping());
    EXPECT_NEAR(pair.Owner().Position().y, 0.45f, 0.05f);
    // Without the pair as its parent it belongs to no body, and so it stays at x = 1 when the pair
    // moves away.
    second.SetParent(&board.root);
    pair.Owner().SetPosition({-2, 5, 0});
    Run(2);
    EXPECT_NEAR(second.Position().x, 1, 0.1f);
    EXPECT_EQ(second.GetComponent<Collider>()->Body(), nullptr);
}
