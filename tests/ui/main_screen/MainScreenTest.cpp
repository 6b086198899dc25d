#include "ui/main_screen/MainScreen.h"

#include <random>

#include "core/services/ServiceLocator.h"
#include "economy/currencies/LivesProgressionData.h"
#include "economy/shop/screen/ShopScreen.h"
#include "engine/assets/Template.h"
#include "engine/input/Input.h"
#include "engine/ui/Interface.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "gmock/gmock.h"
#include "level/data/PlayerProgressionData.h"
#include "tests/RunningGame.h"
#include "tests/city/KnownCity.h"
#include "ui/main_screen/IdleMainScreenCommandQueue.h"
#include "ui/main_screen/events/EventsScreen.h"
#include "ui/screens/GenericWarningPopup.h"
#include "ui/screens/UiSystem.h"

using testing::ElementsAre;

namespace {
// A player who has come to level 4 begins his evening on the main screen, where no events wait for him yet.
struct MainScreenTest : testing::Test {
    // Shows a screen that closes itself, and notes when something else was still there.
    struct PopupCommand : MainScreenCommand {
        PopupCommand(MainScreenTest& t, std::string id, int priority)
            : MainScreenCommand(std::move(id), priority), test(t) {}
        bool CanExecute() override { return isDue; }
        bool ShouldDestroyAfterExecution() override { return false; }
        void OnExecute() override {
            isDue = false;
            test.shown.push_back(Id());
            EXPECT_EQ(UiSystem::GetTopScreen(), MainScreen()) << Id() << " comes over something else";
            auto* popup = UiSystem::ShowScreen<GenericWarningPopup>();
            FinishWith(popup);
            Timers::After(0.7, [popup = Ref(popup)] {
                if (popup) UiSystem::CloseScreen<GenericWarningPopup>();
            }).Forget();
        }
        MainScreenTest& test;
        bool isDue = true;
    };

    static std::filesystem::path AtLevel4(const std::filesystem::path& data) {
        RunningGame game(data);
        game.Player().PlayerProgressionData().SetCurrentLevel(4);
        KnowCity();
        game.Quit();
        return data;
    }
    static MainScreen& Main() { return *UiSystem::GetStackedUiScreen<MainScreen>(); }
    static MainScreenCommandQueue& Queue(const char* name) { return *Assets::Get<MainScreenCommandQueue>(name); }

    PopupCommand& Add(MainScreenCommandQueue& queue, std::string id, int priority) {
        auto command = std::make_shared<PopupCommand>(*this, std::move(id), priority);
        queue.AddCommand(command);
        return *command;
    }

    TemporaryFolder folder;
    RunningGame game{AtLevel4(folder.path)};
    std::vector<std::string> shown;
    MainScreenCommandQueue& mainQueue = Queue("settings/MainScreenCommandQueue");
    MainScreenCommandQueue& idleQueue = Queue("settings/IdleMainScreenCommandQueue");
};
}  // namespace

TEST_F(MainScreenTest, ItsPanelLeadsToEveryPlaceAndBack) {
    game.PassSeconds(5);
    const auto place = [] { return Main().PlayPanel().PlayState().Get(); };
    EXPECT_EQ(Interface::Click("Shop"), "");
    game.PassSeconds(1);
    EXPECT_EQ(place(), PlayPanel::PlayStates::Shop);
    EXPECT_EQ(Interface::Click("Events"), "");
    game.PassSeconds(1);
    EXPECT_EQ(place(), PlayPanel::PlayStates::Events);
    EXPECT_FALSE(UiSystem::GetStackedUiScreen<ShopScreen>());
    EXPECT_EQ(Interface::Click("Play"), "");  // back to the city, not into a level
    game.PassSeconds(1);
    EXPECT_EQ(UiSystem::GetTopScreen(), &Main());
    EXPECT_EQ(place(), PlayPanel::PlayStates::CityMap);

    const int lives = game.Player().LivesData().Lives();
    EXPECT_EQ(Interface::Click("Play"), "");
    game.PassUntil([] { return !UiSystem::GetStackedUiScreen<MainScreen>(); });
    EXPECT_LE(game.Player().LivesData().Lives(), lives);
}

TEST_F(MainScreenTest, WhoBuysAmongTheEventsStaysThere) {
    game.PassSeconds(5);
    EXPECT_EQ(Interface::Click("Events"), "");
    game.PassSeconds(1);
    const auto* till = ShopScreen::OpenTill({});
    game.PassSeconds(1);
    EXPECT_TRUE(till->IsTill());
    EXPECT_EQ(Main().PlayPanel().PlayState().Get(), PlayPanel::PlayStates::Events);
    UiSystem::CloseScreen<ShopScreen>();
    game.PassSeconds(1);
    EXPECT_EQ(Main().PlayPanel().PlayState().Get(), PlayPanel::PlayStates::Events);
    EXPECT_EQ(Interface::Click("Shop"), "");
    game.PassSeconds(1);
    EXPECT_FALSE(UiSystem::GetStackedUiScreen<ShopScreen>()->IsTill());
}

TEST_F(MainScreenTest, BadgesCountWhatWaitsOnce) {
    const auto badge = [] { return Main().Owner().Find("PlayPanel/Bar/Events/Badge"); };
    for (const char* key : {"a", "b", "a"}) Main().ShowEventsNotificationBadge(true, key);
    Main().ShowEventsNotificationBadge(false, "c");
    EXPECT_EQ(badge()->GetComponentWithin<Label>()->text, "2");
    Main().ShowEventsNotificationBadge(false, "a");
    Main().ShowEventsNotificationBadge(false, "b");
    EXPECT_FALSE(badge()->IsActiveSelf());
}

