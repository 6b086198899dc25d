#include "tutorials/TutorialSystem.h"

#include "boosters/BoosterInventory.h"
#include "boosters/aiming/BoosterSelectedUI.h"
#include "economy/shop/screen/ShopScreen.h"
#include "engine/assets/Preferences.h"
#include "engine/ui/Interface.h"
#include "game/boot/GameLoadingSystem.h"
#include "hud/HudController.h"
#include "hud/settings/GameplaySettingsController.h"
#include "hud/settings/RetryQuitLevelPopup.h"
#include "level/data/PlayerProgressionData.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/states/GameplayStateBase.h"
#include "pieces/Piece.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/making/PiecesManager.h"
#include "shooter/input/GameplayInput.h"
#include "shooter/launcher/Shooter.h"
#include "tests/RunningGame.h"
#include "tests/city/KnownCity.h"
#include "tutorials/TutorialsData.h"
#include "tutorials/observers/PlainObservers.h"
#include "tutorials/observers/ShooterObservers.h"
#include "ui/screens/UiSystem.h"

namespace {
struct TutorialsTest : testing::Test {
    TutorialsTest() { StopTeaching(); }

    void StopTeaching() {
        if (TutorialSequence* sequence = system.ActiveTutorialSequence().Get()) system.CancelSequence(*sequence);
    }
    static bool IsBlocked() { return UiSystem::Instance()->TouchBlocker()->IsActive(); }
    static bool IsDark() { return UiSystem::Instance()->Owner().Find("MainCanvas/Tutorial/Fade/Shade")->IsActive(); }

    // Steps and sequences as they are authored.
    template <class Action>
    static Action& Step(const std::string& id, json::object fields = {}) {
        static std::vector<std::unique_ptr<Action>> steps;
        fields["actionID"] = id;
        auto& step = *steps.emplace_back(std::make_unique<Action>());
        ReadFields(step, fields);
        return step;
    }
    static TutorialSequence& Sequence(const std::string& id, std::vector<DataAsset*> steps, bool playOnlyOnce = true) {
        static std::vector<std::unique_ptr<TutorialSequence>> sequences;
        auto& sequence = *sequences.emplace_back(std::make_unique<TutorialSequence>());
        json::array names;
        for (std::size_t i = 0; i < steps.size(); ++i) names.emplace_back(std::to_string(i));
        ReadFields(sequence, json::object{{"_tutorialID", id}, {"_playOnlyOnce", playOnlyOnce}, {"_actions", names}},
                   {.findAsset = [&](const std::type_info&, std::string_view name) {
                       return steps[std::stoul(std::string(name))];
                   }});
        return sequence;
    }

    // Somebody in the scene who waits for a step.
    template <class Observer>
    Observer& Watch(TutorialActionDefinition& step, json::object fields = {}) {
        auto& observer = SceneObject::Create("Observer").AddComponent<Observer>();
        fields["_definition"] = "step";
        ReadFields(observer, fields, {.findAsset = [&](const std::type_info&, std::string_view) { return &step; }});
        game.PassSeconds(0.1);
        return observer;
    }

    TemporaryFolder data;
    RunningGame game{data.path};
    TutorialSystem& system = *ServiceLocator::GetService<TutorialSystem>();
    TutorialsData& record = game.Player().TutorialsData();
    int finished = 0;
    std::function<void()> count = [this] { ++finished; };
};
}  // namespace

TEST_F(TutorialsTest, OneRunsAtATimeStepByStepAndIsLearnedOnce) {
    auto &first = Step<TutorialActionDefinition>("first"), &second = Step<TutorialActionDefinition>("second");
    TutorialSequence &lesson = Sequence("Lesson", {&first, &second}), &other = Sequence("Other", {&first});
    system.StartTutorialSequence(lesson, count);
    system.StartTutorialSequence(other, count);
    EXPECT_EQ(system.ActiveTutorialSequence().Get(), &lesson);

    system.FinishTutorialAction(second);  // not its turn
    EXPECT_EQ(system.ActiveTutorialAction().Get(), &first);
    system.FinishTutorialAction(first);
    EXPECT_EQ(system.ActiveTutorialAction().Get(), &second);
    EXPECT_FALSE(system.IsTutorialFinished("Lesson"));
    system.FinishTutorialAction(second);
    EXPECT_EQ(system.ActiveTutorialSequence().Get(), nullptr);
    EXPECT_EQ(system.ActiveTutorialAction().Get(), nullptr);
    EXPECT_EQ(finished, 1);
    EXPECT_TRUE(system.IsTutorialFinished("Lesson") && record.IsFinishedTutorial("Lesson"));

    system.StartTutorialSequence(lesson, count);
    EXPECT_EQ(system.ActiveTutorialSequence().Get(), nullptr);

    system.StartTutorialSequence(other, count);
    record.AddFinishedTutorial("Other");  // by an account that the player logs in to
    system.FinishTutorialAction(first);
    EXPECT_EQ(finished, 2);
}

