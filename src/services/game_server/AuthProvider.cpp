#include "services/game_server/AuthProvider.h"

#include "engine/render/Sprite.h"
#include "services/game_server/NakamaServer.h"

REGISTER_ASSET(TestLogins);

std::string FacebookAuthProvider::Identity() const { return DEBUG_BUILD ? TestLogins::Find()->facebook : ""; }
std::string AppleAuthProvider::Identity() const { return DEBUG_BUILD ? TestLogins::Find()->apple : ""; }

bool AuthProvider::IsSupported() const { return nakama.Client() && !Identity().empty(); }

void AuthProvider::OnSession(const NakamaSession& session) {
    isProviderLinked.Set(std::ranges::any_of(
        session.Logins(), [prefix = Prefix()](const std::string& login) { return login.starts_with(prefix); }));
}

Task<LinkResult> AuthProvider::Link() {
    if (!IsSupported()) co_return LinkResult::Fail;
    try {
        const NakamaSession owner = co_await Authenticate();
        if (owner.userId != nakama.UserId()) co_return LinkResult::AnotherAccountAlreadyExists;
        nakama.SetSession(owner);
        co_return LinkResult::Success;
    } catch (const NakamaError& error) {
        if (error.code != NakamaError::NotFound) throw;
    }
    nakama.SetSession(co_await nakama.Request(&NakamaClient::Link, Login()));
    co_return LinkResult::Success;
}

Task<bool> AuthProvider::Unlink() {
    try {
        nakama.SetSession(co_await nakama.Request(&NakamaClient::Refresh));  // another device may have taken it off
        for (const std::string& login : nakama.Session().Logins())
            if (login.starts_with(Prefix())) nakama.SetSession(co_await nakama.Request(&NakamaClient::Unlink, login));
        co_await nakama.LeaveOtherDevices();
        co_return true;
    } catch (const NakamaError& error) {
        NakamaLog::Problem("The login isn't unlinked: ", error);
        co_return false;
    }
}

Task<NakamaSession> AuthProvider::Authenticate() { co_return co_await nakama.Client()->AuthenticateLogin(Login()); }
