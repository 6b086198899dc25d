/*
 * Declares the settings menu and the callbacks it reports through. Init must run before the menu
 * is used, as it stores the callbacks, notes the home place and allows interaction. The owner then
 * sets the icons with SetHapticEnabled and SetSoundsEnabled, since a press on a switch only calls
 * back and changes no icon itself.
 */
#pragma once
#include <functional>

#include "engine/animation/Animator.h"
#include "engine/tasks/Routine.h"

class Canvas;
class Picture;
class Sprite;
class UiButton;

// The gear in a level, and the small menu that opens below it.
class SettingsUI : public Component {
public:
    using Call = std::function<void()>;
    using BoolCall = std::function<void(bool)>;
    // Each one must be set: they are called without a check for empty.
    struct Callbacks {
        BoolCall onSettings;        // open, and so paused
        BoolCall onBackToGameplay;  // the launcher is there
        Call onHaptic, onSounds, onQuit;
    };

    void Init(bool exitActive, bool hapticEnabled, bool soundsEnabled, Callbacks callbacks);
    void Deinit();

    bool IsOpen() const { return _open; }
    void Open();
    void Close();
    void ToggleSettingsVisibility();
    void EnableInteraction() { _canInteract = true; }
    void DisableInteraction() { _canInteract = false; }
    void SetHapticEnabled(bool on);
    void SetSoundsEnabled(bool on);

    FIELDS(_animator, _quitButton, _hapticButton, _soundsButton, _settingsButton, _blackOverlayButton, _hapticIcon,
           _soundsIcon, _hapticOn, _hapticOff, _soundsOn, _soundsOff, _openRoot, _touchBlocker)

private:
    void PauseAfter(double seconds, bool paused);

    Link<Animator> _animator;
    Link<UiButton> _quitButton, _hapticButton, _soundsButton, _settingsButton, _blackOverlayButton;
    Link<Picture> _hapticIcon, _soundsIcon;
    Link<Sprite> _hapticOn, _hapticOff, _soundsOn, _soundsOff;
    Link<SceneObject> _openRoot;  // above the other panels
    Link<Canvas> _touchBlocker;

    Link<SceneObject> _mainParent;
    Vec2 _mainPlace{0};
    Callbacks _callbacks;
    Routine _pausing;
    // _canInteract is asked only in ToggleSettingsVisibility; direct calls of Open and Close go
    // ahead without it.
    bool _open = false, _canInteract = false;
};