TEST_F(TutorialsTest, ItsOwnEndLeavesTheScreenAsTheLastStepSaidAForcedOneFreesIt) {
    auto& dark = Step<TutorialActionFade>("dark", {{"immediate", true}, {"FadeVisible", true}});
    auto& blocked = Step<TutorialActionTouchesBlock>("blocked", {{"immediate", true}, {"isTouchesAvailable", false}});
    auto& waits = Step<TutorialActionDefinition>("waits");
    system.StartTutorialSequence(Sequence("Short", {&dark, &blocked}, false), count);
    EXPECT_EQ(system.ActiveTutorialSequence().Get(), nullptr);
    EXPECT_TRUE(IsBlocked() && IsDark());

    TutorialSequence& endless = Sequence("Endless", {&dark, &blocked, &waits});
    const std::function<void()> forces[] = {[&] { system.CancelSequence(endless); }, [&] { system.OnLogInGame(); },
                                            [&] { system.OnReloadingGame(); }};
    for (const auto& force : forces) {
        system.StartTutorialSequence(endless, count);
        EXPECT_TRUE(IsBlocked());
        force();
        game.PassSeconds(0.5);
        EXPECT_FALSE(IsBlocked() || IsDark());
        EXPECT_EQ(system.ActiveTutorialAction().Get(), nullptr);
        EXPECT_FALSE(system.IsTutorialFinished("Endless"));
    }
    EXPECT_EQ(finished, 0);
}

TEST_F(TutorialsTest, BothMemoriesHoldWhatEitherHeldAndABrokenOneIsNone) {
    Preferences::SetText("Tutorials", R"(["OnDevice", 7])");
    record.AddFinishedTutorial("InRecord");
    system.OnLogInGame();
    EXPECT_TRUE(system.IsTutorialFinished("OnDevice") && system.IsTutorialFinished("InRecord"));
    EXPECT_TRUE(record.IsFinishedTutorial("OnDevice"));

    Preferences::SetText("Tutorials", "{[");
    system.OnLogInGame();
    EXPECT_TRUE(system.IsTutorialFinished("OnDevice"));
    EXPECT_TRUE(system.RemoveTutorial("OnDevice"));
    EXPECT_FALSE(system.IsTutorialFinished("OnDevice"));

    system.DEBUG_SetSkipTutorial(true);
    EXPECT_TRUE(system.IsTutorialFinished("Never"));
    EXPECT_FALSE(system.IsFinishedTutorial("Never"));
}

TEST_F(TutorialsTest, WhoBeginsAnewIsTaughtAnew) {
    system.FinishTutorial("Lesson");
    game.Player().Reset();
    system.OnLogInGame();  // reads both memories, as the next start does
    EXPECT_FALSE(system.IsTutorialFinished("Lesson"));
}

TEST_F(TutorialsTest, WhatAStepBlocksIsFreeAgainHoweverItEnds) {
    const LevelsBasedGameplay& level = *GameplayStateBase::Gameplay();
    auto &swap = Step<TutorialActionDefinition>("swap"), &pause = Step<TutorialActionDefinition>("pause");
    Watch<ShooterBallsSwappedActionObserver>(swap, {{"blockShoot", true}, {"delay", 1.0}});
    Watch<TutorialActionObserverTimerBlockInput>(pause, {{"delay", 1.0}});
    TutorialSequence& lesson = Sequence("Blocks", {&swap, &pause}, false);

    system.StartTutorialSequence(lesson, count);
    EXPECT_TRUE(level.Shooter().ShootBlocked);
    level.Shooter().BallsSwapped.Emit();  // too early
    EXPECT_EQ(system.ActiveTutorialAction().Get(), &swap);
    game.PassSeconds(1.1);
    level.Shooter().BallsSwapped.Emit();
    EXPECT_FALSE(level.Shooter().ShootBlocked);
    EXPECT_TRUE(level.GameplayInput().IsBlocked());
    game.PassSeconds(1.1);
    EXPECT_FALSE(level.GameplayInput().IsBlocked());
    EXPECT_EQ(system.ActiveTutorialSequence().Get(), nullptr);

    system.StartTutorialSequence(lesson, count);
    system.CancelSequence(lesson);
    EXPECT_FALSE(level.Shooter().ShootBlocked);
}

