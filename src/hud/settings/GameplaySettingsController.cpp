/*
 * Joins a level's settings menu to the player's settings data and to the level's own callbacks.
 * Init hands SettingsUI five lambdas that lead back here. The switches change the data at once,
 * while the way out goes through RetryQuitLevelPopup, whose answers lead to RetryLevel, QuitLevel
 * or ResumeLevel, and a retry passes the booster popup before the level hears of it. Init has to
 * come first because it sets the pointers the rest uses; after Deinit the switches do nothing.
 */
#include "hud/settings/GameplaySettingsController.h"

#include "boosters/prelevel/PreLevelBoosterPopupController.h"
#include "core/services/ServiceLocator.h"
#include "game/player/PlayerDataSystem.h"
#include "hud/offers/SwapBallRVUI.h"
#include "hud/settings/RetryQuitLevelPopup.h"
#include "hud/settings/SettingsUI.h"
#include "presentation/audio/SoundsSystem.h"
#include "ui/SettingsData.h"
#include "ui/screens/UiSystem.h"

// Both are defined here, where PreLevelBoosterPopupController is a complete type, because the
// unique_ptr in the header can't delete a type that is only declared.
GameplaySettingsController::GameplaySettingsController() = default;
GameplaySettingsController::~GameplaySettingsController() = default;

void GameplaySettingsController::Init(bool exitActive, SettingsUI& settingsUi, BoolCall onOpen,
                                      BoolCall onBackToGameplay, BoolCall onRetryLevel, Call onQuitLevel,
                                      bool firstLevel) {
    _onOpen = std::move(onOpen);
    _onBackToGameplay = std::move(onBackToGameplay);
    _onRetryLevel = std::move(onRetryLevel);
    _onQuitLevel = std::move(onQuitLevel);
    _firstLevel = firstLevel;
    _settingsUI = settingsUi;
    // Points into the player data, so the switches read and change the settings in place.
    _settingsData = &ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->SettingsData();
    _preLevelBoostersController = std::make_unique<PreLevelBoosterPopupController>();
    settingsUi.Init(exitActive, _settingsData->VibrationActive(), _settingsData->SoundsActive(),
                    {.onSettings = [this](bool open) { NotifySettingsOpen(open); },
                     .onBackToGameplay = [this](bool toGameplay) { NotifyBackToGameplay(toGameplay); },
                     .onHaptic = [this] { ToggleHaptic(); },
                     .onSounds = [this] { ToggleSounds(); },
                     .onQuit = [this] { OpenQuitPopup(); }});
}

void GameplaySettingsController::Deinit() {
    _settingsUI = nullptr;
    _onRetryLevel = _onBackToGameplay = {};
    _onQuitLevel = {};
}

void GameplaySettingsController::NotifySettingsOpen(bool open) {
    if (_onOpen) _onOpen(open);
}
void GameplaySettingsController::NotifyBackToGameplay(bool toGameplay) {
    if (_onBackToGameplay) _onBackToGameplay(toGameplay);
}

// --- switches
void GameplaySettingsController::ToggleHaptic() {
    if (!_settingsUI) return;
    _settingsData->SetVibrationActive(!_settingsData->VibrationActive());
    _settingsUI->SetHapticEnabled(_settingsData->VibrationActive());
}
void GameplaySettingsController::ToggleSounds() {
    if (!_settingsUI) return;
    // SoundsSystem does the switching; the icon then follows what _settingsData says, not a guess
    // made here.
    SoundsSystem::ToggleSounds();
    _settingsUI->SetSoundsEnabled(_settingsData->SoundsActive());
}

// --- the way out
void GameplaySettingsController::OpenQuitPopup() {
    if (_firstLevel) return;
    // Closing the menu this way doesn't report a return to gameplay. That report waits until the
    // popup is answered with resume, or the second callback in RetryLevel runs.
    CloseSettings();
    UiSystem::ShowScreen<RetryQuitLevelPopup>([this](RetryQuitLevelPopup& popup) {
        popup.Init([this](bool livesPurchased) { RetryLevel(livesPurchased); }, [this] { QuitLevel(); },
                   [this] { ResumeLevel(); });
    });
}

// Holds livesPurchased by value until the booster popup answers: its first callback closes the
// menu and retries, its second only reports the return to gameplay.
void GameplaySettingsController::RetryLevel(bool livesPurchased) {
    _preLevelBoostersController->Show(
        true, [this, livesPurchased] { CloseAndRetry(livesPurchased); }, [this] { NotifyBackToGameplay(true); });
}
void GameplaySettingsController::CloseAndRetry(bool livesPurchased) {
    CloseSettings();
    if (_onRetryLevel) _onRetryLevel(livesPurchased);
}
void GameplaySettingsController::QuitLevel() {
    CloseSettings();
    if (_onQuitLevel) _onQuitLevel();
}
void GameplaySettingsController::ResumeLevel() {
    NotifyBackToGameplay(true);
    CloseSettings();
}

// --- by the level
void GameplaySettingsController::CloseSettings() {
    if (_settingsUI) _settingsUI->Close();
}
// The popups are closed before the check of _settingsUI, so they go even after Deinit. The menu
// stays locked until EnableInteraction or a new Init.
void GameplaySettingsController::CloseAndDisableInteraction() {
    UiSystem::CloseScreen<RetryQuitLevelPopup>();  // a ball still in flight may end the level behind them
    UiSystem::CloseScreen<SwapBallRVPopup>();
    if (_preLevelBoostersController) _preLevelBoostersController->ClosePopup();
    if (!_settingsUI) return;
    _settingsUI->Close();
    _settingsUI->DisableInteraction();
}
void GameplaySettingsController::EnableInteraction() {
    if (_settingsUI) _settingsUI->EnableInteraction();
}
