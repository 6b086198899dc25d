#pragma once
#include "engine/assets/Assets.h"
#include "engine/streams/Reactive.h"
#include "services/game_server/client/NakamaClient.h"

class NakamaServer;
class Sprite;

enum class LinkResult { Success, Fail, AnotherAccountAlreadyExists };

// Names in place of social accounts, for testers: the networks' own logins need their apps. Debug builds alone have
// them, since whoever knows a name is logged in by it.
class TestLogins : public DataAsset {
public:
    static TestLogins* Find() { return Assets::Get<TestLogins>("settings/TestLogins"); }

    std::string facebook, apple;  // empty: not supported on this device
    Link<Sprite> picture;         // their face there

    FIELDS(facebook, apple, picture)
};

// A social login that brings the player's account to all of his devices.
class AuthProvider {
public:
    AuthProvider(NakamaServer& nakama, std::string name) : nakama(nakama), _name(std::move(name)) {}
    virtual ~AuthProvider() = default;

    bool IsSupported() const;
    const Reactive<bool>& IsProviderLinked() const { return isProviderLinked; }

    Task<LinkResult> Link();
    Task<bool> Unlink();                 // whether this device is logged out now
    Task<NakamaSession> Authenticate();  // to the account that it belongs to
    Task<> LeaveFormerPlayer();          // who has logged out on this device, but not on his others

    void OnSession(const NakamaSession& session);

protected:
    // Who is logged in to the network on this device. The server believes it, so players' builds have none until the
    // server can check it (server/README.md).
    virtual std::string Identity() const = 0;

    NakamaServer& nakama;
    Reactive<bool> isProviderLinked;

private:
    std::string Login() const { return Prefix() + Identity(); }
    std::string Prefix() const { return _name + ":"; }
    static std::string LoggedOutKey(const std::string& login) { return "game_server.logged_out." + login; }

    std::string _name;
};

class FacebookAuthProvider : public AuthProvider {
public:
    explicit FacebookAuthProvider(NakamaServer& nakama) : AuthProvider(nakama, "facebook") {}

protected:
    std::string Identity() const override;
};

class AppleAuthProvider : public AuthProvider {
public:
    explicit AppleAuthProvider(NakamaServer& nakama) : AuthProvider(nakama, "apple") {}

protected:
    std::string Identity() const override;
};