TEST_F(TutorialsTest, AnObserverSwitchedOnDuringItsStepBeginsAtOnce) {
    auto& step = Step<TutorialActionDefinition>("late");
    system.StartTutorialSequence(Sequence("Late", {&step}), count);
    auto& observer = Watch<TutorialActionObserverTimer>(step, {{"delay", 0.5}});
    observer.SetEnabled(false);
    game.PassSeconds(1);
    EXPECT_EQ(finished, 0);
    observer.SetEnabled(true);
    game.PassSeconds(1);
    EXPECT_EQ(finished, 1);
}

// The back key leads to a pop-up that the veil would cover. Without its lesson the orb stays shut.
TEST_F(TutorialsTest, TheOrbsLessonComesAgainWhenAPopupHasBrokenItOff) {
    game.Player().PlayerProgressionData().SetLevel(4);
    ServiceLocator::GetService<GameLoadingSystem>()->ReloadGame(EInitialState::GamePlay);
    const auto isTaught = [this] {
        const TutorialSequence* running = system.ActiveTutorialSequence().Get();
        return running && running->TutorialID() == "OrbTutorial";
    };
    game.PassUntil(isTaught);
    UiSystem::ShowScreen<RetryQuitLevelPopup>([](RetryQuitLevelPopup& popup) { popup.Init({}, {}, {}); });
    game.PassSeconds(1);
    EXPECT_FALSE(isTaught() || IsDark());
    UiSystem::CloseScreen<RetryQuitLevelPopup>();
    game.PassSeconds(1);
    EXPECT_TRUE(isTaught() && IsDark());
}

// The ball that it is about has merged before: then he may put the booster away.
TEST_F(TutorialsTest, ABoosterWithoutItsPieceKeepsNobody) {
    game.Player().PlayerProgressionData().SetLevel(6);
    ServiceLocator::GetService<GameLoadingSystem>()->ReloadGame(EInitialState::GamePlay);
    game.PassUntil([this] { return system.ActiveTutorialSequence().Get() != nullptr; });
    Assets::Get<TutorialBoosterActionDefinition>("tutorials/boosters/Aim")->LevelPieceName = "merged";
    game.PassUntil([] { return Interface::Click("Button_HAMMER").empty(); });
    game.PassUntil([] { return Interface::Click("Cancel").empty(); });
    game.PassSeconds(1);
    EXPECT_EQ(system.ActiveTutorialSequence().Get(), nullptr);
    EXPECT_FALSE(IsDark() || IsBlocked());
}

TEST_F(TutorialsTest, ABoosterDuringAnotherLessonMayBePutAway) {
    game.Player().PlayerProgressionData().SetLevel(12);
    game.Player().BoosterInventory().AddBoosterToInventory(Boosters::BoosterTypes::HORIZONTAL_LINE_BLAST, 1);
    ServiceLocator::GetService<GameLoadingSystem>()->ReloadGame(EInitialState::GamePlay);
    game.PassUntil([] { return World::FindFirst<LevelsBasedGameplay>() != nullptr; });
    game.PassSeconds(3);
    StopTeaching();
    system.StartTutorialSequence(Sequence("Other", {&Step<TutorialActionDefinition>("waits")}), count);
    game.PassUntil([] { return Interface::Click("Button_HORIZONTAL_LINE_BLAST").empty(); });
    game.PassUntil([] { return Interface::Click("Cancel").empty(); }, 5);
    game.PassSeconds(1);
    EXPECT_EQ(UiSystem::GetStackedUiScreen<BoosterSelectedUI>(), nullptr);
}

// Two quick taps open two screens, and the veil would lie over both.
TEST_F(TutorialsTest, AScreenOverTheFirstPowerUpEndsItsLesson) {
    game.Player().PlayerProgressionData().SetLevel(10);
    KnowCity();
    ServiceLocator::GetService<GameLoadingSystem>()->ReloadGame(EInitialState::City);
    game.PassSeconds(8);
    EXPECT_EQ(Interface::Click("Play"), "");
    game.PassUntil([this] { return system.ActiveTutorialSequence().Get() != nullptr; });
    UiSystem::ShowScreen<RetryQuitLevelPopup>([](RetryQuitLevelPopup& popup) { popup.Init({}, {}, {}); });
    game.PassSeconds(1);
    EXPECT_EQ(system.ActiveTutorialSequence().Get(), nullptr);
    EXPECT_FALSE(IsDark());
}

