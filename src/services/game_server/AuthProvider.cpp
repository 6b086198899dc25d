#include "services/game_server/AuthProvider.h"

#include "engine/assets/Preferences.h"
#include "engine/render/Sprite.h"
#include "services/game_server/NakamaServer.h"

REGISTER_ASSET(TestLogins);

std::string FacebookAuthProvider::Identity() const { return DEBUG_BUILD ? TestLogins::Find()->facebook : ""; }
std::string AppleAuthProvider::Identity() const { return DEBUG_BUILD ? TestLogins::Find()->apple : ""; }

bool AuthProvider::IsSupported() const { return nakama.Client() && !Identity().empty(); }

void AuthProvider::OnSession(const NakamaSession& session) {
    isProviderLinked.Set(std::ranges::any_of(session.Logins(), [prefix = Prefix()](const std::string& login) {
        return login.starts_with(prefix) && !Preferences::Has(LoggedOutKey(login));
    }));
}

Task<LinkResult> AuthProvider::Link() {
    if (!IsSupported()) co_return LinkResult::Fail;
    std::optional<NakamaSession> owner;
    try {
        owner = co_await Authenticate();
    } catch (const NakamaError& error) {
        if (error.code != NakamaError::NotFound) throw;
    }
    Preferences::Delete(LoggedOutKey(Login()));
    if (!owner) {
        co_await LeaveFormerPlayer();
        owner = co_await nakama.Request(&NakamaClient::Link, Login());
    }
    if (owner->userId != nakama.UserId()) co_return LinkResult::AnotherAccountAlreadyExists;
    nakama.SetSession(*owner);
    co_return LinkResult::Success;
}

// Who has logged out here is somebody else, and so is who has another login of the same kind: both would share one
// account from now on, with no way out of it.
Task<> AuthProvider::LeaveFormerPlayer() {
    const auto isSomebodyElses = [prefix = Prefix()](const std::string& login) {
        return login.starts_with(prefix) || Preferences::Has(LoggedOutKey(login));
    };
    if (std::ranges::any_of(nakama.Session().Logins(), isSomebodyElses)) co_await nakama.LeaveAccount();
}

// The login stays with the account: it may be all that leads the player back to it, on his next phone too.
Task<bool> AuthProvider::Unlink() {
    try {
        nakama.SetSession(co_await nakama.Request(&NakamaClient::Refresh));  // another device may have changed them
        for (const std::string& login : nakama.Session().Logins())
            if (login.starts_with(Prefix())) Preferences::SetInt(LoggedOutKey(login), 1);
        isProviderLinked.Set(false);
        co_return true;
    } catch (const NakamaError& error) {
        NakamaLog::Problem("The login isn't unlinked: ", error);
        co_return false;
    }
}

Task<NakamaSession> AuthProvider::Authenticate() { co_return co_await nakama.Client()->AuthenticateLogin(Login()); }
