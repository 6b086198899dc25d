#include "boosters/prelevel/PreLevelBoosterDef.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "hud/level_end/EndLevelSequenceSystem.h"
#include "hud/level_end/offers/EgpSettings.h"
#include "layers/balls/BallDefs.h"
#include "layers/blockers/BlockerDefs.h"
#include "tests/level/PlayedLevel.h"
#include "ui/screens/UiSystem.h"

namespace {
struct ContinueTest : testing::Test {
    std::shared_ptr<LevelDefinition> AnyLevel(int moves) {
        return PlayedLevel::MakeLevel(moves, {{{GoalType::Reach, PlayedLevel::Ball(1024), 1}}},
                                      {PlayedLevel::Ball(4, {-2, 0.5f, 0}), PlayedLevel::Ball(8, {2, 0.5f, 0})});
    }
    EndLevelSequenceSystem& Rain() { return *World::FindFirst<EndLevelSequenceSystem>(); }

    TemporaryFolder folder;
    PlayedLevel game{folder.path};
};
}  // namespace

TEST_F(ContinueTest, OffersRiseToTheLastOneAndItsPowerUpsFitWhatIsMissing) {
    game.PassUntil([] { return ServiceLocator::IsReady(); });
    auto& settings = *Assets::Get<EgpSettings>("settings/EgpSettings");
    std::string offers;
    for (int number : {1, 2, 4, 5, 90}) offers += settings.GetPackageByEGP(number)->PackageId() + " ";
    EXPECT_EQ(offers, "egp_1 egp_2 egp_4 egp_4 egp_4 ");

    const auto ball = PlayedLevel::Ball(64);
    const GoalDefinition reach(GoalType::Reach, ball, 1), done(GoalType::Reach, ball, 0);
    const GoalDefinition boxes(GoalType::Collect, PlayedLevel::With<PieceLayerBoxDef>(), 3);
    const GoalDefinition crowns(GoalType::Collect, PlayedLevel::With<PieceLayerGoalDef>(), 3);
    const auto chancesOf = [&](const std::vector<GoalDefinition>& goals) {
        return settings.GetGoalChancesFromMissingGoals(goals).AssetName();
    };
    EXPECT_EQ(chancesOf({reach, done}), "Reach");
    EXPECT_EQ(chancesOf({boxes}), "Collect");
    EXPECT_EQ(chancesOf({done, crowns}), "Trophies");
    EXPECT_EQ(chancesOf({boxes, boxes}), "Many");

    EXPECT_TRUE(settings.GetPowerUpsForCurrentGoals(0, {reach}).empty());
    int count = 0;
    for (const auto& [type, amount] : settings.GetPowerUpsForCurrentGoals(3, {reach})) count += amount;
    EXPECT_EQ(count, 3);
}

// Each move left becomes a power-up; all go off, and the board comes to rest.
TEST_F(ContinueTest, MovesLeftRainAsPowerUps) {
    LevelsBasedGameplay& gameplay = game.Play(AnyLevel(4));
    gameplay.SetEnabled(false);
    int ends = 0;
    Rain().StartSequence(gameplay.LevelSnapshot(), [&] { ++ends; });
    const auto& powerUps = [&]() -> const PieceList& { return gameplay.PiecesManager().PieceFinder().GetPowerups(); };
    game.PassUntil([&] { return powerUps().size() == 4; }, 4);
    EXPECT_EQ(gameplay.LevelSnapshot().RemainingMoves(), 0);
    gameplay.SetEnabled(true);
    game.PassUntil([&] { return ends == 1; }, 40);
    EXPECT_TRUE(powerUps().empty());
}

TEST_F(ContinueTest, ATapSpeedsTheRainUpUntilItsEnd) {
    LevelsBasedGameplay& gameplay = game.Play(AnyLevel(12));
    Clock::SetScale(1.5f);
    int ends = 0;
    Rain().StartSequence(gameplay.LevelSnapshot(), [&] { ++ends; });
    game.PassSeconds(1);
    EXPECT_TRUE(UiSystem::GetStackedUiScreen<TapToSkipEndSequencePopup>());
    Input::Press(0, {200, 900});
    game.PassSeconds(0.1);
    Input::Release(0);
    game.PassSeconds(1);
    EXPECT_FALSE(UiSystem::GetStackedUiScreen<TapToSkipEndSequencePopup>());
    EXPECT_NEAR(Clock::Scale(), 4.5f, 0.1f);
    game.PassUntil([&] { return ends == 1; }, 40);
    EXPECT_EQ(Clock::Scale(), 1.5f);
    Clock::SetScale(1);
}
