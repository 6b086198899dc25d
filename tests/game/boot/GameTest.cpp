#include "game/boot/Game.h"

#include <gtest/gtest.h>

#include "core/fsm/Fsm.h"
#include "core/messages/GlobalGameMessages.h"
#include "core/services/ServiceLocator.h"
#include "engine/Engine.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/platform/Window.h"
#include "engine/scene/World.h"
#include "engine/streams/Broker.h"
#include "engine/ui/Interface.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/layout/SafeArea.h"
#include "game/boot/GameLoadingSystem.h"
#include "game/boot/Main.h"
#include "game/boot/ReloadingView.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "tests/ExpectedProblems.h"
#include "tests/TemporaryFolder.h"
#include "tests/city/KnownCity.h"

namespace {
// The whole game from its first scene, and all that its event log says.
class RunningGame {
public:
    explicit RunningGame(const std::filesystem::path& data, const std::filesystem::path& assets = ASSETS_FOLDER)
        : _events(Log::Events().Subscribe([this](const json::object& event) { log.push_back(ToText(event)); })),
          _engine({.isHeadless = true, .data = data, .assets = assets, .seed = 1, .startTime = 1700000000}),
          _game(_engine) {}

    void PassSeconds(double seconds) {
        for (double passed = 0; passed < seconds; passed += 1 / 60.0) _engine.Frame(1 / 60.0);
    }
    int Count(std::string_view text) const {
        return int(std::count_if(log.begin(), log.end(),
                                 [text](const std::string& line) { return line.find(text) != line.npos; }));
    }
    static std::string State() { return ShortTypeNameOf(*World::FindFirst<SceneFSM::Fsm>()->CurrentState()); }

    std::vector<std::string> log;

private:
    Subscription _events;
    Engine _engine;
    Game _game;
};

void ReachLevel(const std::filesystem::path& data, int level) {
    RunningGame game(data);
    game.PassSeconds(2);
    ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData().SetCurrentLevel(level);
    KnowCity();
}
}  // namespace

TEST(GameTest, StartsNewPlayersInALevelAndAnswersTheSameTwice) {
    std::vector<std::string> logs[2];
    for (auto& log : logs) {
        const TemporaryFolder folder;
        RunningGame game(folder.path);
        game.PassSeconds(4);
        EXPECT_TRUE(ServiceLocator::IsReady());
        EXPECT_EQ(RunningGame::State(), "PlayingState");
        EXPECT_EQ(game.Count("MainSceneLoadedMessage"), 1);
        Window::OnLowMemory().Emit();
        game.PassSeconds(0.1);
        EXPECT_EQ(game.Count(R"("MemoryWarningReceived","value":"True")"), 1);
        EXPECT_EQ(game.Count("\"error\""), 0) << testing::PrintToString(game.log);
        log = game.log;
    }
    EXPECT_EQ(logs[0], logs[1]);
}

TEST(GameTest, ReloadsOneAtATimeWithoutASecondCopyOfAnything) {
    const TemporaryFolder folder;
    ReachLevel(folder.path, 5);
    RunningGame game(folder.path);
    game.PassSeconds(2);
    EXPECT_EQ(RunningGame::State(), "JourneyScreenState");
    EXPECT_TRUE(Scene::Find("City"));

    auto& loading = *ServiceLocator::GetService<GameLoadingSystem>();
    loading.ReloginGame();
    game.PassSeconds(0.1);
    loading.ReloadGame();
    loading.ReloadGame();
    game.PassSeconds(0.3);
    loading.ReloadGame();
    game.PassSeconds(5);

    EXPECT_EQ(game.Count("ServiceLocator::LogInGame"), 1);
    EXPECT_EQ(game.Count("ServiceLocator::ReloadGame"), 3);
    EXPECT_EQ(game.Count("MainSceneLoadedMessage"), 1);
    EXPECT_EQ(World::FindAll<Main>().size(), 1u);
    EXPECT_EQ(World::FindAll<ServiceLocator>().size(), 1u);
    EXPECT_EQ(std::ranges::count(Scene::All(), "City", [](const auto& scene) { return scene->Name(); }), 1);
    EXPECT_EQ(RunningGame::State(), "JourneyScreenState");
    EXPECT_EQ(Interface::Click("Close"), "");
    game.PassSeconds(1);
    EXPECT_FALSE(loading.IsReLogin());  // the player has seen that it worked
}

