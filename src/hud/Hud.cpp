/*
 * Fills the level screen when it is shown, passes teardown on to its panels and lifts the
 * end-of-level counters above the overlay. Lifting works on a canvas and hiding on an animator's
 * object, both found by the same index. An index outside the lists throws, because they are read
 * with at().
 */
#include "hud/Hud.h"

#include "boosters/bar/BoosterButton.h"
#include "core/services/ServiceLocator.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/graphics/Label.h"
#include "game/player/PlayerDataSystem.h"
#include "hud/offers/RvOffers.h"
#include "hud/offers/SwapBallRVUI.h"
#include "hud/panels/GameplayLateralCoinsUI.h"
#include "hud/panels/GoalsUi.h"
#include "hud/panels/MovesUi.h"
#include "hud/score/ClearScoreUi.h"
#include "hud/settings/SettingsUI.h"
#include "layers/balls/FruitSkin.h"
#include "level/data/PlayerProgressionData.h"
#include "services/ads/NoAdsScreen.h"
#include "shooter/orb/OrbProjectilesController.h"
#include "shooter/orb/OrbUi.h"

REGISTER_COMPONENT(Hud);

namespace {
constexpr int kOverOverlays = 10;
}

void Hud::OnShow() {
    _goalsUi->Show();
    EnableButtons();
    _noAdsButton->TryShowTooltip();
    // An earlier level may have ended with the counters lifted and their animated parts active, so
    // each showing starts from the plain state.
    RestoreScoreShowOnTopOfOverlay();
    const auto& progression = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData();
    // The number is set before the text whose key names the parameter; with the fruit skin on, the
    // bonus title is used instead.
    _levelLabel->SetParameter("LPLEVEL", fmt::to_string(progression.CurrentLevel()));
    _levelLabel->SetText(FruitSkin::IsOn() ? "ID_BONUS_LEVEL" : "ID_LEVEL_LPLEVEL");
}

void Hud::OnUnfocused(UiScreen&) { _clearScoreUi->HideCombo(); }

// HudController::Deinit calls this and OnDestroy does so again, so the panels have to bear a
// second Deinit.
void Hud::Deinit() {
    _gameplayLateralCoinsUi->Deinit();
    _rvShooterUi->Deinit();
    _rvOrbUi->Deinit();
    _goalsUi->Deinit();
    _orbUi->DeInit();
    _clearScoreUi->Deinit();
    _settingsUI->Deinit();
}

// Covers just these two; HudController switches the boosters separately.
void Hud::SetButtonsInteractable(bool interactable) {
    _noAdsButton->SetInteractable(interactable);
    _swapBallRvui->SetInteractable(interactable);
}

// --- over what covers the level at its end
void Hud::ClearScoreShowOnTopOfOverlay(int index) {
    Canvas& canvas = *_clearScoreCanvasElements.at(std::size_t(index));
    canvas.overridesSorting = true;
    canvas.sortingOrder = kOverOverlays;
}
void Hud::RestoreScoreShowOnTopOfOverlay(int index) {
    Canvas& canvas = *_clearScoreCanvasElements.at(std::size_t(index));
    canvas.overridesSorting = false;
    canvas.sortingOrder = 0;
    // The counter's animated part is switched off too, so restoring does more than undo the lift.
    _clearScoreAnimatedElements.at(std::size_t(index))->Owner().SetActive(false);
}
void Hud::RestoreScoreShowOnTopOfOverlay() {
    for (int i = 0; i < int(_clearScoreCanvasElements.size()); ++i) RestoreScoreShowOnTopOfOverlay(i);
}
void Hud::DEBUG_ResetClearScoreAnims() {
    for (const Link<Animator>& animator : _clearScoreAnimatedElements) {
        animator->Owner().SetActive(false);
        // Rebinding takes the animator back to its initial state, which switching its object off
        // alone needn't do.
        animator->Rebind();
    }
}
