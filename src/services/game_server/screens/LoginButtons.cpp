#include "services/game_server/screens/LoginButtons.h"

#include "core/services/ServiceLocator.h"
#include "engine/assets/Terms.h"
#include "engine/assets/Web.h"
#include "engine/ui/graphics/Label.h"
#include "services/game_server/NakamaServerSystem.h"
#include "services/game_server/screens/LoginPopups.h"
#include "ui/screens/CloseButtonPopup.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(LoginFBButton);
REGISTER_COMPONENT(LoginAppleButton);
REGISTER_COMPONENT(PreLevelBoosterFBPanel);
REGISTER_COMPONENT(PreLevelBoosterApplePanel);

namespace {
AuthProvider* Supported(AuthProvider* provider) { return provider && provider->IsSupported() ? provider : nullptr; }
AuthProvider* FindFacebook(const NakamaServer& server) {
    return Supported(server.GetAuthProvider<FacebookAuthProvider>());
}
AuthProvider* FindApple(const NakamaServer& server) { return Supported(server.GetAuthProvider<AppleAuthProvider>()); }
}  // namespace

AuthProvider* LoginFBButton::FindProvider(const NakamaServer& server) const { return FindFacebook(server); }
AuthProvider* LoginAppleButton::FindProvider(const NakamaServer& server) const { return FindApple(server); }
AuthProvider* PreLevelBoosterFBPanel::FindProvider(const NakamaServer& server) const { return FindFacebook(server); }
AuthProvider* PreLevelBoosterApplePanel::FindProvider(const NakamaServer& server) const { return FindApple(server); }

// --- in the settings

void LoginButton::Start() {
    _serverSystem = ServiceLocator::GetService<NakamaServerSystem>();
    _provider = FindProvider(_serverSystem->Server());
    if (!_provider) return Owner().SetActive(false);
    _button->Init([this] { OnClick(); });
    _providerDisposable =
        _provider->IsProviderLinked().Subscribe([this](bool isLinked) { UpdateConnectionState(isLinked); });
}

void LoginButton::UpdateConnectionState(bool isLinked) {
    ShowLabel(isLinked);
    if (LoginFinishes) LoginFinishes(isLinked);
}

void LoginButton::ShowLabel(bool isLinked) {
    _label->SetText(isLinked ? Terms::Get("ID_LOG_OUT") : Terms::Format("ID_GENERIC_LOGIN", _network));
}

void LoginButton::OnClick() {
    if (!Web::IsReachable()) {
        UiSystem::ShowScreen<NoConnectionPopup>();
    } else if (_provider->IsProviderLinked().Get()) {
        UiSystem::ShowScreen<LogOutWarningPopup>([this](LogOutWarningPopup& popup) { popup.Init(*_provider); });
    } else {
        Login();
    }
}

Task<> LoginButton::Login() {
    _button->SetInteractable(false);
    _label->SetText("...");  // the network may take its time
    const bool isLinked = co_await _serverSystem->LogIn(*_provider);
    _button->SetInteractable(true);
    ShowLabel(_provider->IsProviderLinked().Get());
    FBLoginResultPopup::ShowResult(isLinked);
}

// --- before a level

void LoginInvitation::OnEnable() {
    _serverSystem = ServiceLocator::GetService<NakamaServerSystem>();
    _provider = FindProvider(_serverSystem->Server());
    if (!_provider) return root->SetActive(false);
    _linkDisposable = _provider->IsProviderLinked().Subscribe([this](bool isLinked) { root->SetActive(!isLinked); });
    _loginButton->Init([this] { Login(); });
}

bool LoginInvitation::isLogged() const { return _provider && _provider->IsProviderLinked().Get(); }

Task<> LoginInvitation::Login() {
    if (isLogged()) co_return;
    if (!Web::IsReachable()) {
        UiSystem::ShowScreen<NoConnectionPopup>();
        co_return;
    }
    _loginButton->SetInteractable(false);
    const bool isLinked = co_await _serverSystem->LogIn(*_provider);
    _loginButton->SetInteractable(true);
    if (LoginFinishes) LoginFinishes(isLinked);
    OnResult(isLinked);
}

void PreLevelBoosterApplePanel::OnResult(bool isLinked) { FBLoginResultPopup::ShowResult(isLinked); }
