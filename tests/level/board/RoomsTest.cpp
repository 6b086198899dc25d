#include "boosters/prelevel/PrelevelBoostersSystem.h"
#include "core/messages/GameplayMessages.h"
#include "engine/scene/World.h"
#include "engine/streams/Broker.h"
#include "hud/panels/GoalIcon.h"
#include "layers/eaters/IBallEater.h"
#include "layers/fixtures/water/Water.h"
#include "level/board/LevelsManager.h"
#include "level/board/MultipleRoomLevelSystem.h"
#include "level/board/ObjectManager.h"
#include "level/data/LevelProgressionData.h"
#include "presentation/camera/RigCameraController.h"
#include "shooter/orb/OrbSystem.h"
#include "tests/level/PlayedLevel.h"

using namespace GlobalGameMessages::GameplayMessages;

namespace {
using Goals = std::vector<GoalDefinition>;
Goals Want(int value) {
    return {{GoalType::Reach, PlayedLevel::Ball(value), 1}, {GoalType::Reach, PlayedLevel::Ball(512), 1}};
}

std::shared_ptr<LevelDefinition> ThreeRooms() {
    std::vector<PieceDefinition> balls;
    for (int room = 0; room < 3; ++room)
        balls.push_back(PlayedLevel::Ball(2 << room, {0.5f, 0.6f - 25 * float(room), 0}));
    return PlayedLevel::MakeLevel(20, {Want(64), Want(128), Want(256)}, balls);
}

Piece* FindLock(LevelsBasedGameplay& level) {
    return level.PiecesManager().PieceFinder().FindFirst(
        [](const Piece& piece) { return piece.PieceDefinition().HasLayer(PieceLayerTypes::Lock); });
}

int WantedValue(LevelsBasedGameplay& level) {
    return level.GoalsSystem().CurrentGoals().front().PieceDef().PieceValue().PieceValueInScale();
}

void OpenRoom(PlayedLevel& game, LevelsBasedGameplay& level) {
    const int room = level.CurrentLevel()->CurrentBoardPartIndex(), wanted = WantedValue(level);
    if (Piece* lock = FindLock(level)) level.PiecesManager().DestroyPiece(*lock);
    game.PassUntil([&] { return WantedValue(level) != wanted && level.Shooter().CanDoAction(); }, 8);
    EXPECT_EQ(level.CurrentLevel()->CurrentBoardPartIndex(), room + 1);
}
}  // namespace

TEST(RoomsTest, ALevelLeadsFromRoomToRoomAndBeginsInTheFirstWhenTriedAgain) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    LevelsBasedGameplay& level = game.Play(ThreeRooms());
    ASSERT_TRUE(FindLock(level));
    const float height = level.Shooter().Owner().Position().y;
    const auto onBoard = [](const Piece& piece) {
        return !piece.PieceLogic().IsInShooter() && piece.Owner().IsActive() && piece.HasActiveLayer() &&
               piece.ActiveLayer()->LayerType() == PieceLayerTypes::Merge;
    };
    EXPECT_EQ(level.PiecesManager().PieceFinder().GetPiecesByCondition(onBoard).size(), 1u);
    EXPECT_EQ(WantedValue(level), 64);

    OpenRoom(game, level);
    EXPECT_EQ(WantedValue(level), 128);
    EXPECT_NEAR(level.Shooter().Owner().Position().y, height - 25, 0.01f);
    EXPECT_EQ(level.PiecesManager().PieceFinder().GetPiecesByCondition(onBoard).size(), 2u);
    game.PassSeconds(6);  // the first room is gone by now
    OpenRoom(game, level);
    EXPECT_EQ(WantedValue(level), 256);
    EXPECT_FALSE(level.GoalsSystem().HaveWon());

    level.RetryLevel(false);
    game.PassUntilPlayed();
    EXPECT_EQ(WantedValue(level), 64);
    EXPECT_EQ(World::FindFirst<GoalIcon>()->GoalDefinition(), &level.GoalsSystem().CurrentGoals().front());
    EXPECT_EQ(level.CurrentLevel()->CurrentBoardPartIndex(), 0);
    EXPECT_NEAR(level.Shooter().Owner().Position().y, height, 0.01f);
    EXPECT_TRUE(FindLock(level));
    OpenRoom(game, level);
    EXPECT_EQ(WantedValue(level), 128);
}

