/*
 * Puts up the piggy bank's screens and lets whoever asked know when they are over. The queued
 * command moves the main screen's panels away, runs the callable it was given and brings the
 * panels back when that calls back. The two controllers each open one screen, whose buttons close
 * it and pass the caller's callback on.
 */
#include "features/season/piggy_bank/PiggyBankPopupControllers.h"

#include "features/season/piggy_bank/PiggyBankFeature.h"
#include "features/season/piggy_bank/PiggyBankScreens.h"
#include "presentation/animation/flights/TweenGroup.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

// --- over the main screen

PiggyBankCommandPresentation::PiggyBankCommandPresentation(const PiggyBankFeature& feature, std::string id,
                                                           std::function<void(Callback)> onExecute,
                                                           Callback onPresentationClose)
    : MainScreenCommand(std::move(id), 1),
      _piggyBankFeature(feature),
      _onExecute(std::move(onExecute)),
      _onPresentationClose(std::move(onPresentationClose)) {}

bool PiggyBankCommandPresentation::CanExecute() { return _piggyBankFeature.IsEnabled(); }

void PiggyBankCommandPresentation::OnExecute() {
    if (MainScreen()) MainScreen()->ShowHideAll().PlayForward();
    // The command is held weakly, so a late callback neither keeps it alive nor touches it once it
    // has gone.
    _onExecute([command = weak_from_this()] {
        if (const auto self = command.lock()) self->PresentationScreenClose();
    });
}

void PiggyBankCommandPresentation::PresentationScreenClose() {
    // A callback that comes after the command has finished is ignored, so the panels aren't played
    // back twice.
    if (HasFinished()) return;
    if (MainScreen()) MainScreen()->ShowHideAll().PlayBackward();
    Finish();
    if (_onPresentationClose) _onPresentationClose();
}

// --- a new one

void PiggyBankPresentationController::ShowScreen(std::function<void()> onClose, float coinsFloor) {
    const auto* screen = UiSystem::ShowScreen<PiggyBankPresentationScreen>([&](PiggyBankPresentationScreen& shown) {
        shown.Init([onClose] { UiSystem::CloseScreen<PiggyBankPresentationScreen>(onClose); }, coinsFloor);
    });
    // Without a screen there is no button to call back, and a queued command would wait forever.
    if (!screen && onClose) onClose();
}

// --- breaking it

void PiggyBankBuyController::ShowScreen(PiggyBankFeature& feature, Callback onBuy, Callback onClose, bool isReminder) {
    const auto closeThen = [](Callback then) {
        return [then = std::move(then)] { UiSystem::CloseScreen<PiggyBankBuyScreen>(then); };
    };
    _buyScreen = UiSystem::ShowScreen<PiggyBankBuyScreen>([&](PiggyBankBuyScreen& screen) {
        screen.Init(feature, _piggyProduct.get(), isReminder, closeThen(onBuy), closeThen(onClose),
                    [this, &feature] { OnMoreCoins(feature); });
    });
    if (!_buyScreen && onClose) onClose();
}

void PiggyBankBuyController::OnMoreCoins(PiggyBankFeature& feature) {
    // The coins go in first: the screen then asks the feature whether the pig is full to choose
    // its animation.
    feature.AddCoinsFromRV();
    if (_buyScreen) _buyScreen->OnMoreCoins();
}
