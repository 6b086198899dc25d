#pragma once
#include "engine/tasks/Task.h"
#include "ui/screens/UiScreen.h"

class AuthProvider;
class Button;
class Label;

// Tells whether a login has worked.
class FBLoginResultPopup : public UiScreen {
public:
    static void ShowResult(bool success);  // unless the game is about to start again with another account and say so
    void SetState(bool success, std::function<void()> closeAction);

    FIELDS_OF(UiScreen, closeButton, successObj, failObj, successBg, failBg, description, title)

protected:
    void OnEnable() override;
    void OnDisable() override { _clicks.End(); }

private:
    Link<Button> closeButton;
    Link<SceneObject> successObj, failObj, successBg, failBg;
    Link<Label> description, title;
    std::function<void()> _closeAction;
    Subscription _clicks;
};

// Asks before a login is taken off the account.
class LogOutWarningPopup : public UiScreen {
public:
    void Init(AuthProvider& provider) { _provider = &provider; }

    FIELDS_OF(UiScreen, okButton, cancelButton)

protected:
    void OnEnable() override;
    void OnDisable() override { _clicks.Clear(); }

private:
    void LogOut();
    Task<> Unlink();

    Link<Button> okButton, cancelButton;
    AuthProvider* _provider = nullptr;
    Subscriptions _clicks;
};

class LogOutResultPopup : public UiScreen {
public:
    FIELDS_OF(UiScreen, closeButton)

protected:
    void OnEnable() override;
    void OnDisable() override { _clicks.End(); }

private:
    Link<Button> closeButton;
    Subscription _clicks;
};
