/*
 * Lets the player edit a name and pick one of several avatars, then hands both to the continue
 * callback. Init fills the name field, creates the current avatar first and the others in random
 * order behind it. Taps move the selection through OnDuelAvatarClicked, and edits pass through
 * OnUserNameChanged, which turns blanks away. Logging in to the social network adds its picture as
 * one more avatar, and a login that fails takes it away again.
 */
#include "ui/settings/PlayerInfoScreen.h"

#include "core/services/BreadcrumbsLogger.h"
#include "core/time/GameTime.h"
#include "core/util/ListExtensions.h"
#include "engine/animation/AnimationCurve.h"
#include "engine/assets/Template.h"
#include "engine/ui/Interface.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/TextInput.h"
#include "level/data/GameData.h"
#include "services/game_server/screens/LoginButtons.h"
#include "services/game_server/screens/UiFBUtils.h"
#include "ui/SettingsData.h"
#include "ui/parts/ScreenParts.h"
#include "ui/screens/UiSystem.h"
#include "ui/settings/Avatar.h"

REGISTER_COMPONENT(PlayerInfoScreen);

void PlayerInfoScreen::Init(SettingsData& settingsData, Sprite* currentAvatar, std::vector<Link<Sprite>> avatarImages,
                            ContinueCallback continueCallback) {
    _settingsData = &settingsData;
    _continueCallback = std::move(continueCallback);
    _continueButton->RemoveAllListeners();
    _continueButton->AddListener([this] { OnCloseButton(); });
    _nameField->OnEndEdit().Subscribe([this](const std::string& value) { OnUserNameChanged(value); }).Forget();

    _nameFieldStoredField = settingsData.PlayerName();
    if (_nameFieldStoredField.empty()) _nameFieldStoredField = NameForNow();
    _nameField->SetText(_nameFieldStoredField);

    _currentAvatar = CreateAvatar(currentAvatar, true);
    // The current avatar already stands in front, so it is taken out of the rest or it would
    // appear twice.
    std::erase_if(avatarImages, [currentAvatar](const auto& image) { return image.Get() == currentAvatar; });
    ListExtensions::Shuffle(avatarImages);
    for (const auto& image : avatarImages) CreateAvatar(image.Get(), false);

    _fbPanel->LoginFinishes = [this](bool success) { OnLoginFBFinishes(success); };
    // A player who already wears the network's picture has its avatar now, so no second one is
    // made. Otherwise it is added only when he is logged in and the picture can be loaded.
    if (_currentAvatar->AvatarName() == UiFBUtils::kFBAvatar)
        _fbAvatar = _currentAvatar;
    else if (Sprite* picture = _fbPanel->isLogged() ? UiFBUtils::LoadFBTexture() : nullptr)
        OnFBImageCreated(*picture);
}

std::string PlayerInfoScreen::NameForNow() {
    // The front part is kept when the text is too long: with a limit of 10, Player1234567 would
    // become Player1234.
    return fmt::format("Player{}", GameTime::CurrentGameTimeTimestamp()).substr(0, GameData::kMaxLengthLabel);
}

// --- the face of the social network

void PlayerInfoScreen::OnLoginFBFinishes(bool success) {
    if (success)
        return UiFBUtils::UpdateFBUserImage([screen = Ref(this)](Sprite& picture) {
            BreadcrumbsLogger::Log("[PlayerInfoScreen] OnFBImageCreated callback");
            // The picture may arrive after the screen has gone, or when its avatar is already
            // there; both cases are dropped.
            if (screen && !screen->_fbAvatar) screen->OnFBImageCreated(picture);
        });
    if (_fbAvatar) {
        // The selection has to move to another avatar before this one is destroyed.
        RemoveFBAvatar();
        _fbAvatar->Owner().Destroy();
    }
    UiFBUtils::RemoveFBUserImage();
}

void PlayerInfoScreen::OnFBImageCreated(Sprite& picture) {
    BreadcrumbsLogger::Log("[PlayerInfoScreen] OnFBImageCreated image created");
    _fbAvatar = &CreateAvatar(&picture, false);
    _fbAvatar->Owner().SetSiblingIndex(1);  // behind the chosen one
}

// The player doesn't stay without a face.
void PlayerInfoScreen::RemoveFBAvatar() {
    // It leaves the list first, so that the front one chosen below can't be the one that goes.
    std::erase_if(_avatars, [this](const Ref<Avatar>& avatar) { return avatar.Get() == _fbAvatar.Get(); });
    if (_currentAvatar.Get() != _fbAvatar.Get() || _avatars.empty()) return;
    OnDuelAvatarClicked(*_avatars.front());
    // Stored at once and not only on continue, so the settings stop naming the removed picture
    // even if the screen isn't left by its button.
    _settingsData->SetPlayerName(_nameFieldStoredField, _currentAvatar->AvatarName());
}

Avatar& PlayerInfoScreen::CreateAvatar(Sprite* sprite, bool selected) {
    Avatar& avatar = *Instantiate(_duelsAvatarTemplate->Owner(), _scrollParent.Get()).GetComponent<Avatar>();
    // The tick and the unselected mark are opposites; OnDuelAvatarClicked keeps them so.
    avatar.Init(sprite, "", selected, !selected, [this](Avatar& clicked) { OnDuelAvatarClicked(clicked); });
    _avatars.push_back(&avatar);
    return avatar;
}

void PlayerInfoScreen::OnDuelAvatarClicked(Avatar& avatar) {
    // The old avatar is unmarked before the new one is marked, so a tap on the one already chosen
    // leaves it chosen.
    if (_currentAvatar) {
        _currentAvatar->ShowTick(false);
        _currentAvatar->ShowUnselected(true);
    }
    _currentAvatar = &avatar;
    avatar.ShowTick(true);
    avatar.ShowUnselected(false);
}

void PlayerInfoScreen::OnUserNameChanged(const std::string& value) {
    // An empty text is blank too, as nothing is found in it. The field then gets the last good
    // name back.
    const bool isBlank = value.find_first_not_of(" \t\n") == std::string::npos;
    if (isBlank)
        _nameField->SetText(_nameFieldStoredField);
    else
        _nameFieldStoredField = value;
}

void PlayerInfoScreen::OnCloseButton() {
    _nameField->Deselect();  // what was being written counts
    // The callback carries copies, so it needs nothing of this screen once it is closed. The name
    // is copied after Deselect, which can still change it through OnUserNameChanged.
    UiSystem::CloseScreen<PlayerInfoScreen>([callback = _continueCallback, name = _nameFieldStoredField,
                                             avatar = _currentAvatar->AvatarName()] { callback(name, avatar); });
}
