#pragma once
#include <functional>

#include "engine/streams/Subscription.h"

class GameData;
class JourneySettingsScreen;
class SettingsData;
class Sprite;

// What the player's settings do when they are opened from the main screen.
class JourneySettingsController {
public:
    JourneySettingsController();

    void Open(std::function<void()> onClose);

private:
    void CloseScreen();
    void ToggleHaptic();
    void ToggleSounds();
    void ShowGDPRSettings();
    static void ShowSupportConversation();
    void EditProfile();
    void OnPlayerInfoScreenClosed(const std::string& playerName, const std::string& playerAvatar);

    Ref<JourneySettingsScreen> _settingsScreen;
    SettingsData& _settingsData;
    const GameData& _gameData;
    Link<Sprite> _avatar;  // as long as the player has picked none, it is another one each time
    std::function<void()> _onClose;
    std::string _userID;  // empty until the game server knows the player
    Subscription _authSubscription;
};