TEST_F(MainScreenTest, EventsStandBeforeTheFreePlaces) {
    Main().OpenEvents();
    game.PassSeconds(1);
    auto& events = *UiSystem::GetStackedUiScreen<EventsScreen>();
    const SceneObject& group = *events.Owner().Find("SafeArea/Events/Content");
    const auto free = [&] {
        return std::ranges::count_if(group.Children(), [](const SceneObject* child) {
            return child->Name().starts_with("Free") && child->IsActiveSelf();
        });
    };
    const auto before = free();
    const SceneObject& button = Assets::Get<Template>("widgets/IconTile")->Original();
    events.AddButton(button);
    events.AddButton(button);
    EXPECT_EQ(group.Children()[1]->Name(), "IconTile");
    EXPECT_EQ(free(), before - 2);
    EXPECT_FALSE(events.Owner().Find("SafeArea/ComingSoon")->IsActiveSelf());
    events.OnEventRemoved();
    EXPECT_EQ(free(), before - 1);

    events.OnEventRemoved();
    events.OnEventRemoved();
    std::vector<std::string> announced;
    for (const SceneObject* child : group.Children())
        if (child->IsActiveSelf() && child->Name().starts_with("Free") && child->Find("Level")->IsActiveSelf())
            announced.push_back(child->Find("Name")->GetComponent<Label>()->text);
    EXPECT_GT(announced.size(), 1u);
    EXPECT_EQ(std::set(announced.begin(), announced.end()).size(), announced.size()) << "each is announced once";
}

TEST_F(MainScreenTest, OneOfTheEventsTooltipsAtATimeAndAgainOnlyWhenDue) {
    struct First : TooltipComponent {
        void TryShowTooltip() override { QueueTooltip("first", 1); }
    };
    struct Second : TooltipComponent {
        void TryShowTooltip() override { QueueTooltip("second", 1); }
    };
    game.PassSeconds(5);
    auto& data = *Assets::Get<TooltipData>("settings/tooltips/ShopChest");  // 4 s, every 30 minutes
    auto& panel = Main().PlayPanel();
    const TooltipComponent* tooltips[] = {&panel.AddTooltip<First>(PlayPanel::PlayStates::Events, data, {}),
                                          &panel.AddTooltip<Second>(PlayPanel::PlayStates::Events, data, {})};
    const auto shownNow = [&] { return std::ranges::count_if(tooltips, &TooltipComponent::IsShowing); };
    game.PassSeconds(1.5);
    panel.PauseCommandQueue(true);
    panel.ExecuteCommandQueue();
    game.PassSeconds(2);
    EXPECT_EQ(shownNow(), 0);
    panel.PauseCommandQueue(false);
    game.PassSeconds(1);
    EXPECT_EQ(shownNow(), 1);
    game.PassSeconds(5);
    EXPECT_EQ(shownNow(), 0);

    const TooltipComponent& shown = *tooltips[tooltips[0]->CanShow() ? 1 : 0];
    EXPECT_FALSE(shown.CanShow());
    game.SkipSeconds(1801);
    EXPECT_TRUE(shown.CanShow());
}

TEST_F(MainScreenTest, PopupsComeByPriorityAndTheIdleOnesAfterThem) {
    game.PassSeconds(5);
    Add(mainQueue, "welcome", -1);
    Add(mainQueue, "season", 1000);
    Add(idleQueue, "duels", 200);
    Main().ExecuteCommandQueue(0.5f);
    game.PassSeconds(0.3);
    Main().ExecuteCommandQueue(0.5f);
    game.PassSeconds(0.3);
    EXPECT_TRUE(shown.empty());
    game.PassSeconds(6);
    EXPECT_THAT(shown, ElementsAre("season", "welcome", "duels"));
}

// Whatever is due, and whatever the player taps meanwhile: one after the other, and he ends up free.
TEST_F(MainScreenTest, ManyPopupsNeverMeetAndAlwaysEnd) {
    game.PassSeconds(5);
    std::mt19937 random(7);
    std::vector<PopupCommand*> commands;
    for (int i = 0; i < 8; ++i)
        commands.push_back(&Add(i % 3 ? mainQueue : idleQueue, fmt::format("popup{}", i), int(random() % 5)));
    for (int round = 0; round < 25; ++round) {
        for (PopupCommand* command : commands) command->isDue = random() % 2;
        Main().ExecuteCommandQueue(0.1f);
        for (int tap = int(random() % 12); tap > 0; --tap) {
            const char* buttons[] = {"Shop", "Events", "Play", "Settings", "CloseButton", "AddLive"};
            const char* button = buttons[random() % std::size(buttons)];
            const bool isPlay = std::string_view(button) == "Play";
            if (!isPlay || Main().PlayPanel().PlayState().Get() != PlayPanel::PlayStates::CityMap)
                Interface::Click(button);
            game.PassSeconds(double(random() % 100) / 100);
            if (random() % 4 == 0) Main().ExecuteCommandQueue(0.1f);
        }
        const auto isFree = [&] {
            return UiSystem::GetTopScreen() == &Main() && std::ranges::none_of(commands, &PopupCommand::isDue);
        };
        for (int tries = 0; tries < 40 && !isFree(); ++tries) {
            game.PassSeconds(1);
            if (UiSystem::GetTopScreen() == &Main()) continue;
            if (!Interface::Click("CloseButton").empty() && Main().IsUncovered()) Interface::Click("Play");
        }
        ASSERT_TRUE(isFree()) << "round " << round << " " << TypeNameOf(*UiSystem::GetTopScreen());
    }
    EXPECT_GT(shown.size(), 60u);
}
