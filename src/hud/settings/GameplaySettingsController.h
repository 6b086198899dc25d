/*
 * Declares the go-between of a level and its settings menu. The level passes its callbacks to
 * Init, may open the quit popup or close and lock the menu from outside, and calls Deinit at the
 * end; the private methods are the targets of the callbacks given to the menu and the popups.
 */
#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"

class PreLevelBoosterPopupController;
class SettingsData;
class SettingsUI;

// What the settings menu of a level does: vibration, sounds, and the way out.
class GameplaySettingsController {
public:
    using Call = std::function<void()>;
    using BoolCall = std::function<void(bool)>;

    GameplaySettingsController();
    ~GameplaySettingsController();

    void Init(bool exitActive, SettingsUI& settingsUi, BoolCall onOpen, BoolCall onBackToGameplay,
              BoolCall onRetryLevel, Call onQuitLevel, bool firstLevel);
    void Deinit();

    void OpenQuitPopup();  // nothing in the first level
    void CloseSettings();
    void CloseAndDisableInteraction();
    void EnableInteraction();

private:
    void ToggleHaptic();
    void ToggleSounds();
    void RetryLevel(bool livesPurchased);
    void CloseAndRetry(bool livesPurchased);
    void QuitLevel();
    void ResumeLevel();
    void NotifySettingsOpen(bool open);
    void NotifyBackToGameplay(bool toGameplay);

    // Empty until Init makes it, hence the check in CloseAndDisableInteraction.
    std::unique_ptr<PreLevelBoosterPopupController> _preLevelBoostersController;
    SettingsData* _settingsData = nullptr;
    Ref<SettingsUI> _settingsUI;
    BoolCall _onOpen, _onBackToGameplay, _onRetryLevel;
    Call _onQuitLevel;
    bool _firstLevel = false;
};
