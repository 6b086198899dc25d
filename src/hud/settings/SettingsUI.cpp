/*
 * Opens and closes the small settings menu of a level and passes its button presses on through
 * Callbacks. Opening moves the menu under _openRoot and turns on the touch blocker; closing puts
 * it back at the parent and place noted in Init. The pause is reported through PauseAfter, at once
 * on opening and after the closing time on closing.
 */
#include "hud/settings/SettingsUI.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Picture.h"
#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(SettingsUI);

namespace {
constexpr AnimatorName kOpenSettings = "OpenSettings";
constexpr double kClosingTime = 0.3;
}  // namespace

void SettingsUI::Init(bool exitActive, bool hapticEnabled, bool soundsEnabled, Callbacks callbacks) {
    // An open menu must go home first, or _openRoot would be noted below as its parent. The Stop
    // after it drops the report that Close has just planned.
    Close();
    _pausing.Stop();
    _mainParent = Owner().Parent();
    _mainPlace = RectTransform::Of(Owner()).anchoredPosition;
    _callbacks = std::move(callbacks);
    _canInteract = true;

    _quitButton->Init([this] {
        if (_open) _callbacks.onQuit();  // not while the menu closes: the level may be over
    });
    _hapticButton->Init([this] { _callbacks.onHaptic(); });
    _soundsButton->Init([this] { _callbacks.onSounds(); });
    _settingsButton->Init([this] { ToggleSettingsVisibility(); });
    _blackOverlayButton->Init([this] { ToggleSettingsVisibility(); });
    _quitButton->Owner().SetActive(exitActive);
    SetHapticEnabled(hapticEnabled);
    SetSoundsEnabled(soundsEnabled);
}

void SettingsUI::Deinit() {
    // Drops a report still on its way, so onSettings isn't called after this.
    _pausing.Stop();
    for (const auto& button : {_quitButton, _hapticButton, _soundsButton, _settingsButton, _blackOverlayButton})
        button->Deinit();
}

void SettingsUI::SetHapticEnabled(bool on) {
    _hapticIcon->sprite = on ? _hapticOn : _hapticOff;
    _hapticIcon->grey = on ? 0 : 1;
}
void SettingsUI::SetSoundsEnabled(bool on) {
    _soundsIcon->sprite = on ? _soundsOn : _soundsOff;
    _soundsIcon->grey = on ? 0 : 1;
}

// --- open and closed
void SettingsUI::ToggleSettingsVisibility() {
    if (!_canInteract) return;
    if (!_open) return Open();
    Close();
    // Sent only when the player closes the menu with the gear or the overlay. Code that calls
    // Close has to report the return itself.
    _callbacks.onBackToGameplay(true);
}

void SettingsUI::Open() {
    if (!_open) {
        _open = true;
        _animator->SetFlag(kOpenSettings, true);
        Owner().SetParent(_openRoot.Get(), Keep::World);
        _touchBlocker->SetEnabled(true);
        PauseAfter(0, true);
    }
    // Sent even if the menu was open already.
    _callbacks.onBackToGameplay(false);
}

void SettingsUI::Close() {
    if (!_open) return;
    _open = false;
    _animator->SetFlag(kOpenSettings, false);
    PauseAfter(kClosingTime, false);
    Owner().SetParent(_mainParent.Get(), Keep::World);
    RectTransform& rect = RectTransform::Of(Owner());
    rect.Place();
    rect.anchoredPosition = _mainPlace;  // the parent may have been sliding when it was opened
    _touchBlocker->SetEnabled(false);
}

// Only the last wish counts: a menu that is opened again while it closes stays paused.
void SettingsUI::PauseAfter(double seconds, bool paused) {
    // Closed at 1.0 s and opened again at 1.2 s, the report of false due at 1.3 s is dropped here
    // and true takes its place.
    _pausing.Stop();
    _pausing = CallAfter(*this, seconds, [this, paused] { _callbacks.onSettings(paused); });
}
