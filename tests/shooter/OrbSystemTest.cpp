#include "hud/HudController.h"
#include "shooter/orb/OrbSystem.h"

#include <gtest/gtest.h>

#include <set>

#include "core/messages/GameplayMessages.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "engine/streams/Broker.h"
#include "game/player/PlayerDataSystem.h"
#include "level/board/Level.h"
#include "level/data/PlayerProgressionData.h"
#include "level/flow/GameplayStateVariable.h"
#include "level/flow/LevelSnapshot.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "tests/ExpectedProblems.h"
#include "tests/level/ServicesTest.h"

using namespace GlobalGameMessages::GameplayMessages;

namespace {
// An orb above a room with real balls; nothing of it is shown.
struct OrbSystemTest : ServicesTest {
    OrbSystemTest() {
        const ExpectedProblems nobodyLoadsScenes;
        auto& settings = *Assets::Get<RemoteSettingsSystem>("systems/RemoteSettingsSystem");
        settings.Init([] {});
        for (int i = 0; i < 200 && !settings.IsReady(); ++i) Run(0.02);
        chains.Reset();
        chains.AddChainReaction("piece", 1);
        chains.AddChainReaction("orb", 0.5f);
        state.State.Set(GameplayState::Playing);
        definition._orbFillDef = {._maxValue = 100, ._baseScore = 10, ._scoreFactorRelatedToChain = {1, 1.5f, 2}};
        definition._orbSpawnDef._probWeightsByTier = {1, 1, 1};
        definition._orbSpawnDef._pieceLayersCandidatesToCreate = {{BoxLayer(), 1}};
        FieldReader("the orb", [](std::string_view) { return nullptr; })
            .Read(FieldsOf<OrbSystem>(), &orb,
                  json::object{{"_limitChainCountStartHavingParticles", 100},  // so no spark has to fly
                               {"_chainReactions", "level/ChainReactions"},
                               {"_levelSnapshot", "level/LevelSnapshot"},
                               {"_gameplayState", "level/GameplayState"},
                               {"_remoteSettingsSystem", "systems/RemoteSettingsSystem"}});
    }
    ~OrbSystemTest() override { state.State.Set(GameplayState::None); }

    static LayerDef BoxLayer() { return PieceLayerDefsFactory::CreatePieceLayerDef(PieceLayerTypes::Box); }
    static SceneObject& Asleep(SceneObject& object) {
        object.SetActive(false);
        return object;
    }
    void Begin(int playerLevel = 50) {
        ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData().SetCurrentLevel(
            playerLevel);
        orb.Init(definition, hud, 1, board.manager, level);
        orb.Reset();
        Broker::Publish(LevelStartedMessage{});
    }
    void Merge(int times) {
        for (int i = 0; i < times; ++i) {
            chains.AddStepToChainReaction();
            orb.OnMerge({0, 1, 0}, PieceValue(4, 1));
        }
        for (int i = 0; i < 60; ++i) chains.UpdateChainReaction();
    }
    int Value() const { return snapshot.OrbValue().Get(); }

    Board board;
    PieceChainReactionsAsset& chains = *Assets::Get<PieceChainReactionsAsset>("level/ChainReactions");
    GameplayStateVariable& state = *Assets::Get<GameplayStateVariable>("level/GameplayState");
    LevelSnapshot& snapshot = *Assets::Get<LevelSnapshot>("level/LevelSnapshot");
    SceneObject& asleep = Asleep(SceneObject::Create("asleep", &board.root));
    HudController hud{asleep.AddComponent<LevelsBasedGameplay>()};
    Level& level = asleep.AddComponent<Level>();
    OrbSystem& orb = SceneObject::Create("Orb", &asleep).AddComponent<OrbSystem>();
    OrbDefinition definition;
};
}  // namespace

TEST_F(OrbSystemTest, FillsByChains) {
    Begin();
    services.engine.Frame(0.02);
    for (const auto& [merges, points] : {std::pair(1, 10), {2, 25}, {3, 45}, {5, 85}}) {
        orb.Reset();
        Merge(merges);
        EXPECT_EQ(Value(), points) << merges << " merges";
    }
    Merge(5);
    EXPECT_EQ(Value(), 100) << "no more than it holds";

    orb.Reset();
    Broker::Publish(LevelFinishedMessage{});
    Merge(1);
    EXPECT_EQ(Value(), 0) << "after the level's end";

    Begin(1);
    Merge(3);
    EXPECT_EQ(Value(), 0) << "before the player has it";
    orb.ForceFill();
    EXPECT_EQ(Value(), 100) << "a present";
}