TEST(RoomsTest, ALevelCanBeTriedAgainOnTheWayToTheNextRoom) {
    for (const double seconds : {0.0, 0.4, 1.0, 1.8}) {
        SCOPED_TRACE(seconds);
        const TemporaryFolder folder;
        PlayedLevel game(folder.path);
        LevelsBasedGameplay& level = game.Play(ThreeRooms());
        const float launcher = level.Shooter().Owner().Position().y, eye = level.CameraController().GetCameraPos().y;
        level.PiecesManager().DestroyPiece(*FindLock(level));
        game.PassSeconds(seconds);
        level.FailAndRetryLevel(false);
        game.PassUntilPlayed();
        game.PassSeconds(3);
        EXPECT_EQ(level.CurrentLevel()->CurrentBoardPartIndex(), 0);
        EXPECT_EQ(WantedValue(level), 64);
        EXPECT_NEAR(level.Shooter().Owner().Position().y, launcher, 0.01f);
        EXPECT_NEAR(level.CameraController().GetCameraPos().y, eye, 0.01f);
    }
}

// What falls there may still win; but there is nothing left to shoot.
TEST(RoomsTest, ALastMoveThatOpensTheNextRoomLosesOnlyThere) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    const PieceDefinition box = PlayedLevel::With<PieceLayerBoxDef>();
    LevelsBasedGameplay& level =
        game.Play(PlayedLevel::MakeLevel(1, {{{GoalType::Collect, box, 1}}, Want(64)}, {PlayedLevel::Ball(8)}));
    PiecesManager& pieces = level.PiecesManager();
    const Ref<Piece> placed = pieces.CreateNoNotifiedPiece(box, {3, 0.5f, 0});
    game.PassUntil([&] { return pieces.PieceFinder().AreAllPiecesSleeping(); });
    pieces.DestroyPiece(*placed);
    level.ForceMoves(0);
    game.PassUntil([] { return PlayedLevel::State() == GameplayState::Lose; });
    EXPECT_EQ(level.CurrentLevel()->CurrentBoardPartIndex(), 1);
    EXPECT_EQ(WantedValue(level), 64);  // the way there is over
    EXPECT_TRUE(level.Shooter().CurrentPieces().empty());
}

// Nobody wins before the player is there to see it.
TEST(RoomsTest, WhatMergesOrBreaksInTheFallCountsForTheNextRoom) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    const PieceDefinition box = PlayedLevel::With<PieceLayerBoxDef>();
    const GoalDefinition boxes(GoalType::Collect, box, 1), ball(GoalType::Reach, PlayedLevel::Ball(64), 1);
    LevelsBasedGameplay& level = game.Play(PlayedLevel::MakeLevel(5, {{boxes}, {boxes, ball}}));
    PiecesManager& pieces = level.PiecesManager();
    pieces.DestroyPiece(*FindLock(level));
    game.PassSeconds(0.6);
    pieces.DestroyPiece(pieces.CreateNoNotifiedPiece(box, {3, -5, 0}));
    Broker::Publish(PieceCreatedMessage{pieces.CreateNoNotifiedPiece(PlayedLevel::Ball(64), {0, -5, 0})});
    bool isOnTheWay = true;
    game.PassUntil(
        [&] {
            if (PlayedLevel::State() == GameplayState::WinCelebration) return true;
            isOnTheWay = level.MultipleRoomLevelSystem().IsBoardTransitioning();
            return false;
        },
        6);
    EXPECT_FALSE(isOnTheWay);
}

TEST(RoomsTest, BallsThatWaitedInTheLauncherCountForNoGoal) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    const GoalDefinition balls(GoalType::Collect, PlayedLevel::Ball(2), 9);
    LevelsBasedGameplay& level = game.Play(PlayedLevel::MakeLevel(20, {Want(64), {balls}}));
    game.PassSeconds(1);
    level.PiecesManager().DestroyPiece(*FindLock(level));
    game.PassSeconds(5);
    EXPECT_EQ(level.GoalsSystem().CurrentGoals().front().Amount(), 9);
}

