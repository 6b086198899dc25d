/*
 * Shows the extra moves in three places: a number on an indicator, an animation in a level and a
 * welcome popup in the city. The animations drive the order of events by calling methods by name,
 * and the code here answers each call. In the popup, the button only starts the closing animation,
 * which launches a token to the play button, brings the main screen back and at last calls the
 * close callback. The main screen and the indicator can vanish meanwhile, so they are tested
 * before use.
 */
#include "features/events/resting_bonus/RestingBonusParts.h"

#include "engine/animation/Animator.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/ui/graphics/Label.h"
#include "features/events/resting_bonus/RestingBonusFeature.h"
#include "hud/HudController.h"
#include "hud/panels/MovesUiController.h"
#include "presentation/animation/flights/TweenGroup.h"
#include "presentation/animation/projectiles/Projectiles.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiButton.h"

namespace RestingBonus {

REGISTER_COMPONENT(RestingBonusIndicator);
REGISTER_COMPONENT(RestingBonusGameplayAnim);
// The names must be the same as the methods listed under METHODS in the header.
AWAITS_EVENTS(RestingBonusGameplayAnim, "OnAddBalls", "OnAnimationDone");
REGISTER_COMPONENT(RestingBonusWelcomePopup);
AWAITS_EVENTS(RestingBonusWelcomePopup, "LaunchProjectile", "ShowPlayButton", "CloseOutFinish");
REGISTER_COMPONENT(PetsRestingBonusWelcomePopup);

namespace {
// Longer than the default flight time of 1. A token is destroyed after this time, so a longer
// flight would be cut off before it lands and sets the indicator.
constexpr double kShownFor = 2;

void DestroyLater(Component& shown) {
    CallAfter(shown, kShownFor, [shown = Ref(shown)] { shown->Owner().Destroy(); });
}
}  // namespace

void RestingBonusIndicator::SetMoves(int moves, bool plusLabel) {
    Owner().SetActive(moves > 0);
    // SetMoves(3, true) writes +3, SetMoves(23, false) writes 23.
    _moves->SetText(fmt::format("{}{}", plusLabel ? "+" : "", moves));
}

// --- in a level

void RestingBonusGameplayAnim::Init(int extraMoves, int moves, HudController& hudController,
                                    std::function<void()> animationDoneCallback) {
    _extraMoves = extraMoves;
    _totalMoves = moves;
    _hudController = &hudController;
    _animationDoneCallback = std::move(animationDoneCallback);
    _movesText->SetText(fmt::format("+{}", extraMoves));
}

// Starts the routine and returns at once; the animation runs on beside it.
void RestingBonusGameplayAnim::OnAddBalls() { AddBalls(); }

Routine RestingBonusGameplayAnim::AddBalls() {
    MovesUiController& counter = _hudController->MovesUiController();
    // The time is shared out among the balls: 2 for 4 moves makes 0.5 each.
    co_await counter.AddBallsAnimatedRoutine(_extraMoves, _AddBallsTime / float(_extraMoves));
    SceneObject* text = counter.TextTransform();
    if (!text) co_return;
    auto& indicator = Instantiate(*_indicatorTemplate, text);
    indicator.SetMoves(_totalMoves, false);
    DestroyLater(indicator);
}

// The callback destroys this object's owner, so nothing may follow it.
void RestingBonusGameplayAnim::OnAnimationDone() { _animationDoneCallback(); }

// --- in the city

void RestingBonusWelcomePopup::Init(RestingBonusFeature& feature, RestingBonusIndicator* indicator,
                                    MainScreen* mainScreen, std::function<void()> closeCallback) {
    _feature = &feature;
    _indicator = indicator;
    _mainScreen = mainScreen;
    _closeCallback = std::move(closeCallback);
    _paramsManager->SetParameter("LP_MOVES", fmt::to_string(feature.ExtraMoves()));
    _movesAmount->SetText(fmt::format("+{}", feature.ExtraMoves()));
    _okButton->Init([this] { OnCloseButton(); });
    if (_mainScreen) _mainScreen->ShowHideAll().PlayForward();
    // ShowPlayButton may now undo the PlayForward above. The flag starts as true so that a popup
    // removed before Init doesn't play the main screen backward.
    _isPlayButtonShown = false;
    // Hidden so that the new number appears only when the token lands.
    if (_indicator) _indicator->Owner().SetActive(false);
}

void RestingBonusWelcomePopup::OnCloseButton() { _animator->SetFlag("Close", true); }

void RestingBonusWelcomePopup::ShowPlayButton() {
    // Reached from the animation and again from OnRemove; the exchange lets only the first call
    // play.
    if (_mainScreen && !std::exchange(_isPlayButtonShown, true)) _mainScreen->ShowHideAll().PlayBackward();
}

void RestingBonusWelcomePopup::LaunchProjectile() {
    if (!_mainScreen || !_indicator) return;
    auto& token = Instantiate(_feature->MovesIndicatorProjectileTemplate(), &_mainScreen->Owner());
    token.Owner().SetPosition(_movesAmount->Owner().Position());
    // A point above the indicator in its own space, turned into world space. The 1 at the end
    // makes the matrix apply its translation too.
    const Vec3 above = _indicator->Owner().LocalToWorld() * Vec4(0, _notificationOffset, 0, 1);
    token.GoToDestination(
        above,
        [indicator = _indicator, moves = _feature->ExtraMoves()] {
            // Works on its own copies of the indicator reference and the number, not on the popup,
            // which may be closed before the token lands.
            if (indicator) indicator->SetMoves(moves, true);
        },
        _projectileTime);
    DestroyLater(token);
}

void RestingBonusWelcomePopup::CloseOutFinish() { _closeCallback(); }

// Brings the main screen back even if the popup goes without its closing animation, as when the
// feature is disabled.
void RestingBonusWelcomePopup::OnRemove() { ShowPlayButton(); }

}  // namespace RestingBonus
