/*
 * Shows the settings and passes taps on, without changing a setting itself. Init wires the buttons
 * to the callbacks, and the setters then bring the visible state in line with what the caller
 * tells them. The card's height follows its rows one frame after Init.
 */
#include "ui/settings/JourneySettingsScreen.h"

#include "engine/streams/Timers.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "services/game_server/screens/LoginButtons.h"
#include "services/game_server/screens/UiFBUtils.h"

REGISTER_COMPONENT(JourneySettingsScreen);

void JourneySettingsScreen::Init(const Callbacks& callbacks, bool editProfileButton) {
    Wire(_closeButton, callbacks.closeScreen);
    Wire(_consentButton, callbacks.onShowGdpr);
    Wire(_editProfileButton, callbacks.showEditProfile);
    Wire(_supportButton, callbacks.supportButtonClicked);
    for (const auto& button : _hapticButtons) Wire(button, callbacks.toggleHaptic);
    for (const auto& button : _soundsButtons) Wire(button, callbacks.toggleSounds);
    _loginFBButton->LoginFinishes = UiFBUtils::OnLoginFinished;
    _editProfileButton->Owner().SetActive(editProfileButton);
    _fitting = Timers::NextFrame([this] { FitCard(); });  // by then each login knows whether there is such a one
}

void JourneySettingsScreen::FitCard() {
    constexpr float kFrame = 250;  // the banner, the user's id and the borders
    // Rows that prefer a height of 600 make a card of 850.
    _card->sizeDelta.y = _rows->PreferredSize().y + kFrame;
}

void JourneySettingsScreen::Wire(const Link<Button>& button, const std::function<void()>& onClick) {
    // Clearing first keeps a second Init from adding a second listener; one tap would then toggle
    // twice and change nothing.
    button->RemoveAllListeners();
    button->AddListener(onClick);
}

void JourneySettingsScreen::SetHapticEnabled(bool enabled) {
    // Two roots stand for the two states, so both are set each time and exactly one stays active.
    _hapticEnabledRoot->SetActive(enabled);
    _hapticDisabledRoot->SetActive(!enabled);
}

void JourneySettingsScreen::SetSoundsEnabled(bool enabled) {
    _soundsEnabledRoot->SetActive(enabled);
    _soundsDisabledRoot->SetActive(!enabled);
}

void JourneySettingsScreen::SetUserID(std::string_view userID) {
    _userIDText->SetText(fmt::format("User ID: {}", userID));
    // Without an id the whole line is hidden, or a bare "User ID:" would stand there.
    _userIDText->Owner().SetActive(!userID.empty());
}

void JourneySettingsScreen::UpdateEditInfo(Sprite* avatarSprite) { _avatarImage->overrideSprite = avatarSprite; }
