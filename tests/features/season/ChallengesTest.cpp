#include "features/season/challenges/ChallengesSystem.h"

#include "city/CityController.h"
#include "city/buildings/BuildingDefinition.h"
#include "city/grid/CityEntity.h"
#include "core/messages/GameplayMessages.h"
#include "core/messages/GlobalGameMessages.h"
#include "core/persistence/PersistenceDataSystem.h"
#include "engine/assets/FieldReader.h"
#include "engine/render/Sprite.h"
#include "engine/streams/Broker.h"
#include "tests/level/PlayedLevel.h"

using namespace GlobalGameMessages;
using namespace GlobalGameMessages::GameplayMessages;

namespace {
ChallengesSystem& Challenges() { return *ServiceLocator::GetService<ChallengesSystem>(); }

struct ChallengesTest : testing::Test {
    static ChallengeBase& Start(const std::string& kind, int goal, std::vector<int> numbers = {},
                                std::vector<std::string> names = {}) {
        return *Challenges().CreateChallenge(kind, goal, "emoji/target", numbers, names);
    }

    TemporaryFolder folder;
};

struct Building : IBuilding {
    explicit Building(const char* type) {
        FieldReader("a building").Read(FieldsOf(definition), &definition, json::object{{"type", type}});
    }
    const BuildingDefinition& Definition() const override { return definition; }
    Vec3 Position() const override { return Vec3(0); }
    ::BuildingVisuals* BuildingVisuals() const override { return nullptr; }
    void Destroy() override {}
    void SetActive(bool) override {}
    bool isActive() const override { return true; }

    BuildingDefinition definition;
};

void Build(const char* type) {
    Building building(type);
    CityController::OnBuildingBuilt().Emit(building);
}
}  // namespace

TEST_F(ChallengesTest, CountWhatHappensOnTheBoard) {
    PlayedLevel game(folder.path);
    const GoalDefinition goal(GoalType::Reach, PlayedLevel::Ball(1024), 1);
    PiecesManager& pieces = game.Play(PlayedLevel::MakeLevel(30, {{goal}})).PiecesManager();
    const ChallengeBase& balls = Start("CollectBalls", 5, {8, 8, 16});
    const ChallengeBase& boxes = Start("DestroyBlockers", 5, {}, {"Box", "Rock"});
    const ChallengeBase& stars = Start("ActivatePowerups", 5, {}, {"Star"});
    EXPECT_TRUE(balls.GetGoalSprite() && boxes.GetGoalSprite() && stars.GetGoalSprite());
    EXPECT_EQ(Start("CollectBalls", 5, {32}).GetGoalSprite()->AssetName(), "Ball32");

    const auto ball = [&](int value) -> Piece& {
        return pieces.CreateNoNotifiedPiece(PlayedLevel::Ball(value), {0, 5, 0});
    };
    Broker::Publish(PieceCreatedMessage{ball(8)});
    Broker::Publish(PieceCreatedMessage{ball(4)});
    EXPECT_EQ(balls.Data().Progress(), 1);

    const auto add = [&](PieceDefinition definition) -> Piece& {
        return pieces.CreateNoNotifiedPiece(definition, {0, 6, 0});
    };
    PieceDefinition strong = PlayedLevel::With<PieceLayerBoxDef>();
    static_cast<PieceLayerBoxDef&>(*strong.GetLayerDefByType(PieceLayerTypes::Box)).SetHealth(2);
    const Ref<Piece> box = add(strong), starry = add(PlayedLevel::With<PieceLayerStarDef>(PlayedLevel::Ball(2)));
    box->ReceiveTrigger(TriggerTypes::MergeNearby);
    game.PassSeconds(1);
    EXPECT_EQ(boxes.Data().Progress(), 0);
    box->ReceiveTrigger(TriggerTypes::MergeNearby);
    game.PassUntil([&] { return !box; });
    EXPECT_EQ(boxes.Data().Progress(), 1);
    pieces.DestroyPieceAnimated(*starry);  // cleared away, not used
    EXPECT_EQ(stars.Data().Progress(), 0);

    Broker::Publish(LevelFinishedMessage{.isWin = true});
    Broker::Publish(PieceCreatedMessage{ball(16)});
    EXPECT_EQ(balls.Data().Progress(), 1);
    Broker::Publish(LevelStartedMessage{});
    Broker::Publish(LevelFinishedMessage{.isWin = false});
    Broker::Publish(PieceCreatedMessage{ball(16)});
    EXPECT_EQ(balls.Data().Progress(), 2);
}

