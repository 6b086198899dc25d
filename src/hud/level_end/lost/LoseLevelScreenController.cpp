/*
 * Leads the player from the lost level to a new try or out of it. A retry needs a life; then the
 * lost screen closes, the boosters are offered and RetryGameplay restarts the level. Both ways out
 * of the screen pass through CloseScreen, which empties _loseLevelScreen, and that empty Ref is
 * what makes later taps harmless.
 */
#include "hud/level_end/lost/LoseLevelScreenController.h"

#include "boosters/prelevel/PreLevelBoosterPopupController.h"
#include "economy/currencies/LivesSystem.h"
#include "economy/currencies/panels/NoMoreLivesScreen.h"
#include "hud/level_end/lost/LoseLevelScreen.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/goals/GoalsSystem.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "ui/screens/UiSystem.h"

LoseLevelScreenController::LoseLevelScreenController(LevelsBasedGameplay& gameplay, LivesSystem& livesSystem)
    : _gameplay(gameplay),
      _livesSystem(livesSystem),
      _preLevelBoostersController(std::make_unique<PreLevelBoosterPopupController>()) {}
LoseLevelScreenController::~LoseLevelScreenController() = default;

void LoseLevelScreenController::ShowScreen(Call onRetry, Call onClose) {
    _onRetry = std::move(onRetry);
    _onclose = std::move(onClose);
    _loseLevelScreen = UiSystem::ShowScreen<LoseLevelScreen>([this](LoseLevelScreen& screen) {
        screen.Init(
            _gameplay.GoalsSystem().CurrentGoals(), [this] { Retry(); }, [this] { Close(); });
    });
    if (!_loseLevelScreen) RetryGameplay();  // nobody is left without a way on
}

// --- another try
void LoseLevelScreenController::Retry() {
    // Without lives the lost screen stays open underneath, and a purchase runs this method again
    // to check anew.
    if (_livesSystem.HasLives()) return CloseScreen([this] { ShowPreLevelBoosters(); });
    UiSystem::ShowScreen<NoMoreLivesScreen>([this](NoMoreLivesScreen& screen) {
        screen.SetOnPurchaseAction([controller = Ref<LoseLevelScreenController>(this)] {
            if (controller) controller->Retry();
        });
    });
}

void LoseLevelScreenController::ShowPreLevelBoosters() {
    // Leaving the boosters ends in the same callback as closing the lost screen.
    _preLevelBoostersController->Show(
        true, [this] { RetryGameplay(); }, _onclose);
}

void LoseLevelScreenController::RetryGameplay() {
    SoundsSystem::PlayMusic(SoundIds::MusicLevel);
    _gameplay.RetryLevel(false);
    _onRetry();
}

// --- its end
void LoseLevelScreenController::Close() {
    // Keeps the level from being told twice that the screen was closed.
    if (!_loseLevelScreen) return;
    _gameplay.CloseLoseScreen();
    CloseScreen(_onclose);
}

// A second tap while it goes changes nothing.
void LoseLevelScreenController::CloseScreen(Call callback) {
    if (!std::exchange(_loseLevelScreen, nullptr)) return;
    // The callback runs only when closing is done, so it is copied into the lambda, and the Ref
    // drops it if the controller is gone by then.
    UiSystem::CloseScreen<LoseLevelScreen>([controller = Ref<LoseLevelScreenController>(this), callback] {
        if (controller) callback();
    });
}
