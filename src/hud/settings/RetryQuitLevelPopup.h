#pragma once
#include "ui/screens/UiScreen.h"

class Label;
class LevelSnapshot;
class LivesProgressionData;
class LivesSystem;
class UiButton;

// Asks whether to try the level again, to leave it, or to go on.
class RetryQuitLevelPopup : public UiScreen {
public:
    void Init(std::function<void(bool)> onRetry, std::function<void()> onQuit, std::function<void()> onResume);

    FIELDS_OF(UiScreen, _noLivesRoot, _infiniteLivesRoot, _infiniteLivesTimer, _option1Button, _option2Button,
              _closeButton, _levelSnapshot)

protected:
    void Update() override { UpdateTimer(); }

private:
    void UpdateTimer();
    void ShowLives(bool infinite);
    void RetryLevel(bool livesPurchased);
    void Close(std::function<void()> onRemoved);

    Link<SceneObject> _noLivesRoot, _infiniteLivesRoot;  // what leaving costs, and that it costs nothing now
    Link<Label> _infiniteLivesTimer;
    Link<UiButton> _option1Button, _option2Button, _closeButton;
    Link<LevelSnapshot> _levelSnapshot;
    LivesSystem* _livesSystem = nullptr;
    const LivesProgressionData* _livesData = nullptr;
    std::function<void(bool)> _onRetry;
    std::function<void()> _onQuit, _onResume;
    bool _updateTimer = false;
};
