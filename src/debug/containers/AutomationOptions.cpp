/*
 * Adds a button that plays through the progression unattended. EnterAllLevels prepares the game,
 * waits for EnterLevels to win one level after the other, then sets the clock back and logs the
 * outcome. The two share an error flag: a log subscription sets it and the loop reads it, so an
 * error logged by any part of the game ends the run.
 */
#include "core/messages/DebugMessages.h"
#include "core/messages/GlobalGameMessages.h"
#include "debug/containers/Player.h"
#include "debug/panel/DebugOptionsPanel.h"
#include "debug/shortcuts/ShortCutKinds.h"
#include "debug/shortcuts/ShortCuts.h"
#include "engine/scene/World.h"
#include "engine/streams/Broker.h"
#include "engine/tasks/Routine.h"
#include "game/features/FeaturesSystem.h"
#include "level/data/GameSettings.h"
#include "level/data/PlayerProgressionData.h"
#include "level/data/progression/ProgressionSettings.h"
#include "level/flow/GameplayStateVariable.h"
#include "level/flow/LevelSnapshot.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/states/JourneyScreenState.h"
#include "services/ads/AdsSystem.h"
#include "tutorials/TutorialSystem.h"
#include "ui/screens/UiSystem.h"

namespace DebugPanels {

// Enters and wins one level after the other by itself, until the last one or the first error.
class DebugPanelAutomationOptions : public OptionContainer {
public:
    DebugPanelAutomationOptions() {
        Category("Automation");
        Button("EnterAllLevelsTillEndOfProgression", [this] {
            // A press during a run is ignored, because two runs would share the flag and the
            // subscription.
            if (!_executing) EnterAllLevels();
        });
    }

private:
    static constexpr float kHaste = 3;
    // Limits the wins tried on one level, so that a level that never advances ends in an error
    // instead of an endless loop.
    static constexpr int kMostRooms = 10;

    Routine EnterAllLevels() {
        ServiceLocator::GetService<Corvex::AdsSystem>()->SetDebugForceDisableIntersticials(true);
        ServiceLocator::GetService<FeaturesSystem>()->DisableAllFeatures();
        ServiceLocator::GetService<TutorialSystem>()->DEBUG_SetSkipTutorial(true);
        ShortCuts::ApplyShortCuts<AutomaticShooterShortCut>();
        _executing = true;
        // Cleared before the subscription starts, so that an error from an earlier run doesn't
        // stop this one.
        _errorJustHappen = false;
        // Once set, the flag stays set: later lines of other kinds don't clear it.
        _log = Log::Lines().Subscribe([this](const LogLine& line) { _errorJustHappen |= line.kind == LogKind::Error; });
        Clock::SetScale(kHaste);

        // Comes back after the last level and after a logged error alike, so the steps below run
        // in both cases.
        co_await EnterLevels();

        Clock::SetScale(1);
        _log.End();
        ShortCuts::ApplyShortCuts<AutomaticShooterShortCut>();
        _executing = false;
        Log::Info(_errorJustHappen ? "STOPPED (ERROR) - EnterAllLevelsTillEndOfProgression"
                                   : "DONE (SUCCESS) - EnterAllLevelsTillEndOfProgression");
    }

    Routine EnterLevels() {
        constexpr double kToLookAround = 1.5, kToCelebrate = 2.5;
        constexpr int kMovesForAllRooms = 99;  // shots go on while it celebrates
        const int levels = ServiceLocator::GetService<GameSettings>()
                               ->ProgressionSettings()
                               .Progression()
                               .GetAmountOfLevelsInProgression();
        if (!World::FindFirst<LevelsBasedGameplay>()) Broker::Publish(GlobalGameMessages::GoToGameplayStateMessage{});
        PlayerProgressionData& progression = Player().PlayerProgressionData();
        while (progression.CurrentLevel() <= levels) {
            const int level = progression.CurrentLevel();
            co_await RealSeconds(kToLookAround);
            // Looked up anew for each level, since moving to the next state may have replaced the
            // object.
            if (auto* gameplay = World::FindFirst<LevelsBasedGameplay>())
                gameplay->LevelSnapshot().SetMovesAvailableInLevel(kMovesForAllRooms);
            // One win may finish only a room, so it repeats until the level number changes. If
            // level 5 has three rooms, the third win makes the number 6 and the loop ends.
            for (int room = 0; room < kMostRooms && progression.CurrentLevel() == level && !_errorJustHappen; ++room) {
                ShortCuts::ApplyShortCuts<WinLevelShortCut>();
                co_await RealSeconds(kToCelebrate);
            }
            // Logging this is also what stops the run: the subscription sets the flag that the
            // next line checks.
            if (progression.CurrentLevel() == level) Log::Error(fmt::format("level {} can't be won", level));
            if (_errorJustHappen) co_return;
            UiSystem::RemoveAllScreens();
            // Here level is still the number from before the win. With 20 levels, goToNextLevel is
            // true after level 19 and false after level 20, and then the number 21 ends the outer
            // loop.
            Broker::Publish(DebugMessages::DEBUG_GoToNextState{.goToNextLevel = level < levels});
        }
    }

    bool _executing = false, _errorJustHappen = false;
    Subscription _log;
};
REGISTER_GAME_OPTIONS(DebugPanelAutomationOptions);

}  // namespace DebugPanels
