#pragma once
#include "ui/main_screen/MainScreen.h"

class BuildPanel;
class CanvasGroup;
class CityController;
class CityPanel;
class Sprite;
class TutorialPanel;

// The main screen over the city: with the city's name and people, and all that the player needs to build.
class CityMainScreen : public MainScreen {
public:
    void Init(Callback playButtonCallback, Callback settingsButtonCallback) override;
    void InitFLM(bool isFLMEnabled);  // whether won buildings wait until the player wants to place them
    void Setup(CityController& controller);
    void Deinit() override;

    ::BuildPanel& BuildPanel() const { return *_buildPanel; }
    ::TutorialPanel& TutorialPanel() const { return *_tutorialPanel; }

    bool IsFreeFor(const MainScreenCommandQueue& queue) const override;  // nor while the player builds

    // --- the panel of the city
    void ShowCityPanel();
    bool UpdateState(const std::string& cityName, Sprite* badge, bool doAnim);  // whether the badge turns into that one
    void AddPeople(int count, const Vec2& start);                               // who fly to their counter from there

    // --- building
    void PlayBuildButtonAnimation(bool active, bool tutorial);
    void StartContinuosBuildMode();
    void UpdateBuildPanelNotificationCounter(int notificationNumber);

    // --- the panel comes and goes with what stands at the top
    void HideTopPanel() override;
    void ShowOnlyCoins(bool showPlusButton) override;
    void RewindTopPanel() override;
    void RestartTopPanel() override;
    void ForwardTopPanel() override;
    void ShowTopPanel() override;

    FIELDS_OF(MainScreen, _buildPanel, _cityPanel, _cityPanelAnimation, _tutorialPanel, _quitBuildModeButton, _topPanel)

protected:
    void OnUpdate() override;

private:
    void OnFinishBuildMode();
    void OnQuitBuildModeButtonSelected();

    Link<::BuildPanel> _buildPanel;
    Link<CityPanel> _cityPanel;
    Link<TweenAnimation> _cityPanelAnimation;  // forward hides
    Link<::TutorialPanel> _tutorialPanel;
    Link<UiButton> _quitBuildModeButton;
    Link<CanvasGroup> _topPanel;  // the counters and the season's bar
    Ref<CityController> _cityController;
    Subscription _modeChanged;
};
