#include "ui/settings/JourneySettingsScreen.h"

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"

REGISTER_COMPONENT(JourneySettingsScreen);

void JourneySettingsScreen::Init(const Callbacks& callbacks, bool editProfileButton) {
    Wire(_closeButton, callbacks.closeScreen);
    Wire(_consentButton, callbacks.onShowGdpr);
    Wire(_editProfileButton, callbacks.showEditProfile);
    Wire(_supportButton, callbacks.supportButtonClicked);
    for (const auto& button : _hapticButtons) Wire(button, callbacks.toggleHaptic);
    for (const auto& button : _soundsButtons) Wire(button, callbacks.toggleSounds);
    _editProfileButton->Owner().SetActive(editProfileButton);
}

void JourneySettingsScreen::Wire(const Link<Button>& button, const std::function<void()>& onClick) {
    button->RemoveAllListeners();
    button->AddListener(onClick);
}

void JourneySettingsScreen::SetHapticEnabled(bool enabled) {
    _hapticEnabledRoot->SetActive(enabled);
    _hapticDisabledRoot->SetActive(!enabled);
}

void JourneySettingsScreen::SetSoundsEnabled(bool enabled) {
    _soundsEnabledRoot->SetActive(enabled);
    _soundsDisabledRoot->SetActive(!enabled);
}

void JourneySettingsScreen::SetUserID(std::string_view userID) {
    _userIDText->SetText(fmt::format("User ID: {}", userID));
}

void JourneySettingsScreen::UpdateEditInfo(Sprite* avatarSprite) { _avatarImage->overrideSprite = avatarSprite; }
