#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/services/ServiceLocator.h"
#include "driver/Driver.h"
#include "economy/chests/ChestOpenScreen.h"
#include "economy/chests/ChestSettings.h"
#include "economy/chests/MetaSystem.h"
#include "economy/currencies/panels/NoMoreLivesScreen.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "ui/screens/UiSystem.h"

// How a script opens the screens of coins, lives and chests wherever the player is.

namespace {
// What the configuration has under that name, so many chests later; the player gets it.
void OpenChest(Driver& driver, const ScriptLine& line) {
    const auto kind = EnumFromText<ChestType>(line.Text(1));
    if (!kind) throw ScriptError("there is no such chest");
    const ChestSettings settings(*ServiceLocator::GetService<RemoteSettingsSystem>(), line.Text(2));
    const int opened = line.Count() > 3 ? int(line.Number(3)) : 0;
    const int level =
        ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData().CurrentLevel();
    const auto rewards = settings.GetRandomRewards(opened, level);
    if (rewards.empty()) throw ScriptError("it would be empty");

    auto& owner = *ServiceLocator::GetService<MetaSystem>();
    owner.SetStarChest(rewards);
    constexpr float kDark = 0.9f;
    ChestUtils::OpenChest(
        *kind, rewards, [&owner] { owner.OnCloseChestScreen(); }, [&owner](int) { owner.OnRvMultiplierClicked(); },
        kDark);
    driver.PassFrame();
}

void ShowLives(Driver& driver, const ScriptLine&) {
    UiSystem::ShowScreen<NoMoreLivesScreen>([](NoMoreLivesScreen& screen) { screen.Init(true); });
    driver.PassFrame();
}

CHEAT_COMMAND("chest", "KIND RECORD [OPENED]", OpenChest);
CHEAT_COMMAND("lives", "", ShowLives);
}  // namespace
