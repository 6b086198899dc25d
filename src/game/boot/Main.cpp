/*
 * Starts the game's state machine in the state that the loading system names, and passes the
 * application's lifecycle on to the breadcrumb log. Awake and OnEnable put the memory listener,
 * the crash report keys and the time words in place before Start hands control to the state
 * machine.
 */
#include "game/boot/Main.h"

#include "core/fsm/Fsm.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/time/TimeUtils.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Terms.h"
#include "engine/platform/Window.h"
#include "game/boot/GameLoadingSystem.h"

REGISTER_COMPONENT(Main);

void Main::Awake() {
    _lowMemory = Window::OnLowMemory().Subscribe([this] { OnLowMemory(); });
    Log::Info(fmt::format("Time since startup: {:.2f}", Clock::RealSinceStart()));
}

void Main::OnEnable() {
    // Set at the start so that each report carries the key; here only OnLowMemory turns it to
    // True.
    BreadcrumbsLogger::SetCrashlyticsKey("MemoryWarningReceived", "False");
    BreadcrumbsLogger::SetCrashlyticsKey("DebugBuild", DEBUG_BUILD ? "True" : "False");
    SetupTimeUtilsLanguage();
}

// The enum's value is the state's number: City goes in as 0, GamePlay as 1.
void Main::Start() { _fsm->StartFsm(int(_loadingSystem->InitialState())); }

// The words are copied when this runs, so after a change of language it must run again.
void Main::SetupTimeUtilsLanguage() {
    TimeUtils::DaysLocalized = Terms::Get("ID_TIME_DAYS_UNIT");
    TimeUtils::DayLocalized = Terms::Get("ID_TIME_DAY_UNIT");
    TimeUtils::HourLocalized = Terms::Get("ID_TIME_HOURS_UNIT");
    TimeUtils::MinLocalized = Terms::Get("ID_TIME_MINUTES_UNIT");
    TimeUtils::SecLocalized = Terms::Get("ID_TIME_SECONDS_UNIT");
}

// The warning is recorded before memory is freed, so the record is made even if the freeing fails.
void Main::OnLowMemory() {
    BreadcrumbsLogger::Log("Main::OnLowMemory - Low memory warning received!");
    BreadcrumbsLogger::SetCrashlyticsKey("MemoryWarningReceived", "True");
    Assets::FreeMemory();
}

void Main::OnApplicationFocus(bool hasFocus) {
    BreadcrumbsLogger::Log(hasFocus ? "Main::OnApplicationFocus - Gained focus"
                                    : "Main::OnApplicationFocus - Lost focus");
}

void Main::OnApplicationPause(bool isPaused) {
    BreadcrumbsLogger::Log(isPaused ? "Main::OnApplicationPause - Game Paused"
                                    : "Main::OnApplicationPause - Game Unpaused");
}

void Main::OnApplicationQuit() { BreadcrumbsLogger::Log("Main::OnApplicationQuit"); }
