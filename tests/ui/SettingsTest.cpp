#include "engine/ui/controls/Button.h"
#include "ui/SettingsData.h"

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Interface.h"
#include "engine/ui/controls/TextInput.h"
#include "tests/level/PlayedLevel.h"
#include "ui/screens/UiSystem.h"
#include "ui/settings/Avatar.h"
#include "ui/settings/JourneySettingsController.h"
#include "ui/settings/JourneySettingsScreen.h"
#include "ui/settings/PlayerInfoScreen.h"

TEST(SettingsTest, APlayerSwitchesSoundsAndChangesNameAndFace) {
    const TemporaryFolder data;
    PlayedLevel played(data.path);
    played.PassUntil([] { return ServiceLocator::IsReady() && UiSystem::GetTopScreen(); });
    UiSystem::RemoveAllScreens();
    SettingsData& settings = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->SettingsData();
    settings.SetPlayerName("Ann", "");
    const auto click = [&](std::string_view button) {
        EXPECT_EQ(Interface::Click(button), "") << button;
        played.PassSeconds(0.8);
    };

    EXPECT_EQ(Terms::Fill("{[PLAYER_LIVES]} lives"), "5 lives");  // any text can name them

    JourneySettingsController controller;
    int closed = 0;
    controller.Open([&] { ++closed; });
    played.PassSeconds(0.8);
    for (const bool isOn : {false, true}) {
        click("Sounds");
        click("Vibration");
        EXPECT_EQ(settings.SoundsActive(), isOn);
        EXPECT_EQ(settings.VibrationActive(), isOn);
    }

    click("Profile");
    TextInput& name = *World::FindFirst<TextInput>();
    name.Select();
    for (int i = 0; i < 3; ++i) {
        Input::SetKey("Backspace", true);
        played.PassSeconds(0.05);
        Input::SetKey("Backspace", false);
        played.PassSeconds(0.05);
    }
    EXPECT_EQ(name.Text(), "");
    name.Deselect();
    EXPECT_EQ(name.Text(), "Ann");  // nobody goes without a name
    name.Select();
    Input::Type("a");
    played.PassSeconds(0.05);

    const auto faces = World::FindAll<Avatar>();
    ASSERT_GT(faces.size(), 3u);
    EXPECT_EQ(std::ranges::count_if(faces, &Avatar::IsSelected), 1);
    faces[2]->Owner().GetComponent<Button>()->Click();
    EXPECT_TRUE(faces[2]->IsSelected());
    EXPECT_EQ(std::ranges::count_if(faces, &Avatar::IsSelected), 1);
    const std::string chosen = faces[2]->AvatarName();
    click("Continue");
    EXPECT_EQ(settings.PlayerName(), "Anna");
    EXPECT_EQ(settings.PlayerAvatar(), chosen);

    click("CloseButton");
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(UiSystem::IsTopScreen<JourneySettingsScreen>());
}