// A shelf that still stands, with a ball on it.
TEST(RoomsTest, WhatStaysAboveIsGoneAndCountsForNothing) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    LevelsBasedGameplay& level = game.Play(
        PlayedLevel::FromSource("at -2.6 3 Box\nat -3.2 4 32\nat 2 0.5 8\nroom\ngoal collect Box\nat 0 0.5 Box\n"));
    level.PiecesManager().DestroyPiece(*FindLock(level));
    const int score = PlayedLevel::Score();
    game.PassSeconds(6);
    EXPECT_EQ(level.GoalsSystem().CurrentGoals().front().Amount(), 1);
    EXPECT_EQ(PlayedLevel::Score(), score);
    std::string left;
    for (const Piece* piece : level.PiecesManager().GameplayPieces())
        if (!piece->PieceLogic().IsInShooter()) left += piece->Owner().Name() + " ";
    EXPECT_EQ(left, "3_Merge_8 4_Box_1_2 ");
}

TEST(RoomsTest, AFullOrbWaitsForTheNextRoom) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    LevelsBasedGameplay& level = game.Play(ThreeRooms());
    level.PiecesManager().DestroyPiece(*FindLock(level));
    level.OrbSystem().ForceFill();
    bool isOnTheWay = true, isActivated = false;
    const Subscription activated = level.OrbSystem().OrbActivated.Subscribe([&] {
        isOnTheWay = level.MultipleRoomLevelSystem().IsBoardTransitioning();
        isActivated = true;
    });
    game.PassUntil([&] { return isActivated; });
    EXPECT_FALSE(isOnTheWay);
}

TEST(RoomsTest, EveryBallHasTheSizeOfItsRoom) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    LevelsBasedGameplay& level =
        game.Play(PlayedLevel::FromSource("goal collect Box\nat -2 0.5 2\n"
                                          "room 1.2\ngoal collect Box\nat -2 0.5 4\n"
                                          "room 1.5\ngoal collect Box\nat 2 0.5 8\n"));
    for (const float size : {1.f, 1.2f, 1.5f}) {
        for (const Piece* piece : level.PiecesManager().GameplayPieces()) {
            if (!piece->IsBall() || !piece->Owner().IsActive() || piece->PieceLogic().IsInShooter()) continue;
            const float plain = piece->InitialScale().x / piece->ScaleFactor();
            EXPECT_NEAR(piece->PieceScale().x, plain * size, 0.001f) << piece->Owner().Name();
        }
        if (Piece* lock = FindLock(level)) level.PiecesManager().DestroyPiece(*lock);
        game.PassSeconds(5);
    }
}

TEST(RoomsTest, ABallThatIsBornWhenTheFloorOpensGrowsToItsFullSize) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    LevelsBasedGameplay& level =
        game.Play(PlayedLevel::MakeLevel(20, {Want(64), Want(128)}, {PlayedLevel::Ball(8, {2, 0.5f, 0})}));
    Ref<Piece> born;
    const Subscription created =
        Broker::On<PieceCreatedMessage>().Subscribe([&](const PieceCreatedMessage& message) { born = message.piece; });
    level.PiecesManager().CreateNoNotifiedPiece(PlayedLevel::Ball(8), {2, 1.6f, 0});
    game.PassUntil([&] { return bool(born); });
    game.PassSeconds(0.05);
    level.PiecesManager().DestroyPiece(*FindLock(level));
    game.PassSeconds(4);
    ASSERT_TRUE(born);
    EXPECT_NEAR(born->PieceScale().x, born->InitialScale().x, 0.001f);
}