TEST_F(ChallengesTest, CountLevelsAndTheCity) {
    PlayedLevel game(folder.path);
    game.PassUntil([] { return ServiceLocator::IsReady(); });
    const struct {
        const char *kind, *name;
        void (*happens)();
        int progress;
        const char* text;
    } cases[] = {
        {"BeatLevels", "", [] { Broker::Publish(LevelFinishedMessage{.isWin = true}); }, 1, "Win 9 levels"},
        {"BeatLevels", "", [] { Broker::Publish(LevelFinishedMessage{.isWin = false}); }, 0, "Win 9 levels"},
        {"PlayFruitLevel", "", [] { Broker::Publish(FruitLevelFinishedMessage{}); }, 1, "Finish 9 fruit levels"},
        {"Build", "Park", [] { Build("Park"); }, 1, "Build 9 parks"},
        {"Build", "Park", [] { Build("Basic"); }, 0, "Build 9 parks"},
        {"Build", "Nonsense", [] { Build("Basic"); }, 1, "Build 9 homes"},
        {"ReachCitizens", "", [] { Broker::Publish(AddCitizensMessage{12}); }, 12, "Welcome 9 new citizens"},
        {"PointOfInterest", "", [] { Broker::Publish(PointOfInterestClaimedMessage{}); }, 1,
         "Find 9 treasures around the city"},
        {"CatchThief", "", [] { Broker::Publish(ThiefCaughtMessage{}); }, 1, "Catch 9 thieves"},
    };
    for (const auto& [kind, name, happens, progress, text] : cases) {
        const ChallengeBase& challenge = Start(kind, 9, {}, {name});
        happens();
        EXPECT_EQ(challenge.Data().Progress(), progress) << kind;
        EXPECT_EQ(challenge.GetTranslatedGoalText(), text);
    }
}

TEST_F(ChallengesTest, ReachTheirGoalOnceAndGoOnAfterARestart) {
    int id = 0, steps = 0, completions = 0;
    const auto follow = [&](ChallengeBase& challenge) {
        challenge.SetActionOnProgess([&] { ++steps; });
        challenge.SetActionOnComplete([&] { ++completions; });
    };
    {
        PlayedLevel game(folder.path);
        game.PassUntil([] { return ServiceLocator::IsReady(); });
        ChallengeBase& challenge = Start("ReachCitizens", 10);
        id = challenge.ChallengeID();
        follow(challenge);
        Broker::Publish(AddCitizensMessage{5});
        EXPECT_EQ(challenge.GetProgressAsString(2), "7 / 10");
        game.PassSeconds(10);
    }
    {
        PlayedLevel game(folder.path);
        game.PassUntil([] { return ServiceLocator::IsReady(); });
        ChallengeBase& challenge = *Challenges().GetChallengeByID(id);
        EXPECT_EQ(challenge.Data().Progress(), 5);
        follow(challenge);
        Broker::Publish(AddCitizensMessage{7});
        EXPECT_EQ(challenge.GetProgressAsString(), "10 / 10");  // though it is 12
        Broker::Publish(AddCitizensMessage{1});
        EXPECT_EQ(completions, 1);
        EXPECT_EQ(steps, 3);
        EXPECT_EQ(challenge.Data().Progress(), 13);
        game.PassSeconds(10);
    }
    PlayedLevel game(folder.path);
    game.PassUntil([] { return ServiceLocator::IsReady(); });
    follow(*Challenges().GetChallengeByID(id));
    Broker::Publish(AddCitizensMessage{1});
    EXPECT_EQ(completions, 1);
}

TEST_F(ChallengesTest, HaveNumbersOfTheirOwnAndOutliveNoReset) {
    PlayedLevel game(folder.path);
    game.PassUntil([] { return ServiceLocator::IsReady(); });
    const std::size_t before = Challenges().Data().Challenges().size();
    const auto shown = Challenges().GetChallengeVisualInfo("ActivatePowerups", {}, {"Firework"}, "");
    EXPECT_EQ(shown.goalText, "ID_DUELS_GOAL_ACTIVATE_POWERUPS");
    EXPECT_TRUE(shown.goalSprite);
    EXPECT_EQ(Challenges().Data().Challenges().size(), before);

    ChallengesSystemData data;
    int last = -1;
    for (int i = 0; i < 10001; ++i) last = data.AddChallenge("BeatLevels", 1, "", {}, {}).ChallengeID();
    EXPECT_EQ(last, 10000);
    EXPECT_EQ(data.AddChallenge("BeatLevels", 1, "", {}, {}).ChallengeID(), 0);

    const int old = Start("BeatLevels", 3).ChallengeID();
    ServiceLocator::GetService<PersistenceDataSystem>()->Find("challenges_data")->Reset();
    Broker::Publish(LevelFinishedMessage{.isWin = true});
    EXPECT_FALSE(Challenges().GetChallengeByID(old));
    EXPECT_EQ(Start("BeatLevels", 3).Data().Progress(), 0);
}
