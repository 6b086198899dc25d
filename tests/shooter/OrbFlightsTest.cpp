#include "core/messages/GameplayMessages.h"
#include "engine/streams/Broker.h"
#include "shooter/orb/OrbSystem.h"
#include "tests/level/PlayedLevel.h"

using namespace GlobalGameMessages::GameplayMessages;

namespace {
// What flies between board and orb, in a whole game. A full orb makes boxes here.
struct OrbFlightsTest : testing::Test {
    OrbFlightsTest() {
        const GoalDefinition far(GoalType::Reach, PlayedLevel::Ball(512), 9);
        const auto level = PlayedLevel::MakeLevel(30, {{far}}, {PlayedLevel::Ball(1024, {0, 0.8f, 0})});
        OrbDefinition orb;
        orb._orbFillDef = {._maxValue = 100, ._baseScore = 10, ._scoreFactorRelatedToChain = {1}};
        orb._orbSpawnDef._pieceLayersCandidatesToCreate = {{LayerDef::Make<PieceLayerBoxDef>(), 1}};
        level->LevelData().LevelOrbData() = {._orbOverriden = true, ._orbDef = orb};
        game.Play(level);
    }

    int OrbValue() const { return PlayedLevel::Gameplay().LevelSnapshot().OrbValue().Get(); }
    bool HasBox() const {
        return PlayedLevel::Gameplay().PiecesManager().PieceFinder().FindFirst(
            [](const Piece& piece) { return piece.PieceLayers().HasLayerByType(PieceLayerTypes::Box); });
    }
    void LetPowerFly() {
        OrbSystem& orb = PlayedLevel::Gameplay().OrbSystem();
        bool isFlying = false;
        const Subscription activated = orb.OrbActivated.Subscribe([&isFlying] { isFlying = true; });
        orb.ForceFill();
        game.PassUntil([&isFlying] { return isFlying; });
    }
    void LetA2048Fly() {
        bool isMade = false;
        const Subscription made = Broker::On<Piece2048Created>().Subscribe([&isMade] { isMade = true; });
        PlayedLevel::Gameplay().Shooter().ChangePieceInShooter(10);
        PlayedLevel::Gameplay().Shooter().Shoot();
        game.PassUntil([&isMade] { return isMade; });
    }
    void Retry() {
        game.PassSeconds(0.3);
        PlayedLevel::Gameplay().RetryLevel(false);
        game.PassUntilPlayed();
        game.PassSeconds(3);
    }

    TemporaryFolder data;
    PlayedLevel game{data.path};
};
}  // namespace

TEST_F(OrbFlightsTest, PowerTurnsABallIntoSomethingElse) {
    LetPowerFly();
    EXPECT_EQ(OrbValue(), 0);
    EXPECT_FALSE(HasBox());
    game.PassSeconds(2);
    EXPECT_TRUE(HasBox());
}

TEST_F(OrbFlightsTest, A2048FillsTheOrb) {
    LetA2048Fly();
    EXPECT_EQ(OrbValue(), 0);
    EXPECT_TRUE(game.PassUntil([this] { return OrbValue() == 100; }, 3));
}

TEST_F(OrbFlightsTest, NothingFliesOnIntoTheNextAttempt) {
    LetPowerFly();
    Retry();
    EXPECT_FALSE(HasBox());
    LetA2048Fly();
    Retry();
    EXPECT_EQ(OrbValue(), 0);
    EXPECT_TRUE(PlayedLevel::Gameplay().PiecesManager().PieceFinder().AreAllPiecesReadyToCompleteLevel());
}
