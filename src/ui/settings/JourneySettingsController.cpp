/*
 * Connects the settings screen with the player's stored settings. Open shows the screen, hands it
 * callbacks into this object and fills it from the settings. A toggle changes the stored value
 * first and then shows what is stored. The profile screen gets the current name and avatar and
 * reports the new ones through OnPlayerInfoScreenClosed. The user's id comes from the game
 * server's authentication stream, whether or not the screen is open.
 */
#include "ui/settings/JourneySettingsController.h"

#include "core/services/ServiceLocator.h"
#include "engine/render/Sprite.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "presentation/audio/SoundsSystem.h"
#include "services/game_server/NakamaServerSystem.h"
#include "services/help_desk/HelpshiftService.h"
#include "services/sdk/Tamberkit.h"
#include "ui/SettingsData.h"
#include "ui/screens/UiSystem.h"
#include "ui/settings/JourneySettingsScreen.h"
#include "ui/settings/PlayerInfoScreen.h"

JourneySettingsController::JourneySettingsController()
    : _settingsData(ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->SettingsData()),
      _gameData(ServiceLocator::GetService<GameSettings>()->GameData()) {
    const NakamaServer& server = ServiceLocator::GetService<NakamaServerSystem>()->Server();
    _authSubscription = server.isUserAuthenticated.Subscribe([this, &server](bool isAuthenticated) {
        // The id is kept even while there is no screen, so that Open can show it later; logging
        // out empties it.
        _userID = isAuthenticated ? server.UserId() : std::string();
        if (_settingsScreen) _settingsScreen->SetUserID(_userID);
    });
}

void JourneySettingsController::Open(std::function<void()> onClose) {
    _onClose = std::move(onClose);
    JourneySettingsScreen* screen = UiSystem::ShowScreen<JourneySettingsScreen>();
    // If no screen comes up, the caller still hears that the settings are over.
    if (!screen) return _onClose();
    _settingsScreen = screen;
    // The callbacks hold this, so the controller has to live as long as the screen can call them.
    // The last argument shows the edit button only to a player who already has a name.
    screen->Init({.onShowGdpr = [this] { ShowGDPRSettings(); },
                  .toggleHaptic = [this] { ToggleHaptic(); },
                  .toggleSounds = [this] { ToggleSounds(); },
                  .closeScreen = [this] { CloseScreen(); },
                  .supportButtonClicked = ShowSupportConversation,
                  .showEditProfile = [this] { EditProfile(); }},
                 !_settingsData.PlayerName().empty());
    screen->SetHapticEnabled(_settingsData.VibrationActive());
    screen->SetSoundsEnabled(_settingsData.SoundsActive());
    // The sprite is looked up once and kept, so that EditProfile offers the same face as this
    // screen shows.
    _avatar = _gameData.GetAvatarSprite(_settingsData.PlayerAvatar());
    screen->UpdateEditInfo(_avatar.Get());
    screen->SetUserID(_userID);
}

void JourneySettingsController::CloseScreen() { UiSystem::CloseScreen<JourneySettingsScreen>(_onClose); }

void JourneySettingsController::ToggleHaptic() {
    _settingsData.SetVibrationActive(!_settingsData.VibrationActive());
    _settingsScreen->SetHapticEnabled(_settingsData.VibrationActive());
}

void JourneySettingsController::ToggleSounds() {
    SoundsSystem::ToggleSounds();
    // Read back after the toggle, so the screen shows the stored value and not an assumed one.
    _settingsScreen->SetSoundsEnabled(_settingsData.SoundsActive());
}

// They are smaller than the settings, which would look out behind them.
void JourneySettingsController::ShowGDPRSettings() {
    Tamberkit::HideCrossPromo();
    _settingsScreen->ActiveCanvas(false);
    // The callback holds the screen's Ref and not this: the screen may be gone by the time the
    // privacy settings close, but the cross promotion has to come back all the same.
    Tamberkit::ShowGDPRSettings([settings = _settingsScreen] {
        if (settings) settings->ActiveCanvas(true);
        Tamberkit::ShowCrossPromo();
        ServiceLocator::GetService<NakamaServerSystem>()->TellTamberId();
    });
}

void JourneySettingsController::ShowSupportConversation() {
    ServiceLocator::GetService<HelpshiftService>()->ShowConversation();
}

void JourneySettingsController::EditProfile() {
    PlayerInfoScreen* screen = UiSystem::ShowScreen<PlayerInfoScreen>();
    if (!screen) return;
    screen->Init(
        _settingsData, _avatar.Get(), _gameData.AvatarImages(),
        [this](const std::string& name, const std::string& avatar) { OnPlayerInfoScreenClosed(name, avatar); });
}

void JourneySettingsController::OnPlayerInfoScreenClosed(const std::string& playerName,
                                                         const std::string& playerAvatar) {
    if (!_settingsScreen) return;
    _settingsData.SetPlayerName(playerName, playerAvatar);
    // The avatar arrives as the name of its sprite's asset, so the sprite itself is looked up
    // again.
    _avatar = _gameData.GetAvatarSprite(playerAvatar);
    _settingsScreen->UpdateEditInfo(_avatar.Get());
}
