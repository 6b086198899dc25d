#include "hud/Hud.h"

#include "core/messages/ClearScoreMessages.h"
#include "core/messages/GameplayMessages.h"
#include "core/util/Layers.h"
#include "debug/Cheats.h"
#include "engine/animation/Animator.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/scene/World.h"
#include "engine/streams/Broker.h"
#include "engine/ui/Interface.h"
#include "engine/ui/graphics/Label.h"
#include "game/boot/Game.h"
#include "game/player/PlayerDataSystem.h"
#include "hud/HudController.h"
#include "hud/panels/GoalIcon.h"
#include "hud/panels/GoalsUi.h"
#include "hud/panels/MovesUiController.h"
#include "hud/score/ClearScoreUi.h"
#include "hud/settings/GameplaySettingsController.h"
#include "hud/settings/RetryQuitLevelPopup.h"
#include "hud/settings/SettingsUI.h"
#include "level/flow/GameplayStateVariable.h"
#include "level/flow/LevelSnapshot.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/goals/GoalsSystem.h"
#include "pieces/effects/GoalProjectile.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"
#include "pieces/looks/PieceRenderer.h"
#include "presentation/camera/RigCameraController.h"
#include "shooter/launcher/Shooter.h"
#include "tests/level/Board.h"
#include "ui/SettingsData.h"
#include "ui/screens/UiSystem.h"

#include <gtest/gtest.h>

namespace {
// The HUD of a running level, with real pieces. The rules of play stand still, and goals and callbacks are the test's.
struct HudTest : testing::Test {
    HudTest() {
        gameplay.SetEnabled(false);
        goals.Goals() = {{GoalType::Collect, Board::Definition(1, {PieceLayerTypes::Box}), 2},
                         {GoalType::Reach, Board::Ball(5), 1}};
        gameplay.GoalsSystem().Init(controller, goals, gameplay.LevelSnapshot());
        controller.Init(true, 1,
                        {.onSettings = [this](bool open) { calls += open ? "pause " : "play "; },
                         .onBackToGameplay = [this](bool back) { calls += back ? "show " : "hide "; },
                         .onRetry = [this](bool) { calls += "retry "; },
                         .onQuit = [this] { calls += "quit "; }});
        controller.ResetGoalsUi();
        controller.ShowHud();
        Pass(1);
    }

    LevelsBasedGameplay& PlayFirstLevel() {
        const auto& state = Assets::Get<GameplayStateVariable>("level/GameplayState")->State;
        while (state.Get() != GameplayState::Playing && Clock::Now() < 30) Pass(0.1);
        return *World::FindFirst<LevelsBasedGameplay>();
    }
    void Pass(double seconds) {
        for (double passed = 0; passed < seconds - 0.001; passed += 1 / 60.0) engine.Frame(1 / 60.0);
    }
    std::string Text(const char* path) const { return hud->Owner().Find(path)->GetComponent<Label>()->ShownText(); }
    std::string Click(const char* name) {
        std::string problem = Interface::Click(name);
        Pass(0.05);
        return problem;
    }

    TemporaryFolder data;
    Engine engine{{.isHeadless = true, .data = data.path, .seed = 1, .startTime = 1700000000}};
    Game game{engine};
    LevelsBasedGameplay& gameplay = PlayFirstLevel();
    HudController& controller = gameplay.HudController();
    PiecesManager& pieces = gameplay.PiecesManager();
    LevelGoalsData goals;
    Hud* hud = controller.GetHud();
    std::string calls;
};
}  // namespace

TEST_F(HudTest, ATapOnAGoalCollectsItForTestersAlone) {
    const auto tap = [&] {
        controller.ResetGoalsUi();
        Pass(1);
        return Click("GoalIcon");
    };
    EXPECT_NE(tap(), "");
    EXPECT_EQ(goals.Goals()[0].Amount(), 2);
    Cheats::Allow(true);
    EXPECT_EQ(tap().empty(), DEBUG_BUILD);
    Cheats::Allow(false);
    EXPECT_EQ(goals.Goals()[0].Amount(), DEBUG_BUILD ? 0 : 2);
}

