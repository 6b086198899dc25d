#include <gtest/gtest.h>

#include "core/messages/GameplayMessages.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "engine/streams/Broker.h"
#include "layers/balls/BallDefs.h"
#include "level/flow/GameplayStateVariable.h"
#include "level/flow/LevelSnapshot.h"
#include "level/flow/systems/GameplaySystems.h"
#include "level/merge/MergePieceData.h"
#include "level/merge/MergePiecesSorter.h"
#include "level/merge/PieceChainReactionsAsset.h"
#include "level/merge/PiecesMergeSystem.h"
#include "pieces/layers/PieceLayerPowerup.h"
#include "presentation/camera/CameraImpulseSource.h"
#include "shooter/orb/OrbSystem.h"
#include "tests/ExpectedProblems.h"
#include "tests/level/ServicesTest.h"

using namespace GlobalGameMessages::GameplayMessages;

namespace {
// The gameplay systems of a board, called as a level calls them.
struct Systems : Component {
    GameplaySystems all;
    void Update() override { all.Update(); }
    void FixedUpdate() override { all.FixedUpdate(); }
};

struct MergeTest : ServicesTest {
    MergeTest() {
        auto& orb = board.root.AddComponent<OrbSystem>();
        orb.SetEnabled(false);  // no HUD shows it
        FieldReader("the orb", {})
            .Read(FieldsOf<OrbSystem>(), &orb, json::object{{"_chainReactions", "level/ChainReactions"}});
        systems.all.Add<PiecesMergeSystem>(board.manager, board.manager.ChainReactions(), orb);
    }
    ~MergeTest() override {
        systems.all.Destroy();
        board.manager.ChainReactions().Reset();
    }

    void UntilItFlies(const Ref<Piece>& ball) {
        for (int i = 0; i < 5 && ball->PieceLogic().GetCurrentStateAsString() != "Moving"; ++i) Run(0.02);
        ASSERT_EQ(ball->PieceLogic().GetCurrentStateAsString(), "Moving");
    }
    // The board hangs in the air, so that nothing moves but by merging.
    Piece& Add(int tier, float x, float y = 5) {
        Piece& ball = board.Add(tier, {x, y, 0});
        ball.PiecePhysics().ActiveGravity(false);
        return ball;
    }
    std::vector<int> Tiers() {
        std::vector<int> tiers;
        for (const Piece* piece : board.manager.GameplayPieces()) tiers.push_back(piece->Value().GetTierGlobal());
        return tiers;
    }
    int ChainStep() { return board.manager.ChainReactions().GetChainReactionStep("piece")->Get(); }

    Board board;
    Systems& systems = board.root.AddComponent<Systems>();
};
}  // namespace

TEST_F(MergeTest, TwoEqualBallsBecomeTheNextNumber) {
    std::vector<std::string> events;
    const Subscription listening = Log::Events().Subscribe([&](const json::object& event) {
        const std::string_view kind = event.at("kind").as_string();
        if (kind == "message" || kind == "sound" || kind == "haptic") events.emplace_back(event.at("name").as_string());
    });
    Add(3, -2), Add(1, 2);
    const Ref<Piece> low = Add(2, 0, 5), high = Add(2, 0.5f, 5.9f);
    UntilItFlies(low);
    Run(0.08);
    EXPECT_FALSE(low || high);
    EXPECT_EQ(Tiers(), (std::vector{3, 1, 3}));
    const Ref<Piece> created = board.manager.GameplayPieces().back();
    EXPECT_GT(created->Owner().Position().y, 5.5f) << "it appears near the higher ball";
    EXPECT_EQ(created->PieceLogic().GetCurrentStateAsString(), "Creating");
    EXPECT_EQ(events,
              (std::vector<std::string>{"ball_match", "PieceMergedMessage", "PieceMergedMessage", "MediumImpact",
                                        "PieceCreatedMessage", "PieceLayerRemovedMessage", "PieceRemovedMessage",
                                        "PieceLayerRemovedMessage", "PieceRemovedMessage"}));
    Run(0.6);
    EXPECT_TRUE(created->PieceLogic().IsIdle());
    EXPECT_FLOAT_EQ(created->PieceScale().x, created->InitialScale().x);
}