// It is dropped with the old room's display, and the level still ends.
TEST(RoomsTest, NobodyWaitsForAGoalThatFlewWhileTheRoomChanged) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    const PieceDefinition box = PlayedLevel::With<PieceLayerBoxDef>();
    LevelsBasedGameplay& level = game.Play(PlayedLevel::MakeLevel(
        5, {{{GoalType::Reach, PlayedLevel::Ball(64), 1}}, {{GoalType::Collect, box, 1}}}, {PlayedLevel::Ball(8)}));
    PiecesManager& pieces = level.PiecesManager();
    const Ref<Piece> placed = pieces.CreateNoNotifiedPiece(box, {3, 0.5f, 0});
    game.PassUntil([&] { return pieces.PieceFinder().AreAllPiecesSleeping(); });
    pieces.DestroyPiece(*FindLock(level));
    game.PassSeconds(1.7);
    pieces.DestroyPiece(*placed);
    EXPECT_TRUE(level.GoalsSystem().HaveGoalAnimationsRunning());
    game.PassUntil([] { return PlayedLevel::State() == GameplayState::WinCelebration; }, 5);
}

TEST(RoomsTest, ALevelThatAsksForItGoesOnWhereItWasLeft) {
    const TemporaryFolder folder;
    const auto level = ThreeRooms();
    level->LevelData().LevelLayout().SetNeedsToLoadFromPlayerData(true);
    int score = 0;
    std::vector<std::string> balls;
    const auto onBoard = [](LevelsBasedGameplay& gameplay) {
        std::vector<std::string> values;
        for (const Piece* piece : gameplay.PiecesManager().GameplayPieces())
            if (!piece->PieceLogic().IsInShooter() && !piece->PieceDefinition().HasLayer(PieceLayerTypes::Lock))
                values.push_back(piece->Value().PieceValueString());
        std::ranges::sort(values);
        return values;
    };
    {
        PlayedLevel game(folder.path);
        LevelsBasedGameplay& gameplay = game.Play(level);
        OpenRoom(game, gameplay);
        game.PassSeconds(3);
        balls = onBoard(gameplay);
        score = PlayedLevel::Score();
    }
    PlayedLevel game(folder.path);
    LevelsBasedGameplay& gameplay = game.Play(level);
    EXPECT_EQ(gameplay.CurrentLevel()->CurrentBoardPartIndex(), 1);
    EXPECT_EQ(WantedValue(gameplay), 128);
    EXPECT_EQ(PlayedLevel::Score(), score);
    EXPECT_EQ(onBoard(gameplay), balls);
    EXPECT_TRUE(FindLock(gameplay));

    gameplay.RetryLevel(false);
    game.PassUntilPlayed();
    game.PassSeconds(4);
    EXPECT_EQ(gameplay.CurrentLevel()->CurrentBoardPartIndex(), 0);
    EXPECT_EQ(onBoard(gameplay).size(), 3u);
}

TEST(RoomsTest, ALevelGoesOnWithAllThatStoodOnItsBoard) {
    const TemporaryFolder folder;
    const auto makeLevel = [] {
        auto level = PlayedLevel::FromSource("goal collect Box 3\nwall -3 3 2\n| 16+Ice2 . Box3 Box . 8 Lock:4 |");
        level->LevelData().LevelLayout().SetNeedsToLoadFromPlayerData(true);
        return level;
    };
    const auto findBoard = [](LevelsBasedGameplay& gameplay) {
        std::vector<std::string> pieces;
        for (const Piece* piece : gameplay.PiecesManager().GameplayPieces()) {
            if (piece->PieceLogic().IsInShooter()) continue;
            std::string& text = pieces.emplace_back(std::to_string(piece->PieceLogic().PieceId()));
            for (const PieceLayer* layer : piece->PieceLayers().Layers())
                text += " " + layer->PieceLayerDef()->GetName();
        }
        std::ranges::sort(pieces);
        return pieces;
    };
    {
        PlayedLevel game(folder.path);
        LevelsBasedGameplay& gameplay = game.Play(makeLevel());
        const PieceFinder& finder = gameplay.PiecesManager().PieceFinder();
        finder.GetPieceById(1)->ReceiveTrigger(TriggerTypes::MergeNearby);
        finder.GetPieceById(2)->ReceiveTrigger(TriggerTypes::MergeNearby);
        finder.GetPieceById(3)->ReceiveTrigger(TriggerTypes::MergeNearby);
        game.PassSeconds(3);
    }
    PlayedLevel game(folder.path);
    LevelsBasedGameplay& gameplay = game.Play(makeLevel());
    EXPECT_EQ(findBoard(gameplay), (std::vector<std::string>{"1 Merge_ Ice_1_", "2 Box_2_", "4 Merge_", "5 Lock_"}));
    EXPECT_EQ(gameplay.GoalsSystem().CurrentGoals()[1].Amount(), 2);
    EXPECT_EQ(gameplay.ObjectManager().GetObjects().size(), 1u);
}

