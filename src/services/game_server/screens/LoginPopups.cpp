#include "services/game_server/screens/LoginPopups.h"

#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "engine/assets/Terms.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "game/boot/GameLoadingSystem.h"
#include "services/game_server/AuthProvider.h"
#include "ui/screens/CloseButtonPopup.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(FBLoginResultPopup);
REGISTER_COMPONENT(LogOutWarningPopup);
REGISTER_COMPONENT(LogOutResultPopup);

// --- the result of a login

void FBLoginResultPopup::ShowResult(bool success) {
    if (ServiceLocator::GetService<GameLoadingSystem>()->IsReLogin()) return;
    UiSystem::ShowScreen<FBLoginResultPopup>([success](FBLoginResultPopup& popup) { popup.SetState(success, {}); });
}

void FBLoginResultPopup::SetState(bool success, std::function<void()> closeAction) {
    _closeAction = std::move(closeAction);
    description->SetText(Terms::Get(success ? "ID_FACEBOOK_LOGIN_SUCCESS" : "ID_FACEBOOK_LOGIN_FAIL"));
    title->SetText(Terms::Get(success ? "ID_SUCCESS_E" : "ID_ERROR_E"));
    successObj->SetActive(success);
    successBg->SetActive(success);
    failObj->SetActive(!success);
    failBg->SetActive(!success);
}

void FBLoginResultPopup::OnEnable() {
    UiScreen::OnEnable();
    _clicks = closeButton->Clicked().Subscribe([this] { UiSystem::CloseScreen<FBLoginResultPopup>(_closeAction); });
}

// --- logging out

void LogOutWarningPopup::OnEnable() {
    UiScreen::OnEnable();
    _clicks += okButton->Clicked().Subscribe([this] { LogOut(); });
    _clicks += cancelButton->Clicked().Subscribe([] { UiSystem::CloseScreen<LogOutWarningPopup>(); });
}

void LogOutWarningPopup::LogOut() {
    BreadcrumbsLogger::Log("[LogOutWarningPopup::LogOut] Login out from Facebook!");
    if (!_provider) return UiSystem::CloseScreen<LogOutWarningPopup>();
    okButton->interactable = false;
    Unlink();
}

Task<> LogOutWarningPopup::Unlink() {
    const bool isUnlinked = co_await _provider->Unlink();
    UiSystem::CloseScreen<LogOutWarningPopup>();
    if (isUnlinked)
        UiSystem::ShowScreen<LogOutResultPopup>();
    else
        UiSystem::ShowScreen<NoConnectionPopup>();
}

void LogOutResultPopup::OnEnable() {
    UiScreen::OnEnable();
    _clicks = closeButton->Clicked().Subscribe([] { UiSystem::CloseScreen<LogOutResultPopup>(); });
}
