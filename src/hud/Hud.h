/*
 * Declares the level screen as a set of links to its widgets, which HudController reaches through
 * reference accessors. Each accessor dereferences its link, so the link has to be set by then.
 * Work that touches several widgets, such as teardown, switching buttons or lifting counters, goes
 * through methods of the screen itself.
 */
#pragma once
#include "ui/screens/UiScreen.h"

class Animator;
class BoosterBarUI;
class ClearScoreUi;
class GameplayLateralCoinsUI;
class GoalsUi;
class Label;
class MovesUi;
class NoAdsTooltip;
class OrbProjectilesController;
class OrbUi;
class RvOrbUi;
class RvShooterUi;
class SettingsUI;
class SwapBallRVUI;

// Everything around the board while a level is played.
class Hud : public UiScreen {
public:
    ::MovesUi& MovesUi() const { return *_movesUi; }
    ::GoalsUi& GoalsUi() const { return *_goalsUi; }
    ::OrbUi& OrbUi() const { return *_orbUi; }
    ::OrbProjectilesController& OrbProjectilesController() const { return *_orbProjectilesController; }
    ::BoosterBarUI& BoosterBarUI() const { return *_boosterBarUI; }
    // Handed out as a plain scene object, since the controller only switches it on and off.
    SceneObject& BottomPanel() const { return *_bottomPanel; }
    ::SettingsUI& SettingsUI() const { return *_settingsUI; }
    ::RvShooterUi& RvShooterUi() const { return *_rvShooterUi; }
    ::RvOrbUi& RvOrbUi() const { return *_rvOrbUi; }
    // Needs no leading ::, because the accessor differs from the type in its capitals and doesn't
    // hide it.
    SwapBallRVUI& SwapBallRvui() const { return *_swapBallRvui; }
    ::GameplayLateralCoinsUI& GameplayLateralCoinsUi() const { return *_gameplayLateralCoinsUi; }
    ::ClearScoreUi& ClearScoreUi() const { return *_clearScoreUi; }

    void Deinit();
    void EnableButtons() { SetButtonsInteractable(true); }
    void DisableButtons() { SetButtonsInteractable(false); }

    // Lifts a counter over what covers the level at its end: the score is 0, the moves are 1.
    void ClearScoreShowOnTopOfOverlay(int index);
    void RestoreScoreShowOnTopOfOverlay(int index);
    // Restores all counters at once; OnShow uses it to clear what the last level left.
    void RestoreScoreShowOnTopOfOverlay();
    void DEBUG_ResetClearScoreAnims();

    // Every link below is named here, the two lists included, so a new one should be added in both
    // places.
    FIELDS_OF(UiScreen, _movesUi, _goalsUi, _orbUi, _orbProjectilesController, _boosterBarUI, _bottomPanel, _settingsUI,
              _rvShooterUi, _rvOrbUi, _gameplayLateralCoinsUi, _clearScoreUi, _levelLabel, _noAdsButton, _swapBallRvui,
              _clearScoreCanvasElements, _clearScoreAnimatedElements)

protected:
    void OnShow() override;
    void OnUnfocused(UiScreen& topScreen) override;
    // Tears the panels down even if the screen is destroyed without the controller's Deinit.
    void OnDestroy() override { Deinit(); }

private:
    void SetButtonsInteractable(bool interactable);

    Link<::MovesUi> _movesUi;
    Link<::GoalsUi> _goalsUi;
    Link<::OrbUi> _orbUi;
    Link<::OrbProjectilesController> _orbProjectilesController;
    Link<::BoosterBarUI> _boosterBarUI;
    Link<SceneObject> _bottomPanel;
    Link<::SettingsUI> _settingsUI;
    Link<::RvShooterUi> _rvShooterUi;
    Link<::RvOrbUi> _rvOrbUi;
    Link<::GameplayLateralCoinsUI> _gameplayLateralCoinsUi;
    Link<::ClearScoreUi> _clearScoreUi;
    Link<Label> _levelLabel;
    // Serves both as a button that can be disabled and as the owner of the tooltip that OnShow
    // tries to show.
    Link<NoAdsTooltip> _noAdsButton;
    Link<SwapBallRVUI> _swapBallRvui;
    // Parallel to the animators below: entry i of both belongs to one counter. Restoring all loops
    // over the canvases and indexes the animators, so there must be at least as many animators.
    std::vector<Link<Canvas>> _clearScoreCanvasElements;
    std::vector<Link<Animator>> _clearScoreAnimatedElements;
};
