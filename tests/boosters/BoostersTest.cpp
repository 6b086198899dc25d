#include "boosters/BoostersSystem.h"

#include <set>

#include "boosters/BoosterInventory.h"
#include "boosters/aiming/BoosterSelectedUI.h"
#include "economy/rewards/ERewardType.h"
#include "engine/ui/Interface.h"
#include "hud/HudController.h"
#include "hud/settings/GameplaySettingsController.h"
#include "level/data/PlayerProgressionData.h"
#include "presentation/camera/RigCameraController.h"
#include "shooter/input/GameplayInput.h"
#include "shooter/touches/TouchManager.h"
#include "tests/level/PlayedLevel.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

using namespace Boosters;
using enum BoosterTypes;

namespace {
// A level in which the player has two of each booster.
struct BoostersTest : testing::Test {
    void Play(std::vector<PieceDefinition> pieces) {
        GoalDefinition far{GoalType::Reach, PlayedLevel::Ball(1024), 1};
        game.Play(PlayedLevel::MakeLevel(20, {{far}}, std::move(pieces)));
        for (const BoosterTypes type : {HAMMER, HORIZONTAL_LINE_BLAST, VERTICAL_LINE_BLAST, MAGIC_WAND})
            Inventory().AddBoosterToInventory(type, 2);
        game.PassSeconds(1);
    }
    void Click(std::string_view button) {
        EXPECT_EQ(Interface::Click(button), "");
        game.PassSeconds(0.1);
    }
    void Aim(BoosterTypes type, const Vec3& place) {
        Click(fmt::format("Button_{}", EnumText(type)));
        const Vec2 screen(game.Gameplay().CameraController().GetWorldToScreenPoint(place));
        Touches::TouchManager::TouchMoveEvent.Emit(Touches::TouchInfo(0, screen));
        game.PassSeconds(0.4);
    }
    void Use(BoosterTypes type, const Vec3& place) {
        Aim(type, place);
        Click("Use");
        game.PassSeconds(3);
    }
    static BoosterInventory& Inventory() {
        return ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->BoosterInventory();
    }
    static bool IsAiming() { return UiSystem::GetStackedUiScreen<BoosterSelectedUI>(); }
    // All that lie on the board, by their values or kinds.
    static std::multiset<std::string> Board() {
        std::multiset<std::string> pieces;
        PieceList found;
        PlayedLevel::Gameplay().PiecesManager().PieceFinder().FindAll(
            [](const Piece& piece) { return piece.HasActiveLayer() && !piece.PieceLogic().IsInShooter(); }, found);
        for (const Ref<Piece>& piece : found) {
            const PieceLayerTypes kind = piece->ActiveLayer()->LayerType();
            pieces.insert(kind == PieceLayerTypes::Merge ? fmt::to_string(piece->Value().PieceValueInScale())
                                                         : std::string(EnumText(kind)));
        }
        return pieces;
    }

    TemporaryFolder folder;
    PlayedLevel game{folder.path};
};

PieceDefinition Box(const Vec3& place) {
    PieceDefinition box = PlayedLevel::With<PieceLayerBoxDef>();
    box.SetPosition(place);
    return box;
}
}  // namespace

TEST(BoosterKinds, AreNamedOneWayInRewardsAndAnotherInTheBar) {
    EXPECT_EQ(BoostersSystem::GetRewardType(HORIZONTAL_LINE_BLAST), ERewardType::BoosterHorizontalLineBlast);
    EXPECT_EQ(BoostersSystem::GetBoosterType(ERewardType(101)), VERTICAL_LINE_BLAST);
    EXPECT_EQ(BoostersSystem::GetBoosterType(ERewardType::Coins), INVALID);
    EXPECT_EQ(BoostersSystem::GetRewardType(BoosterTypes(5)), ERewardType::None);
    EXPECT_EQ(BoostersSystem::GetTrackingName(BoosterTypes(-1)), "booster_unknown");
}

