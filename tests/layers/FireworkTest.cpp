/*
 * Launches the rocket of a firework in levels made from short sources, and questions the target
 * selector directly. The first tests follow one flight: what it hits, what its blast pushes, what
 * happens when its target goes, the level restarts or play moves to a lower room. The later ones
 * draw targets without a launch, to check reservation, goals and the choice of high numbers. Play
 * has to come first in each test, since the helpers work on the level that is being played.
 */
#include "engine/scene/World.h"
#include "layers/balls/powerups/firework/FireWorkTargetSelector.h"
#include "layers/balls/powerups/firework/FlyingFirework.h"
#include "pieces/body/PiecePhysics.h"
#include "tests/level/PlayedLevel.h"

namespace {
struct FireworkTest : testing::Test {
    TemporaryFolder folder;
    std::optional<PlayedLevel> game;

    LevelsBasedGameplay& Play(const std::string& source) {
        // The old level is destroyed before the next is built on the same folder, so pieces and
        // references taken from it must not be used after another Play.
        game.reset();
        return game.emplace(folder.path).Play(PlayedLevel::FromSource(source));
    }
    static PieceFinder& Finder() { return PlayedLevel::Gameplay().PiecesManager().PieceFinder(); }
    static Piece* Find(PieceLayerTypes kind) {
        return Finder().FindFirst([kind](const Piece& piece) { return piece.PieceLayers().HasLayerByType(kind); });
    }
    static Piece* FindBall(int value) {
        // A ball waiting in the shooter is a piece too and may have the same number, so it is left
        // out.
        return Finder().FindFirst([value](const Piece& piece) {
            return piece.IsBall() && piece.Value().PieceValueInScale() == value && !piece.PieceLogic().IsInShooter();
        });
    }
    static int Rockets() { return int(World::FindAll<FlyingFirework>().size()); }
    // Needs a firework on the board, as the result of Find is used unchecked. The trigger alone
    // doesn't put the rocket in the air at once, hence the wait for exactly one.
    void Launch() {
        Find(PieceLayerTypes::Firework)->ReceiveTrigger(TriggerTypes::Explosion);
        game->PassUntil([] { return Rockets() == 1; }, 2);
    }
    FireWorkTargetSelector Selector() const {
        return {PlayedLevel::Gameplay().PiecesManager(), PlayedLevel::Gameplay().GoalsSystem(),
                PlayedLevel::Gameplay().LevelSnapshot()};
    }
};
}  // namespace

TEST_F(FireworkTest, ARocketLiftsItsTargetAndHarmsWhatIsAround) {
    Play("at -2 0.5 Firework:8\nat 2 0.5 64\nat 3 0.5 Box2");
    const Ref<Piece> box = Find(PieceLayerTypes::Box);
    Launch();
    EXPECT_TRUE(FindBall(16)) << "the next ball takes the place of the firework";
    // A rocket in flight holds back the end of the level, since what it hits may still matter.
    // Once it is gone and things have settled the level may complete again.
    EXPECT_FALSE(Finder().AreAllPiecesReadyToCompleteLevel());
    game->PassUntil([] { return Rockets() == 0; }, 4);
    game->PassSeconds(1);
    EXPECT_TRUE(Finder().AreAllPiecesReadyToCompleteLevel());
    // The box starts with a health of 2, and a destroyed one empties the Ref and counts as 0. The
    // rocket may pick the box or the 64 one unit beside it, and either way the result is below 2.
    const int health = box ? static_cast<PieceLayerBlockerDef*>(box->ActiveLayer()->PieceLayerDef())->Health() : 0;
    EXPECT_LT(health, 2) << "it was the target, or stood beside it";
}

TEST_F(FireworkTest, ItsBlastPushesWhatLiesAround) {
    Play("at -3 0.5 Firework:8\nat 1 0.5 64\nat 2.3 0.5 32");
    Launch();
    game->PassUntil([] { return Rockets() == 0; }, 4);
    game->PassSeconds(0.05);
    float fastest = 0;
    for (const Ref<Piece>& piece : Finder().GetPiecesByCondition([](const Piece& piece) { return piece.IsBall(); }))
        fastest = std::max(fastest, std::abs(piece->PiecePhysics().Velocity().x));
    // Only sideways speed is measured, so a ball that merely falls can't pass for one that was
    // pushed.
    EXPECT_GT(fastest, 1);
}

TEST_F(FireworkTest, ARocketLooksForAnotherTargetWhenItsOwnGoes) {
    Play("at -2 0.5 Firework:8\nat 2 0.5 64");
    Launch();
    game->PassSeconds(0.3);
    // Either ball may be the target: the 64 from the source, or the 16 that the firework left
    // behind. Both are destroyed in mid-flight, so the rocket has to come to an end with none of
    // the placed pieces left to hit.
    for (const int value : {64, 16})
        if (Piece* ball = FindBall(value)) PlayedLevel::Gameplay().PiecesManager().DestroyPiece(*ball);
    game->PassUntil([] { return Rockets() == 0; }, 4);
    EXPECT_EQ(PlayedLevel::State(), GameplayState::Playing);
}

