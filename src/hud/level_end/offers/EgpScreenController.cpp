/*
 * Runs one coin offer from showing it to its outcome. ShowScreen stores the offer and its
 * callbacks, and the buttons come back through OnEGP or Close. Both end in HideScreen, where
 * _isOpen lets a single outcome through.
 */
#include "hud/level_end/offers/EgpScreenController.h"

#include "boosters/prelevel/PrelevelBoostersSystem.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "hud/level_end/offers/EGPScreen.h"
#include "services/tracking/GameTrackingSystem.h"
#include "ui/screens/UiSystem.h"

EGPScreen* EgpScreenController::ShowScreen(int egpIndex, std::shared_ptr<ProductPackageDefinition> egpDef,
                                           PowerUps powerUps, Callback onEgp, Callback onClose) {
    _egpDef = std::move(egpDef);
    _powerUps = std::move(powerUps);
    _onEgp = std::move(onEgp);
    _onClose = std::move(onClose);
    // Set before the screen is shown: if showing fails, Close below needs it to get as far as
    // onClose.
    _isOpen = true;
    // Wraps a method so that a button pressed after the controller is gone does nothing.
    const auto whileHere = [controller = Ref(this)](void (EgpScreenController::*call)()) {
        return [controller, call] {
            if (controller) (controller.Get()->*call)();
        };
    };
    EGPScreen* shown = UiSystem::ShowScreen<EGPScreen>([&](EGPScreen& screen) {
        screen.Init(egpIndex, _egpDef, _powerUps, whileHere(&EgpScreenController::OnEGP),
                    whileHere(&EgpScreenController::Close));
    });
    if (!shown) Close();
    return shown;
}

void EgpScreenController::OnEGP() {
    if (!_isOpen) return;
    // The power-ups are activated before _onEgp can let the level go on.
    for (const auto& [type, count] : _powerUps) _preLevelBoosterSystem.ActivatePreLevelBooster(type, count);
    if (auto* tracking = GameTrackingSystem::Find(); tracking && !_egpDef->Rewards().empty())
        tracking->TrackEgpPurchased(&_egpDef->Rewards().front(), true);
    HideScreen(_onEgp);
}

void EgpScreenController::HideScreen(const Callback& onHide) {
    if (!std::exchange(_isOpen, false)) return;
    // With no such screen on the stack there is nothing to close, so the callback runs directly.
    if (!UiSystem::GetStackedUiScreen<EGPScreen>()) return onHide();
    UiSystem::CloseScreen<EGPScreen>(onHide);
}