TEST_F(BoostersTest, StrikeWhatTheyAreFor) {
    Play({PlayedLevel::Ball(2, {-3, 0.5, 0}), PlayedLevel::Ball(8, {0, 0.5, 0}), PlayedLevel::Ball(2048, {3, 0.5, 0}),
          Box({-2, 5, 0}), Box({2, 5, 0}), Box({2, 7, 0})});
    ASSERT_EQ(Board(), (std::multiset<std::string>{"2", "8", "2048", "Box", "Box", "Box"}));

    Use(HAMMER, {-3, 0.5, 0});
    EXPECT_EQ(Board(), (std::multiset<std::string>{"8", "2048", "Box", "Box", "Box"}));
    Use(MAGIC_WAND, {0, 0.5, 0});
    EXPECT_EQ(Board(), (std::multiset<std::string>{"16", "2048", "Box", "Box", "Box"}));
    Use(HORIZONTAL_LINE_BLAST, {0, 5, 0});
    EXPECT_EQ(Board(), (std::multiset<std::string>{"16", "2048", "Box"}));
    Use(VERTICAL_LINE_BLAST, {2, 2, 0});
    EXPECT_EQ(Board(), (std::multiset<std::string>{"16", "2048"}));
    for (const BoosterTypes type : {HAMMER, HORIZONTAL_LINE_BLAST, VERTICAL_LINE_BLAST, MAGIC_WAND})
        EXPECT_EQ(Inventory().GetBoosterQuantity(type), 1) << EnumText(type);

    // The highest number has no next one.
    Aim(MAGIC_WAND, {3, 0.5, 0});
    EXPECT_NE(Interface::Click("Use"), "");
    Click("Cancel");
    game.PassSeconds(1);
    EXPECT_TRUE(game.Gameplay().Shooter().CanDoAction());
    EXPECT_EQ(Inventory().GetBoosterQuantity(MAGIC_WAND), 1);
}

// A ball in flight may win the level while the player aims, or while what he used is about to strike.
TEST_F(BoostersTest, LeaveAWonLevelWhoeverStillAims) {
    Play({PlayedLevel::Ball(2, {0, 0.5, 0})});
    Aim(HAMMER, {0, 0.5, 0});
    game.Gameplay().GoalsSystem().DEBUG_ForceGameWin();
    game.PassSeconds(0.6);
    EXPECT_FALSE(IsAiming());
    EXPECT_FALSE(game.Gameplay().GameplayInput().IsBlocked());
    EXPECT_EQ(Inventory().GetBoosterQuantity(HAMMER), 2);
}
TEST_F(BoostersTest, ArePaidForOnceAlsoWhenTheLevelIsWonBeforeTheyStrike) {
    Play({PlayedLevel::Ball(2, {0, 0.5, 0})});
    Aim(MAGIC_WAND, {0, 0.5, 0});
    Click("Use");
    EXPECT_NE(Interface::Click("Use"), "");
    game.Gameplay().GoalsSystem().DEBUG_ForceGameWin();
    game.PassSeconds(0.6);
    EXPECT_FALSE(IsAiming());
    EXPECT_FALSE(game.Gameplay().GameplayInput().IsBlocked());
    EXPECT_EQ(Inventory().GetBoosterQuantity(MAGIC_WAND), 1);
}

// The menu at the gear lets play go on only when it has closed.
TEST_F(BoostersTest, AreAimedWithoutAShotAlsoRightAfterTheMenu) {
    Play({PlayedLevel::Ball(2, {0, 0.5, 0})});
    Click("Gear");
    game.PassSeconds(0.5);
    Click("Gear");
    game.PassUntil([] { return Interface::Click("Button_HAMMER").empty(); });
    game.PassSeconds(0.5);
    EXPECT_TRUE(IsAiming());
    EXPECT_TRUE(game.Gameplay().GameplayInput().IsBlocked());
}

// The back key of a phone asks whether to leave, also over the aim.
TEST_F(BoostersTest, StayAimedWhenThePlayerStaysAndCostNothingWhenHeLeaves) {
    game.PassUntil([] { return ServiceLocator::IsReady(); });
    ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData().SetLevel(2);
    Play({PlayedLevel::Ball(2, {0, 0.5, 0})});
    Aim(HAMMER, {0, 0.5, 0});
    const auto choose = [&](std::string_view button) {
        game.Gameplay().HudController().GameplaySettingsController().OpenQuitPopup();
        game.PassSeconds(0.6);
        Click(button);
        game.PassSeconds(1);
    };
    choose("CloseButton");
    EXPECT_TRUE(IsAiming());
    EXPECT_TRUE(game.Gameplay().GameplayInput().IsBlocked());
    choose("Retry");
    game.PassUntilPlayed();
    EXPECT_FALSE(IsAiming());
    EXPECT_EQ(Inventory().GetBoosterQuantity(HAMMER), 2);
    Use(HAMMER, {0, 0.5, 0});
    EXPECT_EQ(Board().count("2"), 0u);
    EXPECT_TRUE(game.Gameplay().Shooter().CanDoAction());
}