// The back key asks whether to leave. Whoever stays may go on, though the lesson is over.
TEST_F(TutorialsTest, ABoostersLessonThatAQuestionBreaksOffLeavesAWayOut) {
    game.Player().PlayerProgressionData().SetLevel(6);
    ServiceLocator::GetService<GameLoadingSystem>()->ReloadGame(EInitialState::GamePlay);
    game.PassUntil([this] { return system.ActiveTutorialSequence().Get() != nullptr; });
    game.PassUntil([] { return Interface::Click("Button_HAMMER").empty(); });
    game.PassSeconds(1);
    World::FindFirst<LevelsBasedGameplay>()->HudController().GameplaySettingsController().OpenQuitPopup();
    game.PassSeconds(0.6);
    EXPECT_EQ(Interface::Click("CloseButton"), "");
    game.PassSeconds(1);
    EXPECT_EQ(Interface::Click("Cancel"), "");
    game.PassSeconds(1);
    EXPECT_EQ(UiSystem::GetStackedUiScreen<BoosterSelectedUI>(), nullptr);
}

// Each lesson has a piece that the booster is to be brought to; nothing falls into its place meanwhile.
TEST_F(TutorialsTest, ABoostersLessonAimsAtAPieceAndMovesNoOther) {
    const std::pair<int, const char*> lessons[] = {
        {6, "HAMMER"}, {9, "VERTICAL_LINE_BLAST"}, {13, "HORIZONTAL_LINE_BLAST"}, {17, "MAGIC_WAND"}};
    for (const auto& [level, booster] : lessons) {
        SCOPED_TRACE(booster);
        StopTeaching();  // that of the level before
        game.Player().PlayerProgressionData().SetLevel(level);
        ServiceLocator::GetService<GameLoadingSystem>()->ReloadGame(EInitialState::GamePlay);
        game.PassUntil([this] { return system.ActiveTutorialSequence().Get() != nullptr; });
        const auto& pieces = World::FindFirst<LevelsBasedGameplay>()->PiecesManager().GameplayPieces();
        const auto countOnBoard = [&pieces] {
            return std::ranges::count_if(pieces, [](const Piece* piece) { return !piece->PieceLogic().IsInShooter(); });
        };
        const auto before = countOnBoard();
        game.PassUntil([&] { return Interface::Click(fmt::format("Button_{}", booster)).empty(); });
        game.PassSeconds(2);
        EXPECT_EQ(system.ActiveTutorialAction().Get(), Assets::Get<TutorialActionDefinition>("tutorials/boosters/Aim"));
        EXPECT_TRUE(std::ranges::any_of(pieces, [](const Piece* piece) { return piece->Owner().Position().z < 0; }));
        EXPECT_EQ(countOnBoard(), before);
    }
}

// The box of the first hammer hangs on the wall, and stays there when it was only cracked.
TEST_F(TutorialsTest, ALessonLoosensNoBox) {
    game.Player().PlayerProgressionData().SetLevel(6);
    ServiceLocator::GetService<GameLoadingSystem>()->ReloadGame(EInitialState::GamePlay);
    game.PassUntil([this] { return system.ActiveTutorialSequence().Get() != nullptr; });
    const auto& pieces = World::FindFirst<LevelsBasedGameplay>()->PiecesManager().PieceFinder();
    const Ref<Piece> box = *pieces.GetPieceByName("9_Box_3_2");
    ASSERT_TRUE(box->PiecePhysics().IsKinematic());
    game.PassUntil([] { return Interface::Click("Button_HAMMER").empty(); });
    game.PassSeconds(1);
    StopTeaching();
    game.PassSeconds(1);
    EXPECT_TRUE(box->PiecePhysics().IsKinematic());
}

// The back key asks over the shop, too. Whoever leaves then finds his city, not the shop over it.
TEST_F(TutorialsTest, NoScreenOfALevelFollowsThePlayerIntoTheCity) {
    game.Player().PlayerProgressionData().SetLevel(7);
    KnowCity();
    ServiceLocator::GetService<GameLoadingSystem>()->ReloadGame(EInitialState::GamePlay);
    game.PassUntil([] { return Interface::Click("Gear").empty(); });
    game.PassSeconds(1);
    ShopScreen::Open({}, /*autoClose=*/true, {});
    game.PassSeconds(1);
    World::FindFirst<LevelsBasedGameplay>()->HudController().GameplaySettingsController().OpenQuitPopup();
    game.PassSeconds(1);
    EXPECT_EQ(Interface::Click("Quit"), "");
    game.PassSeconds(5);
    EXPECT_EQ(UiSystem::GetStackedUiScreen<ShopScreen>(), nullptr);
}