TEST_F(HudTest, EveryFlightEndsOnceAndGivesItsPieceBack) {
    GoalDefinition& boxes = goals.Goals()[0];
    int arrivals = 0;
    const auto arrive = [&](GoalDefinition& goal) {
        EXPECT_EQ(&goal, &boxes);
        ++arrivals;
    };
    Piece& box = pieces.CreateNoNotifiedPiece(boxes.PieceDef(), {1, 2, 0});
    controller.CreateUiPieceAndMoveToGoal(box, boxes, arrive);
    EXPECT_FALSE(box.IsUI());  // a copy flies
    Piece& ball = pieces.CreateNoNotifiedPiece(Board::Ball(5), {-1, 2, 0});
    const Ref<Piece> flying = ball;
    controller.MoveToGoal(ball, boxes, arrive);
    EXPECT_TRUE(ball.IsUI());
    Pass(0.3);
    EXPECT_EQ(arrivals, 0);
    EXPECT_TRUE(flying);
    Pass(0.7);
    EXPECT_EQ(arrivals, 2);
    EXPECT_FALSE(flying);
    EXPECT_EQ(hud->Owner().GetComponentWithin<GoalProjectile>(), nullptr);
}

TEST_F(HudTest, CancelledFlightsCallNobodyAndGiveTheirPiecesBack) {
    GoalDefinition& goal = goals.Goals()[1];
    int arrivals = 0;
    const auto launch = [&] {
        Piece& ball = pieces.CreateNoNotifiedPiece(Board::Ball(5), {-1, 2, 0});
        controller.MoveToGoal(ball, goal, [&](GoalDefinition&) { ++arrivals; });
        Pass(0.2);
        return Ref<Piece>(ball);
    };
    for (const auto& cancel : {+[](HudController& c) { c.Reset(); }, +[](HudController& c) { c.ResetGoalsUi(); }}) {
        const Ref<Piece> ball = launch();
        SceneObject* object = &ball->Owner();
        EXPECT_TRUE(ball);
        cancel(controller);
        EXPECT_FALSE(ball);
        Pass(1);
        EXPECT_FALSE(object->IsGone());  // it waits in its pool
    }
    EXPECT_EQ(arrivals, 0);
}

TEST_F(HudTest, A2048ReachesTheOrbAlsoWhenTheGoalsChange) {
    int arrivals = 0;
    controller.MoveToOrb(pieces.CreateNoNotifiedPiece(Board::Ball(11), {0, 2, 0}), Vec3(0), [&] { ++arrivals; });
    Pass(0.3);
    controller.ResetGoalsUi();
    Pass(3);
    EXPECT_EQ(arrivals, 1);
}

TEST_F(HudTest, WithoutAScreenEverythingStillAnswers) {
    GoalDefinition& goal = goals.Goals()[1];
    controller.Deinit();
    Pass(1);
    int arrivals = 0;
    controller.MoveToGoal(pieces.CreateNoNotifiedPiece(Board::Ball(5), {0, 2, 0}), goal,
                          [&](GoalDefinition&) { ++arrivals; });
    controller.MoveToOrb(pieces.CreateNoNotifiedPiece(Board::Ball(11), {0, 2, 0}), Vec3(0), [&] { ++arrivals; });
    EXPECT_EQ(arrivals, 2);
    controller.Refresh();
    controller.UpdateGoal(goal, true);
    controller.UpdateShoot(true);
    controller.UpdateOrbSlider(0.5f);
    controller.SetMoves(3, true);
    controller.RealHideHud(false);
    controller.OnLevelWon();
    controller.OnLevelEnd();
    controller.Reset();
    controller.Deinit();
}

TEST_F(HudTest, GoalsCountDownToACheckMark) {
    const GoalIcon& icon = *hud->GoalsUi().Owner().GetComponentsWithin<GoalIcon>()[0];
    const auto isShown = [&](const char* name) { return icon.Owner().Find(name)->IsActive(); };
    EXPECT_TRUE(isShown("Amount/Text"));
    EXPECT_FALSE(isShown("Tick"));
    GoalDefinition& goal = goals.Goals()[0];
    goal.SetAmount(0);
    controller.UpdateGoal(goal, true);
    EXPECT_FALSE(isShown("Amount/Text"));
    EXPECT_TRUE(isShown("Tick"));
    Pass(2);
    EXPECT_EQ(icon.Owner().GetComponentWithin<ParticleSystem>(), nullptr);
}

