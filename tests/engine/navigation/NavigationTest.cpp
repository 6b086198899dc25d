/*
 * Builds small navigation meshes and checks what can be found and walked on them. Sources go into
 * NavMeshBuilder, which fills the fixture's NavMeshData; that is registered with NavMesh, where
 * Nearest and the agents look. The walking tests step the engine frame by frame and watch where
 * the agent's object goes.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavMeshBuilder.h"
#include "engine/render/surfaces/Mesh.h"
#include "engine/scene/SceneObject.h"

namespace {
const Bounds kCity{{0, 0, 0}, {20, 5, 20}};

// The box is 1 high and centred at -0.5, so its top, where walkers go, lies at 0.
NavSource Ground() { return {.boxSize = {20, 1, 20}, .place = Placement({0, -0.5f, 0}, kNoRotation, Vec3(1))}; }
// The position is the centre: to stand on the ground, a building 2 high needs y = 1.
NavSource Building(const Vec3& position, const Vec3& size) {
    return {.boxSize = size, .place = Placement(position, kNoRotation, Vec3(1)), .area = NavSource::Blocked};
}

struct NavigationTest : testing::Test {
    NavigationTest() { NavMesh::Register(mesh); }
    // Runs before the members are destroyed, so the mesh is taken out while it still exists.
    ~NavigationTest() override { NavMesh::Unregister(mesh); }

    NavAgent& Walker(const Vec3& position) {
        SceneObject& object = SceneObject::Create("walker");
        object.SetPosition(position);
        auto& agent = object.AddComponent<NavAgent>();
        agent.SetSpeed(2);
        return agent;
    }

    Engine engine{{.isHeadless = true, .seed = 1}};
    NavMeshData mesh;
};
}  // namespace

TEST_F(NavigationTest, FindsTheNearestPointOrSaysThatThereIsNone) {
    EXPECT_FALSE(NavMesh::Nearest({0, 0, 0}, 5));
    const NavSource sources[] = {Ground(), Building({5, 1, 5}, {4, 2, 4})};
    NavMeshBuilder::Update(mesh, sources, kCity);

    const auto below = NavMesh::Nearest({-3, 0.1f, 2}, 0.15f);
    ASSERT_TRUE(below);
    EXPECT_NEAR(glm::distance(*below, Vec3(-3, 0, 2)), 0, 0.01f);
    EXPECT_FALSE(NavMesh::Nearest({-3, 1, 2}, 0.15f));
    // The building reaches from 3 to 7, so 0.75 around its centre finds no ground.
    EXPECT_FALSE(NavMesh::Nearest({5, 0, 5}, 0.75f));  // inside the building
    const auto beside = NavMesh::Nearest({5, 0, 6.5f}, 5);
    ASSERT_TRUE(beside);
    EXPECT_GT(beside->z, 7);
    EXPECT_FALSE(NavMesh::Nearest({30, 0, 0}, 5));
}

TEST_F(NavigationTest, ASheetIsWalkedOnWhicheverSideOfItLooksUp) {
    for (const float tilt : {90.f, -90.f}) {
        // A tilt of 90 degrees either way lays the sheet flat, once with its face up and once
        // down.
        const NavSource sheet{.mesh = &Mesh::Quad(), .place = Placement({0, 0, 0}, Euler(tilt, 0, 0), {20, 20, 1})};
        NavMeshBuilder::Update(mesh, {&sheet, 1}, kCity);
        EXPECT_TRUE(NavMesh::Nearest({3, 0, 3}, 0.2f)) << tilt;
    }
}

TEST_F(NavigationTest, AWalkerGoesAroundABuildingAndAroundOneThatIsBuiltMeanwhile) {
    std::vector<NavSource> sources{Ground(), Building({-3, 1, 0}, {2, 2, 6})};
    NavMeshBuilder::Update(mesh, sources, kCity);
    NavAgent& walker = Walker({-8, 0, 0});
    ASSERT_TRUE(walker.IsOnMesh());
    walker.SetDestination({8, 0, 0});
    EXPECT_TRUE(walker.IsPathPending());

    std::shared_ptr<const NavBuild> first, second;
    float time = 0;
    const auto isInside = [&](float least, float most) {
        const Vec3 p = walker.Owner().Position();
        constexpr float kGrain = 0.15f;
        return p.x > least + kGrain && p.x < most - kGrain && std::abs(p.z) < 3 - kGrain;
    };
    do {
        engine.Frame(0.02);
        time += 0.02f;
        EXPECT_FALSE(isInside(-4, -2));
        // The second building spans x from 3 to 5 and counts from the moment it is ordered, when
        // the walker is still far from it.
        if (second) EXPECT_FALSE(isInside(3, 5));
        EXPECT_NEAR(walker.Owner().Position().y, 0, 0.03f);
        if (!first && walker.Owner().Position().x > -3) {
            first = NavMeshBuilder::UpdateInBackground(mesh, {}, kCity);  // outdated before it begins to matter
            sources.push_back(Building({4, 1, 0}, {2, 2, 6}));
            second = NavMeshBuilder::UpdateInBackground(mesh, sources, kCity);
            // The order returns at once, and until the new mesh is there the walker stays on the
            // old one.
            EXPECT_FALSE(second->isDone);
            EXPECT_TRUE(walker.IsOnMesh());
        }
    } while (time < 20 && (walker.IsPathPending() || walker.RemainingDistance() > walker.StoppingDistance()));

    ASSERT_TRUE(second);
    EXPECT_TRUE(first->isDone && second->isDone);
    EXPECT_LT(glm::distance(walker.Owner().Position(), Vec3(8, 0, 0)), 0.1f);
    EXPECT_GT(time, 8.5f);  // 16 units straight ahead would take 8 seconds
    // Around the corners it is about 5 + 2 + 5 + 2 + 4.2 = 18.2 units, or 9.1 seconds at speed 2.
    EXPECT_LT(time, 12);
}

TEST_F(NavigationTest, AWalkerLeavesTheObjectToOthersWhenTold) {
    const NavSource sources[] = {Ground()};
    NavMeshBuilder::Update(mesh, sources, kCity);
    NavAgent& walker = Walker({0, 0, 0});
    walker.SetDestination({5, 0, 0});
    engine.Frame(0.1);
    engine.Frame(0.1);
    EXPECT_GT(walker.Owner().Position().x, 0.1f);

    walker.SetMovesObject(false);
    walker.Owner().SetPosition({0, 0, -5});
    engine.Frame(0.1);
    EXPECT_EQ(walker.Owner().Position(), Vec3(0, 0, -5));

    walker.SetMovesObject(true);  // from where it was put
    for (int i = 0; i < 60; ++i) engine.Frame(0.1);
    EXPECT_LT(glm::distance(walker.Owner().Position(), Vec3(5, 0, 0)), 0.1f);
    // Coming from {0, 0, -5} it walks diagonally; from its old place on the x axis it would have
    // kept z near 0.
    EXPECT_GT(walker.Owner().Forward().x, 0.3f);
    EXPECT_GT(walker.Owner().Forward().z, 0.3f);
}