TEST(GameTest, LeadsFromTheCityToOneBoardAndBack) {
    const TemporaryFolder folder;
    ReachLevel(folder.path, 5);
    RunningGame game(folder.path);
    game.PassSeconds(2);
    EXPECT_EQ(Interface::Click("Play"), "");
    game.PassSeconds(0.1);
    EXPECT_NE(Interface::Click("Play"), "");  // covered by the spinner
    game.PassSeconds(5);
    EXPECT_EQ(RunningGame::State(), "PlayingState");
    EXPECT_FALSE(Scene::Find("City"));

    auto& loading = *ServiceLocator::GetService<GameLoadingSystem>();
    loading.ReloadGame(EInitialState::GamePlay);
    game.PassSeconds(2);
    EXPECT_EQ(World::FindAll<LevelsBasedGameplay>().size(), 1u);
    loading.ReloginGame();
    game.PassSeconds(2);
    EXPECT_EQ(RunningGame::State(), "JourneyScreenState");
    EXPECT_FALSE(World::FindFirst<LevelsBasedGameplay>());
    EXPECT_EQ(Interface::Click("Close"), "");  // it says that the login has worked
    game.PassSeconds(1);
    EXPECT_EQ(Interface::Click("Play"), "");
}

TEST(GameTest, ADamagedSceneIsNeverAHangWithoutAWord) {
    const ExpectedProblems problems;
    struct Case {
        std::vector<std::string> damaged;
        std::string state;
        bool saysSo;
    };
    const Case cases[] = {{{"scenes/QntMain"}, "", true},
                          {{"scenes/City"}, "PlayingState", false},
                          {{"scenes/City", "level/Gameplay"}, "JourneyScreenState", true}};
    const TemporaryFolder folder;
    ReachLevel(folder / "data", 5);
    for (const Case& test : cases) {
        SCOPED_TRACE(test.damaged.back());
        const std::filesystem::path assets = folder / std::to_string(&test - cases);
        std::filesystem::copy(ASSETS_FOLDER, assets, std::filesystem::copy_options::recursive);
        for (const std::string& file : test.damaged) Files::Replace(assets / (file + ".json"), "{");
        RunningGame game(folder / "data", assets);
        game.PassSeconds(6);
        EXPECT_EQ(World::FindFirst<SceneFSM::Fsm>() ? RunningGame::State() : "", test.state);
        const auto* tip = World::FindFirst<ReloadingView>()->Owner().Find("Bar/Root/Tip")->GetComponent<Label>();
        EXPECT_EQ(tip->IsLive() && tip->text == "ID_LOADING_FAILED", test.saysSo);
        EXPECT_EQ(game.Count("\"error\""), int(test.damaged.size()));
    }
}

TEST(GameTest, AReloadThatCanWaitComesWithTheNextState) {
    const TemporaryFolder folder;
    ReachLevel(folder.path, 5);
    RunningGame game(folder.path);
    game.PassSeconds(2);
    ServiceLocator::GetService<GameLoadingSystem>()->SetNeedsToReload();
    game.PassSeconds(1);
    EXPECT_EQ(game.Count("ServiceLocator::ReloadGame"), 0);

    Broker::Publish(GlobalGameMessages::GoToGameplayStateMessage{});
    game.PassSeconds(5);
    EXPECT_EQ(game.Count("ServiceLocator::ReloadGame"), 1);
    EXPECT_EQ(RunningGame::State(), "PlayingState");
    EXPECT_FALSE(Scene::Find("City"));
}

TEST(GameTest, NoNotchCoversWhatThePlayerReads) {
    const TemporaryFolder folder;
    ReachLevel(folder.path, 5);
    RunningGame game(folder.path);
    const Vec2 screen(540, 1170);
    Input::SetScreen(screen, 160);
    const Rect safe{0, 0.06f, 1, 0.86f};
    Interface::SetSafeArea(safe);
    const auto sharesOf = [&](const Component& part) {
        const Rect rect = Interface::ScreenRect(RectTransform::Of(part.Owner()));
        return Vec2(rect.y, rect.Top()) / screen.y;
    };
    for (const char* state : {"JourneyScreenState", "PlayingState"}) {
        game.PassSeconds(5);
        ASSERT_EQ(RunningGame::State(), state);
        const auto* area = World::FindFirst<SafeArea>();
        ASSERT_TRUE(area);
        EXPECT_NEAR(sharesOf(*area).x, safe.y, 0.001);
        EXPECT_NEAR(sharesOf(*area).y, safe.Top(), 0.001);
        for (const Label* label : World::FindAll<Label>()) {
            EXPECT_GE(sharesOf(*label).x, safe.y) << label->Owner().Path();
            EXPECT_LE(sharesOf(*label).y, safe.Top()) << label->Owner().Path();
        }
        Interface::Click("Play");
    }
}
