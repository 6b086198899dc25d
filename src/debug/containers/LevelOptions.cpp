#include "boosters/BoosterInventory.h"
#include "boosters/BoostersSystem.h"
#include "boosters/prelevel/PreLevelBoostersInventory.h"
#include "debug/containers/Player.h"
#include "debug/panel/DebugOptionsPanel.h"
#include "debug/shortcuts/ShortCutKinds.h"
#include "debug/shortcuts/ShortCuts.h"
#include "engine/scene/World.h"
#include "game/boot/GameLoadingSystem.h"
#include "level/data/GameSettings.h"
#include "level/data/PlayerProgressionData.h"
#include "level/flow/LevelsBasedGameplay.h"

namespace DebugPanels {

// The running level, and the boosters to play it with.
class DebugPanelGameplayOptions : public OptionContainer {
public:
    DebugPanelGameplayOptions() {
        Category("Gameplay");
        Button("AutomaticShooter", ShortCuts::ApplyShortCuts<AutomaticShooterShortCut>);
        Button("ShowPiecesStatus", ShowPiecesStatus);
        Button("WinLevel", ShortCuts::ApplyShortCuts<WinLevelShortCut>);
        Button("LoseLevel", ShortCuts::ApplyShortCuts<LoseLevelShortCut>);
        Button("ForceCrash", ShortCuts::ApplyShortCuts<ForceCrashShortCut>);
        Button("Force21Moves", ShortCuts::ApplyShortCuts<Force11MovesShortCut>);

        Category("Boosters");
        for (const auto& [name, type] : EnumNames<Boosters::BoosterTypes>::kAll)
            if (type != Boosters::BoosterTypes::INVALID) AddBooster(type);
        constexpr int kAmount = 2, kInfiniteSeconds = 300;
        using enum PreLevelBoosterType;
        for (const auto type : {Dynamite, Firework, Star, SuperStar}) AddPreLevelBooster("", type, kAmount);
        for (const auto type : {Dynamite, Firework, Star, SuperStar})
            AddPreLevelBooster("Infinite", type, kInfiniteSeconds);
    }

private:
    // Shows their states, or no longer what is shown.
    static void ShowPiecesStatus() {
        using enum GameDebugSettings::ShowState;
        const auto& shown = ServiceLocator::GetService<GameSettings>()->DebugSettings().DebugShowState;
        const auto wanted = shown == NUMBER ? LOGIC_STATE : NUMBER;
        while (shown != wanted) ShortCutActions::ShowNextPieceInfo();
    }
    void AddBooster(Boosters::BoosterTypes type) {
        Button(std::string(Boosters::BoostersSystem::GetTestersName(type)),
               [type] { BoostersShortCut::AddBooster(type); });
    }
    void AddPreLevelBooster(std::string_view ending, PreLevelBoosterType type, int amount) {
        const bool isInfinite = !ending.empty();
        Button(fmt::format("{}{}", EnumText(type), ending),
               [=] { BoostersShortCut::AddPreLevelBooster(type, amount, isInfinite); });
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
            if (World::FindFirst<LevelsBasedGameplay>())
                ServiceLocator::GetService<GameLoadingSystem>()->ReloadGame(EInitialState::GamePlay);
        });
    }

private:
    int _level = 0;
};
REGISTER_GAME_OPTIONS(DebugPanelLevelOptions);

}  // namespace DebugPanels