TEST_F(MergeTest, TheBestPartnerIsTheOneThatCanGoOn) {
    struct Case {
        const char* what;
        std::vector<std::array<float, 3>> balls;  // tier, x, y; the first one searches
        int partner;                              // none: -1
        float score;
        bool blocksChain = false;  // the second one does
    };
    const Case cases[] = {
        {"alone", {{3, 0, 5}, {2, 0.9f, 5}}, -1, -1},
        {"one in reach", {{3, 0, 5}, {3, 1.1f, 5}}, 1, 1},
        {"out of reach", {{3, 0, 5}, {3, 1.6f, 5}}, -1, -1},
        {"equally good ones: the older", {{3, 0, 5}, {3, -1, 5}, {3, 1, 5}}, 1, 1},
        {"the second can go on", {{3, 0, 5}, {3, -1, 5}, {3, 1, 5}, {4, 2, 5}}, 2, 2},
        {"and on", {{3, 0, 5}, {3, -1, 5}, {3, 1, 5}, {4, 2, 5}, {5, 2, 6}, {4, -2, 5}}, 2, 3},
        {"one that ends chains", {{3, 0, 5}, {3, -1, 5}, {3, 1, 5}, {4, -2, 5}}, 1, 1, true},
        {"something lies between", {{3, 0, 5}, {1, 0.72f, 5}, {3, 1.2f, 5}}, -1, -1},
        {"the last number", {{11, 0, 5}, {11, 1.5f, 5}}, -1, -1},
        {"at the same place", {{3, 0, 5}, {3, 0, 5}}, 1, 1},
    };
    board.root.GetComponent<Systems>()->SetEnabled(false);
    for (const Case& c : cases) {
        std::vector<Piece*> pieces;
        for (const auto& [tier, x, y] : c.balls) pieces.push_back(&Add(int(tier), x, y));
        if (c.blocksChain)
            FieldsOf<PieceMergeProperty>().Read(&pieces[1]->ActiveLayer()->PiecePropertyMerge(),
                                                json::object{{"_mergeValue", {{"_value", 1}, {"_blockChain", true}}}});
        PieceMergeSelector selector(board.manager);
        const float reach = pieces[0]->ActiveLayer()->PiecePropertyMerge().MagnetRadius();
        selector.LookAround();
        const auto found = selector.SelectPieceToMerge(*pieces[0], reach);
        EXPECT_EQ(found.partner, c.partner < 0 ? nullptr : pieces[c.partner]) << c.what;
        EXPECT_EQ(found.score, c.score) << c.what;
        if (c.blocksChain)
            FieldsOf<PieceMergeProperty>().Read(&pieces[1]->ActiveLayer()->PiecePropertyMerge(),
                                                json::object{{"_mergeValue", {{"_blockChain", false}}}});
        board.manager.ResetGameplayLayout();
        board.manager.PieceFinder().RecycleLists();
    }
}

TEST_F(MergeTest, TheFirstOfAPairFollowsTheRule) {
    board.root.GetComponent<Systems>()->SetEnabled(false);
    Piece& older = Add(3, -1, 5);
    Run(0.1);
    Piece& younger = Add(3, 1, 6);
    auto& tuning = const_cast<MergePieceData&>(ServiceLocator::GetService<GameSettings>()->GameData().MergeData());
    const auto first = [&](const char* rule, Piece& a, Piece& b) {
        FieldsOf<MergePieceData>().Read(&tuning, json::object{{"mergeType", rule}});
        Piece *origin = &a, *destination = &b;
        MergePiecesSorter(board.manager).SortPieces(origin, destination);
        return origin;
    };
    EXPECT_EQ(first("HEIGHT", older, younger), &younger);
    EXPECT_EQ(first("HEIGHT", younger, older), &younger);
    EXPECT_EQ(first("OLD_NEW", younger, older), &older);
    EXPECT_EQ(first("NEXT_TIER", younger, older), &older) << "no ball of the next number: the older";
    Add(4, 2, 6);
    EXPECT_EQ(first("NEXT_TIER", older, younger), &younger);
    younger.Owner().SetPosition({-1, 5, 0});
    EXPECT_EQ(first("HEIGHT", older, younger), &older) << "at the same height as they were found";
    EXPECT_EQ(first("HEIGHT", younger, older), &younger);
}

TEST_F(MergeTest, QuickMergesMakeAChain) {
    for (const auto& [pause, step] : {std::pair{0.7, 2}, std::pair{1.2, 1}}) {
        board.manager.ResetGameplayLayout();
        Run(2);
        EXPECT_EQ(ChainStep(), 0);
        Add(1, -2), Add(1, -1);
        Run(0.1);
        EXPECT_EQ(ChainStep(), 1);
        Run(pause);
        Add(5, 1), Add(5, 2.1f);
        Run(0.1);
        EXPECT_EQ(ChainStep(), step) << "after " << pause << " s";
    }
}

TEST_F(MergeTest, ANewBallMergesOnBeforeItsBirthIsOver) {
    Add(2, 0), Add(2, 1), Add(3, 0.3f, 3.95f);  // below where the new one falls
    Run(0.16);
    const Ref<Piece> created = board.manager.GameplayPieces().back();
    ASSERT_EQ(Tiers(), (std::vector{3, 3}));
    for (int i = 0; i < 10 && created->PieceLogic().GetCurrentStateAsString() != "Moving"; ++i) Run(0.02);
    EXPECT_TRUE(created->PiecePhysics().RigidBody()->IsKinematic()) << "held on its way";
    Run(0.1);
    EXPECT_EQ(Tiers(), std::vector{4});
    EXPECT_EQ(ChainStep(), 2);
}

TEST_F(MergeTest, ABallThatGoesOnTheWayFreesItsPartner) {
    const Ref<Piece> kept = Add(2, 0), lost = Add(2, 1.1f);
    int merges = 0;
    const Subscription listening = Broker::On<PieceMergedMessage>().Subscribe([&] { ++merges; });
    UntilItFlies(kept);
    board.manager.DestroyPiece(*lost);
    Run(0.5);
    EXPECT_TRUE(kept && kept->PieceLogic().CanAct());
    EXPECT_EQ(merges, 0);
    Add(2, kept->Owner().Position().x + 1, kept->Owner().Position().y);
    Run(0.1);
    EXPECT_EQ(Tiers(), std::vector{3});
}

