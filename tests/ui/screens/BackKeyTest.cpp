#include "engine/input/Input.h"
#include "engine/platform/Window.h"
#include "game/player/PlayerDataSystem.h"
#include "hud/settings/RetryQuitLevelPopup.h"
#include "level/data/PlayerProgressionData.h"
#include "tests/level/PlayedLevel.h"
#include "ui/screens/UiSystem.h"

TEST(BackKeyTest, AsksBeforeALevelIsLeftAndThenStepsBack) {
    const TemporaryFolder data;
    PlayedLevel played(data.path);
    played.PassUntil([] { return ServiceLocator::IsReady(); });
    ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData().SetLevel(2);
    played.Play(PlayedLevel::FromSource(""));

    int steps = 0;
    const Subscription events = Log::Events().Subscribe(
        [&](const json::object& event) { steps += ToText(event).find("step_back") != std::string::npos; });
    const auto press = [&] {
        Input::SetKey("Escape", true);
        played.PassSeconds(0.1);
        Input::SetKey("Escape", false);
        played.PassSeconds(0.5);
    };
    press();
    EXPECT_FALSE(UiSystem::IsTopScreen<RetryQuitLevelPopup>());  // only phones have that key

    Window::SetHasBackKey(true);
    press();
    EXPECT_TRUE(UiSystem::IsTopScreen<RetryQuitLevelPopup>());
    EXPECT_EQ(steps, 0);
    press();
    EXPECT_EQ(steps, 1);
    Window::SetHasBackKey(false);
}
