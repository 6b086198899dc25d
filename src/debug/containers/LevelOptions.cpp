#include <csignal>

#include "boosters/BoosterInventory.h"
#include "boosters/prelevel/PreLevelBoostersInventory.h"
#include "debug/containers/Player.h"
#include "debug/panel/DebugOptionsPanel.h"
#include "economy/currencies/TransactionInfo.h"
#include "engine/scene/World.h"
#include "game/boot/GameLoadingSystem.h"
#include "level/data/GameSettings.h"
#include "level/data/PlayerProgressionData.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/goals/GoalsSystem.h"

namespace DebugPanels {
namespace {
// Nothing happens between levels.
void InLevel(void (*change)(LevelsBasedGameplay& level)) {
    if (auto* level = World::FindFirst<LevelsBasedGameplay>()) change(*level);
}
}  // namespace

// The running level, and the boosters to play it with.
class DebugPanelGameplayOptions : public OptionContainer {
public:
    DebugPanelGameplayOptions() {
        Category("Gameplay");
        Button("AutomaticShooter", [] {
            bool& isAutomatic = ServiceLocator::GetService<GameSettings>()->DebugSettings().automaticShooter;
            isAutomatic = !isAutomatic;
        });
        Button("WinLevel", [] { InLevel([](auto& level) { level.GoalsSystem().DEBUG_ForceGameWin(); }); });
        Button("LoseLevel", [] { InLevel([](auto& level) { level.ForceLoseGame(); }); });
        Button("ForceCrash", [] { std::raise(SIGABRT); });
        Button("Force21Moves", [] { InLevel([](auto& level) { level.ForceMoves(21); }); });

        Category("Boosters");
        using enum Boosters::BoosterTypes;
        AddBooster("Hammer", HAMMER);
        AddBooster("Glove", HORIZONTAL_LINE_BLAST);
        AddBooster("Drums", VERTICAL_LINE_BLAST);
        AddBooster("MagicWand", MAGIC_WAND);
        constexpr int kAmount = 2, kInfiniteSeconds = 300;
        for (const auto type : {PreLevelBoosterType::Dynamite, PreLevelBoosterType::Firework, PreLevelBoosterType::Star,
                                PreLevelBoosterType::SuperStar}) {
            AddPreLevelBooster("", type, kAmount);
            AddPreLevelBooster("Infinite", type, kInfiniteSeconds);
        }
    }

private:
    static constexpr TransactionLocation kCheat = TransactionLocation::Cheat;

    void AddBooster(std::string name, Boosters::BoosterTypes type) {
        Button(std::move(name), [type] { Player().BoosterInventory().AddBooster(type, 1, {.location = kCheat}); });
    }
    void AddPreLevelBooster(std::string_view ending, PreLevelBoosterType type, int amount) {
        const bool isInfinite = !ending.empty();
        Button(fmt::format("{}{}", EnumText(type), ending), [=] {
            Player().PreLevelBoostersInventory().AddPreLevelBooster(type, amount, isInfinite, {.location = kCheat});
        });
    }
};
REGISTER_GAME_OPTIONS(DebugPanelGameplayOptions);

// The level that the player has reached. In a running level the new one begins at once.
class DebugPanelLevelOptions : public OptionContainer {
public:
    DebugPanelLevelOptions() {
        Category("Level Selection");
        Value("Level", _level);
        Button("SelectLevel", [this] {
            Player().PlayerProgressionData().SetLevel(_level);
            InLevel(
                [](auto&) { ServiceLocator::GetService<GameLoadingSystem>()->ReloadGame(EInitialState::GamePlay); });
        });
    }

private:
    int _level = 0;
};
REGISTER_GAME_OPTIONS(DebugPanelLevelOptions);

}  // namespace DebugPanels