TEST_F(HudTest, MovesAreANumberUntilThereAreTooMany) {
    const auto isShown = [&](const char* name) { return hud->MovesUi().Owner().Find(name)->IsActive(); };
    controller.SetMoves(12, true);
    EXPECT_EQ(Text("SafeArea/Top/Moves/Root/Next"), "12");
    controller.SetMoves(MovesUi::kInfiniteMoves, true);
    EXPECT_TRUE(isShown("Infinite"));
    EXPECT_FALSE(isShown("Root/Next"));
    controller.SetMoves(999, false);
    EXPECT_FALSE(isShown("Infinite"));
    EXPECT_EQ(Text("SafeArea/Top/Moves/Root/Shown"), "999");

    Animator& animator = *hud->MovesUi().Owner().GetComponent<Animator>();
    controller.MovesUiController().SetAnimationSpeed(true);
    controller.SetMoves(5, true);
    Pass(0.1);
    controller.SetMoves(4, true);
    EXPECT_NEAR(animator.Number("speedMultiplier"), 2, 0.1);
    Pass(1.1);
    controller.SetMoves(3, true);
    EXPECT_EQ(animator.Number("speedMultiplier"), 1);

    controller.MovesUiController().AddBallsAnimatedRoutine(3, 0.1f);
    Pass(0.5);
    EXPECT_EQ(hud->MovesUi().Moves(), 6);
}

TEST_F(HudTest, TheScoreCountsAfterEachGainAndLosesNone) {
    using namespace ClearScoreMessages;
    const PieceDefinition ball = Board::Ball(3);
    for (int i = 0; i < 3; ++i) Broker::Publish(OnMergeMessage{&ball, 400 + i});
    Broker::Publish(OnMergeMessage{&ball, 0});
    Broker::Publish(OnComboMessage{3, 50});
    Pass(1);
    EXPECT_EQ(controller.GetClearScoreScoreShown(), 1203);
    EXPECT_EQ(Text("SafeArea/Top/Score/Text"), "1 203");
    Pass(1);
    EXPECT_EQ(controller.GetClearScoreScoreShown(), 1253);
    controller.ClearScoreOnEndGameSequenceStart(0.5f, 1253);
    Pass(0.6);
    EXPECT_EQ(controller.GetClearScoreScoreShown(), 0);

    Broker::Publish(OnMergeMessage{&ball, 400});
    Broker::Publish(OnComboMessage{3, 50});
    Broker::Publish(GlobalGameMessages::GameplayMessages::LevelStartedMessage{.isRetry = true});
    Pass(3);
    EXPECT_EQ(Text("SafeArea/Top/Score/Text"), "0");  // nothing of the last attempt
    for (int i = 0; i < 8; ++i) {                     // effects that come back while others are shown
        Broker::Publish(OnComboMessage{2, 1});
        Pass(0.5);
    }
    EXPECT_EQ(ClearScoreUi::GetScoreString(999), "999");
    EXPECT_EQ(ClearScoreUi::GetScoreString(1000000), "1000 000");
}

TEST_F(HudTest, TheSettingsMenuPausesAndSwitches) {
    SettingsData& settings = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->SettingsData();
    const bool vibrates = settings.VibrationActive();
    EXPECT_EQ(Click("Gear"), "");
    Pass(0.5);
    EXPECT_EQ(calls, "hide pause ");
    EXPECT_EQ(Click("Vibration"), "");
    EXPECT_NE(settings.VibrationActive(), vibrates);
    EXPECT_EQ(Click("Sounds"), "");
    EXPECT_FALSE(settings.SoundsActive());
    EXPECT_EQ(Click("Sounds"), "");
    calls.clear();

    // However fast it is tapped, only the last wish counts.
    EXPECT_EQ(Click("Gear"), "");
    EXPECT_EQ(Click("Gear"), "");
    Pass(1);
    EXPECT_EQ(calls, "show hide pause ");
    calls.clear();
    controller.GameplaySettingsController().CloseAndDisableInteraction();
    Pass(0.5);
    EXPECT_EQ(calls, "play ");
    Click("Gear");
    EXPECT_FALSE(hud->SettingsUI().IsOpen());
    controller.UpdateMoves();
    Click("Gear");
    EXPECT_TRUE(hud->SettingsUI().IsOpen());
}

