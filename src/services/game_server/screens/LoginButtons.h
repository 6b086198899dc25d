#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"

class AuthProvider;
class Label;
class NakamaServer;
class NakamaServerSystem;
class UiButton;

// Links the player's account to a social login, or takes it off again. It isn't shown where there is no such login.
class LoginButton : public Component {
public:
    std::function<void(bool isLinked)> LoginFinishes;  // told at once, and whenever it changes

    FIELDS(_label, _button)

protected:
    explicit LoginButton(std::string_view network) : _network(network) {}
    void Start() override;
    virtual AuthProvider* FindProvider(const NakamaServer& server) const = 0;

private:
    void UpdateConnectionState(bool isLinked);
    void ShowLabel(bool isLinked);
    void OnClick();
    Task<> Login();

    std::string_view _network;
    Link<Label> _label;
    Link<UiButton> _button;
    NakamaServerSystem* _serverSystem = nullptr;
    AuthProvider* _provider = nullptr;
    Subscription _providerDisposable;
};

class LoginFBButton : public LoginButton {
public:
    static constexpr std::string_view Facebook = "Facebook";
    LoginFBButton() : LoginButton(Facebook) {}
    FIELDS_OF(LoginButton)

protected:
    AuthProvider* FindProvider(const NakamaServer& server) const override;
};

class LoginAppleButton : public LoginButton {
public:
    static constexpr std::string_view Apple = "Apple";
    LoginAppleButton() : LoginButton(Apple) {}
    FIELDS_OF(LoginButton)

protected:
    AuthProvider* FindProvider(const NakamaServer& server) const override;
};

// Invites a player who isn't logged in, before a level.
class LoginInvitation : public Component {
public:
    bool isLogged() const;
    std::function<void(bool isLinked)> LoginFinishes;

    FIELDS(_loginButton, root)

protected:
    void OnEnable() override;
    void OnDisable() override { _linkDisposable.End(); }
    virtual AuthProvider* FindProvider(const NakamaServer& server) const = 0;
    virtual void OnResult(bool isLinked) {}

private:
    Task<> Login();

    Link<UiButton> _loginButton;
    Link<SceneObject> root;
    NakamaServerSystem* _serverSystem = nullptr;
    AuthProvider* _provider = nullptr;
    Subscription _linkDisposable;
};

class PreLevelBoosterFBPanel : public LoginInvitation {
public:
    FIELDS_OF(LoginInvitation)

protected:
    AuthProvider* FindProvider(const NakamaServer& server) const override;
};

class PreLevelBoosterApplePanel : public LoginInvitation {
public:
    FIELDS_OF(LoginInvitation)

protected:
    AuthProvider* FindProvider(const NakamaServer& server) const override;
    void OnResult(bool isLinked) override;
};
