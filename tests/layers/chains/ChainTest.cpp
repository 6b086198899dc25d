#include "engine/scene/World.h"
#include "layers/chains/Chain.h"
#include "layers/fixtures/portals/PortalsTemplate.h"
#include "pieces/body/PiecePhysics.h"
#include "tests/level/PlayedLevel.h"

namespace {
PieceFinder& Finder() { return PlayedLevel::Gameplay().PiecesManager().PieceFinder(); }
Piece& Find(int id) { return *Finder().GetPieceById(id); }
void Remove(int id) { PlayedLevel::Gameplay().PiecesManager().DestroyPieceAnimated(Find(id)); }
bool IsWhole() {
    const auto chains = World::FindAll<Chain>();
    return !chains.empty() && !chains[0]->GetLinkDefs().empty();
}
}  // namespace

TEST(ChainTest, BurstsOnceTheBallsThatHoldItAreGone) {
    struct Case {
        std::string chain;
        int ballsToRemove;  // 0: it hangs on
    };
    const std::string balls = "goal collect Chain 1\ngoal collect ChainV2 1\nat -2 0.4 4\nat 2 0.4 8\nat 0 0.4 16\n";
    for (const Case& wanted : {Case{"chain -2 0.4 2 0.4 0.2", 2}, Case{"chain -2 0.4 2 3 0.1", 1},
                               Case{"chain -2 4 2 4 0.2", 0}, Case{"goldchain -2 0.4 2 0.4 0.2 Any", 1},
                               Case{"goldchain -2 0.4 2 0.4 0.2 All", 2}, Case{"goldchain -2 4 2 4 0.2 Any", 0}}) {
        SCOPED_TRACE(wanted.chain);
        const TemporaryFolder folder;
        PlayedLevel game(folder.path);
        LevelsBasedGameplay& level = game.Play(PlayedLevel::FromSource(balls + wanted.chain));
        game.PassUntil([] { return Finder().AreAllPiecesSleeping(); });
        const auto goalsLeft = [&] {
            const auto& goals = level.GoalsSystem().CurrentGoals();
            return std::ranges::count_if(goals, [](const GoalDefinition& goal) { return goal.Amount() > 0; });
        };
        Remove(3);
        for (int removed = 1; removed <= 2; ++removed) {
            Remove(removed);
            game.PassSeconds(2.5);
            const bool isGone = wanted.ballsToRemove > 0 && removed >= wanted.ballsToRemove;
            EXPECT_EQ(IsWhole(), !isGone) << removed;
            if (!isGone && wanted.ballsToRemove > 0)
                EXPECT_TRUE(World::FindAll<Chain>()[0]->GetLinkDefs().front().enabledCollisions) << "hangs free";
            EXPECT_EQ(goalsLeft(), isGone ? 2 : 3) << "with the far goal of every test";
        }
    }
}

// Until its chain bursts a ball neither turns nor falls through a portal; then it is one like any other.
TEST(ChainTest, LetsGoOfItsBallsAsTheyWere) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    game.Play(
        PlayedLevel::FromSource("at -2 1 4\nat 2 1 8\nat 3.2 0.4 16\ngoldchain -2 1 2 1 0.4 Any\n"
                                "portals 0 0.05 0 -3 5 0"));
    Piece &held = Find(2), &free = Find(3);
    const float drag = free.PiecePhysics().AngularDrag();
    game.PassUntil([] { return Finder().AreAllPiecesSleeping(); });
    for (PortalsTemplate* portals : World::FindAll<PortalsTemplate>()) portals->OnTurnDone();
    held.PiecePhysics().SetPosition({0, 2, 0});
    game.PassSeconds(1);
    EXPECT_LT(held.Owner().Position().y, 1);
    EXPECT_GT(held.PiecePhysics().AngularDrag(), drag);
    Remove(1);
    game.PassSeconds(2.5);
    EXPECT_FALSE(held.PiecePhysics().RigidBody()->IsTied());
    EXPECT_EQ(held.PiecePhysics().AngularDrag(), drag);
}

TEST(ChainTest, HangsLaterAsItHungBefore) {
    const TemporaryFolder folder;
    const auto makeLevel = [] {
        auto level = PlayedLevel::FromSource("at -2 0.4 4\nat 2 0.4 8\nchain -2 0.4 2 0.4 0.2");
        level->LevelData().LevelLayout().SetNeedsToLoadFromPlayerData(true);
        return level;
    };
    {
        PlayedLevel game(folder.path);
        game.Play(makeLevel());
        Remove(1);
        game.PassSeconds(3);
    }
    PlayedLevel game(folder.path);
    game.Play(makeLevel());
    const Chain& chain = *World::FindAll<Chain>().at(0);
    EXPECT_TRUE(chain.IsLoose(0));
    EXPECT_FALSE(chain.IsLoose(1));
    EXPECT_TRUE(IsWhole());
    Remove(2);
    game.PassSeconds(2.5);
    EXPECT_FALSE(IsWhole());
}