TEST_F(FireworkTest, NothingStaysOfARocketWhenTheLevelIsTriedAgain) {
    LevelsBasedGameplay& level = Play("at -2 0.5 Firework:8\nat 2 0.5 64");
    Launch();
    level.RetryLevel(false);
    game->PassSeconds(0.5);
    game->PassUntilPlayed();
    EXPECT_EQ(Rockets(), 0);
    EXPECT_TRUE(FindBall(64));
    EXPECT_TRUE(Find(PieceLayerTypes::Firework));
    EXPECT_TRUE(Finder().AreAllPiecesReadyToCompleteLevel());
}

TEST_F(FireworkTest, InALowerRoomItFliesThereAsWell) {
    Play("room\ngoal reach 2048\nat -2 0.5 Firework:8\nat 3 0.5 BoxMetal");
    LevelsBasedGameplay& level = PlayedLevel::Gameplay();
    // Destroying the lock opens the next room. The launch has to wait until the second board part,
    // index 1, is current and the shooter can act.
    level.PiecesManager().DestroyPiece(*Find(PieceLayerTypes::Lock));
    game->PassUntil(
        [&] { return level.CurrentLevel()->CurrentBoardPartIndex() == 1 && level.Shooter().CanDoAction(); });
    Launch();
    // The place is checked every 0.1 seconds for the whole flight, so a rocket that starts below
    // but strays to the upper room fails as well.
    while (Rockets() > 0) {
        const Vec3 place = World::FindFirst<FlyingFirework>()->Owner().Position();
        ASSERT_LT(place.y, -10);
        game->PassSeconds(0.1);
    }
}

TEST_F(FireworkTest, EachRocketHasATargetOfItsOwnAndNoneAimsAtMetal) {
    Play("at -2 0.5 Firework:8\nat 0 0.5 64\nat 1 0.5 BoxMetal\nat 2.2 0.5 Box\nat -3.2 0.5 32");
    FireWorkTargetSelector selector = Selector();
    const Piece* firework = Find(PieceLayerTypes::Firework);
    // GetTarget reserves what it returns, and gives null when nothing is left. Five pieces are
    // placed; without the firework itself and the metal box three remain.
    std::vector<Piece*> targets;
    while (Piece* target = selector.GetTarget(firework)) targets.push_back(target);
    EXPECT_EQ(targets.size(), 3u);
    for (const Piece* target : targets) {
        EXPECT_NE(target, firework);
        EXPECT_FALSE(target->PieceLayers().HasLayerByType(PieceLayerTypes::BoxMetal));
    }
    // With all others still reserved, the released piece is the only possible answer, so the
    // random choice can't disturb the check.
    selector.ReleaseTarget(targets[1]);
    EXPECT_EQ(selector.GetTarget(firework), targets[1]);
}

// Mostly what the player needs, and never a crown before the last moves.
TEST_F(FireworkTest, AimsAtWhatTheGoalsAskFor) {
    // One level and the bounds for how often the wanted kind may be drawn. The choice is random,
    // so the box gets a range, 110 to 170 hits or 55 to 85 percent, while 0 to 0 means that the
    // crown may not be drawn even once.
    struct Case {
        const char *goals, *pieces;
        PieceLayerTypes wanted;
        int least, most;  // of 200
    };
    const std::string balls = "at -3 0.5 Firework:8\nat 0 0.5 2\nat 1 0.5 4\nat 2 0.5 64\n";
    for (const Case& one : {Case{"goal collect Box 1", "at 3 0.5 Box", PieceLayerTypes::Box, 110, 170},
                            Case{"goal collect Goal 1", "at 3 0.5 Goal:8", PieceLayerTypes::Goal, 0, 0}}) {
        game.reset();
        const std::string source = fmt::format("moves 20\nballs 2\n{}\n{}{}", one.goals, balls, one.pieces);
        game.emplace(folder.path).Play(LevelDefinition::Deserialize(AuthoredLevel::Read(source).file, "made_up"));
        FireWorkTargetSelector selector = Selector();
        int hits = 0;
        for (int i = 0; i < 200; ++i) {
            Piece* target = selector.GetTarget(Find(PieceLayerTypes::Firework));
            ASSERT_TRUE(target);
            hits += target->PieceLayers().HasLayerByType(one.wanted);
            // Giving the target back keeps the choice the same for each of the 200 draws. Without
            // this the few pieces would soon all be reserved and GetTarget would return null.
            selector.ReleaseTarget(target);
        }
        EXPECT_GE(hits, one.least) << one.goals;
        EXPECT_LE(hits, one.most) << one.goals;
    }
}

TEST_F(FireworkTest, TheHighestNumbersAreOneLessThanTheSettingSays) {
    Play("at -3 0.5 2\nat -2 0.5 128\nat -0.8 0.5 64\nat 0.4 0.5 32\nat 1.5 0.5 16");
    const PieceList balls = Finder().GetPiecesByCondition([](const Piece& piece) { return piece.IsBall(); });
    const auto count = [&](int tiers) {
        return ReachModeFireworkSelector::GetRandomPieceInTopTiers(balls, tiers).size();
    };
    // Despite its name the call returns a list. A setting of 3 gives the two highest, 128 and 64,
    // and 1 gives none. A setting beyond the number of tiers, such as 99, returns the whole list.
    EXPECT_EQ(count(3), 2u);
    EXPECT_EQ(count(1), 0u);
    EXPECT_EQ(count(99), balls.size());
}