TEST_F(OrbSystemTest, EmptiesItselfForABall) {
    int activations = 0;
    const Subscription activated = orb.OrbActivated.Subscribe([&activations] { ++activations; });
    Begin();
    orb.Owner().SetParent(&board.root);  // from now on it lives
    Run(1.2);
    orb.ForceFill();
    Run(1.5);
    EXPECT_EQ(Value(), 100) << "there is no ball that it could change";
    board.Add(1, {0, 0.4f, 0});
    state.State.Set(GameplayState::Paused);
    Run(1);
    EXPECT_EQ(activations, 0);
    state.State.Set(GameplayState::Playing);
    Run(0.1);
    EXPECT_EQ(activations, 1);
    EXPECT_EQ(Value(), 0);

    definition._orbFillDef._maxValue = 0;
    Begin();
    Run(1.5);
    EXPECT_EQ(activations, 1) << "one that holds nothing is never full";
}

TEST_F(OrbSystemTest, ChangesTheBallAndKeepsItsNumber) {
    Begin();
    const Ref<Piece> ball = board.Add(3, {1, 0.5f, 0});
    const PieceLayerDef* layer = nullptr;
    ASSERT_EQ(orb.GetPieceToTransformAccordingToOrbSpawnDef(layer), ball.Get());
    ASSERT_TRUE(layer);
    orb.OnConvertPieceFeedbackFinishes(ball, *layer);
    EXPECT_FALSE(ball);
    Run(0.1);
    ASSERT_EQ(board.manager.GameplayPieces().size(), 1u);
    const Piece& changed = *board.manager.GameplayPieces().front();
    EXPECT_EQ(changed.Value().GetTierGlobal(), 3);
    EXPECT_EQ(changed.ActiveLayer()->LayerType(), PieceLayerTypes::Box);

    orb.OnConvertPieceFeedbackFinishes(ball, *layer);  // that one is gone by now
    EXPECT_EQ(board.manager.GameplayPieces().size(), 1u);
}

TEST_F(OrbSystemTest, ChoosesTheBall) {
    struct Case {
        std::vector<int> tiers;      // of the balls side by side, whose ids count from 1
        std::vector<int> weights;    // by tier
        std::vector<int> forbidden;  // ids
        bool isSuperStar;
        std::set<int> chosen;  // tiers
        const char* what;
    };
    for (const Case& c : std::vector<Case>{
             {{1, 2, 3}, {0, 1, 1}, {}, false, {2, 3}, "by weight"},
             {{5, 2, 2}, {1}, {}, false, {2}, "the lowest, when none has a weight"},
             {{4}, {1}, {}, true, {4}, "the only one"},
             {{1, 2}, {1, 1}, {1}, false, {2}, "not the forbidden one"},
             {{1, 2}, {1, 1}, {1, 2}, false, {}, "none is left"},
             {{1, 1, 1, 2, 2}, {0, 1}, {}, true, {1}, "a star takes what there is most of"},
             {{3, 3, 3, 1, 1, 1}, {1}, {}, true, {1}, "and of equally many those with a weight"},
         }) {
        Board room;
        float x = -3;
        for (int id = 0; const int tier : c.tiers)
            room.manager.CreateNoNotifiedPiece(Board::Ball(tier, ++id), {x += 1, 0.5f, 0});
        definition._orbSpawnDef._probWeightsByTier = c.weights;
        definition._orbBlacklistDef._blacklistedIDs = c.forbidden;
        definition._orbSpawnDef._pieceLayersCandidatesToCreate = {
            {c.isSuperStar ? LayerDef(PieceLayerDefsFactory::CreatePieceLayerDef(PieceLayerTypes::SuperStar))
                           : BoxLayer(),
             1}};
        orb.Init(definition, hud, 1, room.manager, level);
        std::set<int> chosen;
        for (int i = 0; i < 60; ++i) {
            const PieceLayerDef* layer = nullptr;
            if (const Piece* piece = orb.GetPieceToTransformAccordingToOrbSpawnDef(layer))
                chosen.insert(piece->Value().GetTierGlobal());
        }
        EXPECT_EQ(chosen, c.chosen) << c.what;
    }
}
