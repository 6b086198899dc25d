/*
 * Wraps the engine's button so that a click is tracked, runs one replaceable action and then plays
 * a sound. The subscription lives while the component is enabled, whereas the action is set by
 * Init and cleared by Deinit. A click with no action still tracks and sounds.
 */
#include "ui/screens/UiButton.h"

#include "core/services/ServiceLocator.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "presentation/audio/SoundsSystem.h"
#include "services/tracking/GameTrackingSystem.h"

REGISTER_COMPONENT(UiButton);

namespace {
constexpr double kBetweenClicks = 0.5;
}

Button& UiButton::Button() const {
    if (!_button) _button = Owner().GetComponent<::Button>();
    return *_button;
}

bool UiButton::Interactable() const { return Button().interactable; }
void UiButton::SetInteractable(bool interactable) { Button().interactable = interactable; }

void UiButton::Init(ButtonListener buttonListener) {
    _buttonAction = std::move(buttonListener);
    // When the component isn't live, OnEnable will subscribe later.
    if (IsLive() && !_buttonDisposable.IsLive()) Subscribe();  // after a Deinit
    OnInit();
}

void UiButton::Init(ButtonListener buttonListener, std::string_view text) {
    SetText(text);
    Init(std::move(buttonListener));
}

void UiButton::Deinit() {
    _buttonAction = nullptr;
    Button().RemoveAllListeners();
}

void UiButton::SetText(std::string_view text) {
    if (_textLbl && text.find_first_not_of(" \t\r\n") != std::string_view::npos) _textLbl->SetText(text);
}

void UiButton::OnEnable() {
    Button().SetEnabled(true);
    Subscribe();
}

void UiButton::OnDisable() {
    _buttonDisposable.End();
    Button().SetEnabled(false);
}

void UiButton::Subscribe() {
    // nextClick belongs to the listener, so a new subscription takes its first click at once.
    // After a click at 10.0, one at 10.4 is dropped and one at 10.5 counts, unless double clicks
    // are allowed.
    _buttonDisposable = Button().Clicked().Subscribe([this, nextClick = -1.0]() mutable {
        if (Clock::UnscaledNow() < nextClick) return;
        if (!allowDoubleClick) nextClick = Clock::UnscaledNow() + kBetweenClicks;
        ClickButton();
    });
}

void UiButton::ClickButton() {
    Track();
    if (const ButtonListener action = _buttonAction) action();  // which may give the button another one
    SoundsSystem::Play("button_click");
}

void UiButton::Track() const {
    if (!_addTrackingEvent || _trackingId.empty()) return;
    if (auto* tracking = ServiceLocator::GetService<GameTrackingSystem>()) tracking->TrackButton(_trackingId);
}
