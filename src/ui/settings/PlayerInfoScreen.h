/*
 * Declares the profile screen, which works on a name and a selected avatar until the continue
 * button hands both to the callback. Init has to come before anything else, since it sets the
 * settings, the callback and the first avatar that the other methods use.
 */
#pragma once
#include "ui/screens/UiScreen.h"

class Avatar;
class Button;
class PreLevelBoosterFBPanel;
class SettingsData;
class Sprite;
class TextInput;

// Where the player writes his name and picks his face.
class PlayerInfoScreen : public UiScreen {
public:
    using ContinueCallback = std::function<void(const std::string& name, const std::string& avatar)>;
    void Init(SettingsData& settingsData, Sprite* currentAvatar, std::vector<Link<Sprite>> avatarImages,
              ContinueCallback continueCallback);
    static std::string NameForNow();  // of one who hasn't chosen any

    FIELDS_OF(UiScreen, _nameField, _continueButton, _fbPanel, _duelsAvatarTemplate, _scrollParent)

private:
    Avatar& CreateAvatar(Sprite* sprite, bool selected);
    void OnLoginFBFinishes(bool success);
    void OnFBImageCreated(Sprite& picture);
    void RemoveFBAvatar();
    void OnDuelAvatarClicked(Avatar& avatar);
    void OnUserNameChanged(const std::string& value);
    void OnCloseButton();

    Link<TextInput> _nameField;
    Link<Button> _continueButton;
    Link<PreLevelBoosterFBPanel> _fbPanel;
    Link<Avatar> _duelsAvatarTemplate;
    Link<SceneObject> _scrollParent;

    std::string _nameFieldStoredField;  // the last one that was no blank
    ContinueCallback _continueCallback;
    // Not owned; the settings have to outlive the screen's use of them.
    SettingsData* _settingsData = nullptr;
    // Both may be the same avatar, when the player wears the network's picture.
    Ref<Avatar> _currentAvatar, _fbAvatar;
    // In order of creation; the front one steps in when the network's avatar is removed while
    // selected.
    std::vector<Ref<Avatar>> _avatars;
};
