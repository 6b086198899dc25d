/*
 * Carries a screen through its life: InitCanvas once, then Show, Focused, Unfocused, Hide,
 * CloseScreen and Remove as UiSystem calls them, each ending in or passing through a hook for
 * derived classes. Canvas and game object are switched together, and touches depend on two flags
 * that RefreshInput combines.
 */
#include "ui/screens/UiScreen.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(UiScreen);

bool UiScreen::IsShown() const { return _screenCanvas && _screenCanvas->IsEnabled(); }
void UiScreen::ActiveCanvas(bool enabled) { _screenCanvas->SetEnabled(enabled); }

float UiScreen::GetAlpha() const { return _screenCanvasGroup->alpha; }
void UiScreen::SetAlpha(float alpha) { _screenCanvasGroup->alpha = alpha; }

// --- touches

void UiScreen::EnableInput() {
    _takesTouches = true;
    RefreshInput();
}

void UiScreen::DisableInput() {
    _takesTouches = false;
    RefreshInput();
}

void UiScreen::SetInTransition(bool isInTransition) {
    _isInTransition = isInTransition;
    RefreshInput();
}

// Both flags are kept apart so that enabling input during a transition isn't lost: it takes effect
// when the transition ends.
void UiScreen::RefreshInput() { _screenCanvasGroup->takesTouches = _takesTouches && !_isInTransition; }

// --- life

Subscription UiScreen::RegisterOnDestroyListener(DestroyListener listener) {
    if (!listener) return {};
    return _onDestroyListeners.Subscribe([listener = std::move(listener)](UiScreen* screen) { listener(*screen); });
}

void UiScreen::InitCanvas() {
    _screenCanvas = Owner().GetComponent<Canvas>();
    _screenCanvasGroup = Owner().GetComponent<CanvasGroup>();
    // The other methods use both links without checking, so a screen lacking either is refused
    // here.
    if (!_screenCanvas || !_screenCanvasGroup)
        throw std::logic_error(Owner().Path() + " needs a Canvas and a CanvasGroup to be a screen");
    _screenCanvas->SetEnabled(false);
    OnInitCanvas();
}

void UiScreen::Show() {
    if (playSounds) SoundsSystem::Play("window_open");
    _screenCanvas->SetEnabled(true);
    Owner().SetActive(true);
    Sort();
    OnShow();
}

void UiScreen::Sort() {
    // An order of 0, which is also what the unset layer -1 gives, leaves the canvas to the normal
    // sorting.
    _screenCanvas->overridesSorting = SortingOrder() != 0;
    _screenCanvas->sortingOrder = SortingOrder();
}

void UiScreen::Hide() {
    _screenCanvas->SetEnabled(false);
    Owner().SetActive(false);
    OnHide();
}

// It is on its way out: a second tap on its buttons comes too late.
void UiScreen::CloseScreen() {
    _isScreenReady = false;
    DisableInput();
    if (playSounds) SoundsSystem::Play("window_close");
    OnClose();
}

void UiScreen::Remove() {
    // Listeners are told while the screen is still active and before OnRemove, and are dropped
    // only afterwards.
    _onDestroyListeners.Emit(this);
    _screenCanvas->SetEnabled(false);
    Owner().SetActive(false);
    OnRemove();

    // A cached one comes again as new, however it went.
    _onDestroyListeners.Clear();
    // Must be cleared before EnableInput, or touches would stay off.
    _isInTransition = false;
    EnableInput();
    SetAlpha(1);
}

void UiScreen::Focused() {
    _isScreenReady = true;
    if (autoManageInteraction) EnableInput();
    OnFocused();
}

void UiScreen::Unfocused(UiScreen& topScreen) {
    _isScreenReady = false;
    if (autoManageInteraction) DisableInput();
    OnUnfocused(topScreen);
}

void UiScreen::UpdateScreen() {
    if (IsShown()) OnUpdate();
}
