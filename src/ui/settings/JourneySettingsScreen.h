/*
 * Declares a screen that knows nothing of where the settings are stored: taps leave through the
 * callbacks, and values come in through the setters. Init comes first and only wires the buttons,
 * so the caller has to set vibration, sounds, id and avatar afterwards.
 */
#pragma once
#include "ui/screens/UiScreen.h"

class Button;
class Label;
class LayoutGroup;
class LoginFBButton;
class Picture;
class RectTransform;
class Sprite;

// The player's settings, opened from the main screen: vibration, sounds, privacy, help, and who he is.
class JourneySettingsScreen : public UiScreen {
public:
    struct Callbacks {
        std::function<void()> onShowGdpr, toggleHaptic, toggleSounds, closeScreen, supportButtonClicked,
            showEditProfile;
    };
    // A later call replaces the earlier callbacks on the buttons, since Wire clears them first.
    void Init(const Callbacks& callbacks, bool editProfileButton);

    void SetHapticEnabled(bool enabled);
    void SetSoundsEnabled(bool enabled);
    void SetUserID(std::string_view userID);
    void UpdateEditInfo(Sprite* avatarSprite);

    FIELDS_OF(UiScreen, _closeButton, _hapticButtons, _soundsButtons, _consentButton, _editProfileButton,
              _supportButton, _avatarImage, _hapticEnabledRoot, _hapticDisabledRoot, _soundsEnabledRoot,
              _soundsDisabledRoot, _userIDText, _loginFBButton, _card, _rows)

private:
    void FitCard();
    static void Wire(const Link<Button>& button, const std::function<void()>& onClick);

    Link<Button> _closeButton, _consentButton, _editProfileButton, _supportButton;
    // Lists, because several buttons may toggle one setting; those in one list share a callback.
    std::vector<Link<Button>> _hapticButtons, _soundsButtons;
    Link<Picture> _avatarImage;
    Link<SceneObject> _hapticEnabledRoot, _hapticDisabledRoot, _soundsEnabledRoot, _soundsDisabledRoot;
    Link<Label> _userIDText;
    Link<LoginFBButton> _loginFBButton;
    // FitCard sets the card's height from what the rows prefer.
    Link<RectTransform> _card;
    Link<LayoutGroup> _rows;
    Subscription _fitting;
};