TEST(RoomsTest, ALevelGoesOnWithWhatItsEatersHadAndItsWaterAsHighAsItWas) {
    const TemporaryFolder folder;
    const auto makeLevel = [] {
        auto level = PlayedLevel::FromSource(
            "goal collect Pig 1\nwater 0 1 3 2 0.25 0.25\nat -3 0.5 Pig:4,8\nat 3 0.5 Lock:16,32\nat 0 0.5 "
            "WatterBottle");
        level->LevelData().LevelLayout().SetNeedsToLoadFromPlayerData(true);
        return level;
    };
    const auto findEater = [](LevelsBasedGameplay& gameplay, int id) {
        return gameplay.PiecesManager().PieceFinder().GetPieceById(id)->PieceLayers().GetActiveLayer<IBallEater>();
    };
    {
        PlayedLevel game(folder.path);
        LevelsBasedGameplay& gameplay = game.Play(makeLevel());
        PiecesManager& pieces = gameplay.PiecesManager();
        Piece& half = pieces.CreateNoNotifiedPiece(PlayedLevel::Ball(2), Vec3(-1, 4, 0));
        pieces.CreateUpgradedAnimatedBallWithNoDamage(half, {-1, 0, 0});  // as if two of them had merged
        pieces.DestroyPiece(half);
        pieces.PieceFinder().GetPieceById(3)->ReceiveTrigger(TriggerTypes::MergeNearby);
        game.PassSeconds(5);
        EXPECT_EQ(findEater(gameplay, 1)->Lives(), 1);
        EXPECT_TRUE(findEater(gameplay, 1)->CanEatPiece(PieceValue(8, 1)));  // also after it was saved
    }
    PlayedLevel game(folder.path);
    LevelsBasedGameplay& gameplay = game.Play(makeLevel());
    EXPECT_EQ(findEater(gameplay, 1)->Lives(), 1);
    EXPECT_TRUE(findEater(gameplay, 1)->CanEatPiece(PieceValue(8, 1)));
    EXPECT_EQ(findEater(gameplay, 2)->Lives(), 2);
    EXPECT_FLOAT_EQ(World::FindFirst<Water>()->FillAmount(), 0.5f);
}

TEST(RoomsTest, ALevelGoesOnWithThePowerUpsThatAreStillToBeShot) {
    const TemporaryFolder folder;
    const auto level = ThreeRooms();
    level->LevelData().LevelLayout().SetNeedsToLoadFromPlayerData(true);
    const auto findPowerUps = [](LevelsBasedGameplay& gameplay) {
        EXPECT_TRUE(gameplay.Shooter().CurrentPieces().front()->IsPowerUp());
        return ServiceLocator::GetService<PrelevelBoostersSystem>()->PowerUpsLeft(gameplay.Shooter().CurrentPieces());
    };
    std::vector<PieceLayerTypes> before;
    {
        PlayedLevel game(folder.path);
        LevelsBasedGameplay& gameplay = game.Play(level);
        auto& boosters = *ServiceLocator::GetService<PrelevelBoostersSystem>();
        boosters.ActivatePreLevelBooster(PreLevelBoosterType::Firework, 1);
        boosters.ActivatePreLevelBooster(PreLevelBoosterType::Star, 2);
        gameplay.Shooter().ChangePieceInShooter(1);
        before = findPowerUps(gameplay);
        EXPECT_EQ(before.size(), 3u);
        game.PassSeconds(3);
    }
    PlayedLevel game(folder.path);
    EXPECT_EQ(findPowerUps(game.Play(level)), before);
}