TEST_F(MergeTest, BallsAtTheSamePlaceMerge) {
    Run(0.04);
    Add(4, 0), Add(4, 0);
    Run(0.1);
    EXPECT_EQ(Tiers(), std::vector{5});
    EXPECT_NEAR(board.manager.GameplayPieces()[0]->Owner().Position().x, 0, 0.01f);
}

TEST_F(MergeTest, ABallCanGrowWithoutAPartner) {
    Piece& ball = Add(4, 0);
    int increased = 0;
    const Subscription listening = Broker::On<PieceIncValueMessage>().Subscribe([&] { ++increased; });
    ball.ReceiveTrigger(TriggerTypes::BoosterMagicWand);
    Run(0.1);
    EXPECT_EQ(Tiers(), std::vector{5});
    EXPECT_EQ(increased, 1);
    EXPECT_EQ(ChainStep(), 0);
}

TEST_F(MergeTest, NeighboursArePushedSoftly) {
    // A full floor of balls that don't merge, and one that falls onto its equal among them.
    constexpr int kTiers[] = {7, 8, 7, 8, 7, 8, 7, 5, 6, 5, 3, 6, 5, 6};
    for (int i = 0; i < 14; ++i) board.Add(kTiers[i], {-3.2f + 1.06f * float(i % 7), i < 7 ? 0.5f : 1.5f, 0});
    Run(2);
    const std::size_t before = board.manager.GameplayPieces().size();
    board.Shoot(3, board.manager.GameplayPieces()[10]->Owner().Position().x);
    float fastest = 0;
    for (int frame = 0; frame < 100; ++frame) {
        Run(0.02);
        if (board.manager.GameplayPieces().size() > before) continue;  // it hasn't come down yet
        for (const Piece* piece : board.manager.GameplayPieces())
            if (piece->PieceLogic().PieceTier() != 4)  // the new one falls
                fastest = std::max(fastest, glm::length(piece->PiecePhysics().Velocity()));
    }
    EXPECT_EQ(board.manager.GameplayPieces().size(), before);
    EXPECT_LT(fastest, 5) << "as if fallen from a third of a unit";
}

// --- power-ups
namespace {
struct TestPowerUp : PieceLayerPowerup<PieceLayerDynamiteDef> {
    void OnAffectedByStar() override {}
    void OnUnAffectedByStar() override {}
};

// A shell around a numbered ball, as a power-up is.
TestPowerUp& AddPowerUp(Piece& piece, PieceLayerDynamiteDef& definition) {
    auto& layer = SceneObject::Create("power-up", &piece.Owner()).AddComponent<TestPowerUp>();
    layer.SetPieceLayerDef(&definition);
    FieldsOf<PieceMergeProperty>().Read(&layer.PiecePropertyMerge(),
                                        json::object{{"_ableToMerge", true}, {"_mergeValue", {{"_value", 2}}}});
    piece.PieceLayers().AddLayer(layer);
    layer.Init(piece.PieceLogic(), piece.PiecePhysics(), piece.PieceRenderer(), piece.PieceBehaviors(),
               piece.PieceLayers().Properties(), piece.Owner(), [&piece] { piece.ReadyToAct(); });
    piece.PieceLayers().SetActiveLayer(layer);
    return layer;
}
}  // namespace

TEST_F(MergeTest, PowerUpsGoOffInsteadOfMakingABall) {
    PieceLayerDynamiteDef definition;
    std::vector<Piece*> ready;
    const Subscription listening =
        board.manager.OnPieceReadyToAct.Subscribe([&](const Ref<Piece>& piece) { ready.push_back(piece.Get()); });

    Add(2, 1);
    Piece& mixed = Add(2, 0);
    TestPowerUp& alone = AddPowerUp(mixed, definition);
    Run(0.1);
    EXPECT_EQ(board.manager.GameplayPieces(), std::vector{&mixed});
    EXPECT_TRUE(alone.HasToCreateBall());
    Run(0.6);
    EXPECT_EQ(ready, std::vector{&mixed});
    EXPECT_EQ(ChainStep(), 0);

    ready.clear();
    Piece &high = Add(5, 2, 6), &low = Add(5, 2, 5);
    TestPowerUp &first = AddPowerUp(high, definition), &second = AddPowerUp(low, definition);
    services.engine.Frame(0.02);
    EXPECT_EQ(high.Owner().Position().y, 6) << "two power-ups don't fly together";
    EXPECT_FALSE(first.HasToCreateBall());
    EXPECT_TRUE(second.HasToCreateBall());
    Run(0.6);
    EXPECT_EQ(ready.size(), 2u);

    for (TestPowerUp* layer : {&alone, &first, &second})  // no pool takes them back
        layer->Owner().GetComponentInParents<PieceLayers>()->RemoveLayer(*layer);
}