TEST_F(HudTest, AGearThatIsTappedWhileItSlidesFindsBackToItsPlace) {
    const auto place = [this] { return RectTransform::Of(hud->SettingsUI().Owner()).Center() * 100.f; };
    Pass(1);
    const Vec3 before = place();
    controller.RealHideHud(false);
    Pass(0.2);
    hud->SettingsUI().Open();
    EXPECT_GT(glm::distance(place(), before), 1);
    controller.RealShowHud(false);
    Pass(1);
    hud->SettingsUI().Close();
    Pass(1);
    EXPECT_LT(glm::distance(place(), before), 1);
}

TEST_F(HudTest, LeavingALevelAsksFirst) {
    GameplaySettingsController& settings = controller.GameplaySettingsController();
    settings.OpenQuitPopup();
    Pass(0.5);
    EXPECT_FALSE(UiSystem::IsTopScreen<RetryQuitLevelPopup>());  // nobody leaves the first level

    const auto ask = [&](const char* answer) {
        settings.Init(
            true, hud->SettingsUI(), [](bool) {}, [this](bool back) { calls += back ? "show " : "hide "; },
            [this](bool) { calls += "retry "; }, [this] { calls += "quit "; }, false);
        settings.OpenQuitPopup();
        Pass(0.5);
        EXPECT_EQ(Click(answer), "");
        Pass(1);
        EXPECT_FALSE(UiSystem::IsTopScreen<RetryQuitLevelPopup>());
        return std::exchange(calls, "");
    };
    EXPECT_EQ(ask("CloseButton"), "show ");
    EXPECT_EQ(ask("Retry"), "retry ");
    EXPECT_EQ(ask("Quit"), "quit ");

    // A ball that was still on its way may win the level meanwhile.
    settings.OpenQuitPopup();
    Pass(0.5);
    controller.OnLevelWon();
    Pass(1);
    EXPECT_FALSE(UiSystem::IsTopScreen<RetryQuitLevelPopup>());
    EXPECT_EQ(calls, "");
    hud->SettingsUI().Open();
    Pass(0.5);
    controller.OnLevelWon();
    EXPECT_EQ(Click("Quit"), "");
    Pass(0.5);
    EXPECT_FALSE(UiSystem::IsTopScreen<RetryQuitLevelPopup>());
}

TEST_F(HudTest, ALevelOfferLiftsTheLauncherWithAllItsBallsOverTheInterface) {
    RigCameraController& rig = gameplay.CameraController();
    Shooter& shooter = gameplay.Shooter();
    const auto isLifted = [&] {
        Pass(0.1);
        const Camera& over = *rig.GetUICamera();
        if (!over.IsEnabled() || over.depth <= Interface::GetCamera().depth) return false;
        return std::ranges::all_of(shooter.CurrentPieces(), [&](const Ref<Piece>& ball) {
            return over.Sees(ball->PieceRenderer().PieceLayerRenderer()->Renderer()->Owner());
        });
    };
    UiSystem::Instance()->SetCameraDepth(rig.GetUICamera()->depth + 1);
    rig.EnableUICamera();
    shooter.SetShooterLayer(Layers::UI_INT);
    EXPECT_GT(shooter.CurrentPieces().size(), 1u);
    EXPECT_TRUE(isLifted());
    shooter.ChangePieceInShooter(3);
    EXPECT_TRUE(isLifted());

    shooter.SetShooterLayer(Layers::DEFAULT_INT);
    rig.DisableUICamera();
    UiSystem::Instance()->ResetCameraDepth();
    EXPECT_FALSE(isLifted());
}
