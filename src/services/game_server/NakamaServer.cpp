#include "services/game_server/NakamaServer.h"

#include <random>

#include "core/time/GameTime.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Preferences.h"
#include "services/game_server/NakamaConstants.h"
#include "services/game_server/storage/NakamaStorageService.h"
#include "services/sdk/analytics/AnalyticsChannels.h"

REGISTER_ASSET(ServerEnvironments);
REGISTER_ASSET(NakamaServer);

namespace {
constexpr std::string_view kSessionKey = "nakama.token", kLoginStateKey = "nakama.login_state";
constexpr std::string_view kGivenKey = "nakama.given";  // the account that is being given up, and a login of it

// Who knows it is logged in, so it must not be guessed from anything else that the game draws by chance.
std::string NewGuid() {
    std::random_device source;
    std::string guid;
    for (const int letters : {8, 4, 4, 4, 12}) {
        if (!guid.empty()) guid += '-';
        for (int i = 0; i < letters; ++i) guid += "0123456789abcdef"[source() % 16];
    }
    return guid;
}
}  // namespace

const EnvironmentDefinition* ServerEnvironments::Selected() const {
    const auto found = std::ranges::find(environments, SelectedType(), &EnvironmentDefinition::type);
    return found == environments.end() ? nullptr : &*found;
}
EnvironmentType ServerEnvironments::SelectedType() {
    constexpr EnvironmentType kUsual = DEBUG_BUILD ? EnvironmentType::Dev : EnvironmentType::Production;
    return EnvironmentType(Preferences::GetInt("Environment", int(kUsual)));
}
void ServerEnvironments::Select(EnvironmentType wanted) { Preferences::SetInt("Environment", int(wanted)); }

// --- on and off

void NakamaServer::StartServer(AuthProviders supportedAuthProviders) {
    _authProviders = std::move(supportedAuthProviders);
    isUserAuthenticated.Set(false);
    NakamaLog::SetLevel(logLevel);
    GameTime::ResetTime();
    const EnvironmentDefinition* environment = environments ? environments->Selected() : nullptr;
    if (!environment || (disableServer && DEBUG_BUILD)) return;
    const std::string address = _address.empty() ? environment->Address() : _address;
    if (address.empty()) return;

    _client = std::make_unique<NakamaClient>(address, environment->serverKey);
    _session.refreshToken = Preferences::GetSecret(kSessionKey);
    Connect();
    for (const auto& service : services) {
        service->nakama = this;
        service->OnNakamaStarted();
    }
}

void NakamaServer::StopServer() {
    if (!_client) return;
    for (const auto& service : services) service->OnNakamaShutDown();
    isUserAuthenticated.Set(false);
}

// --- the device's login

std::string NakamaServer::DeviceId() {
    std::string id = Preferences::GetSecret(kLoginStateKey);
    if (id.empty()) {
        id = NewGuid();
        Preferences::SetSecret(kLoginStateKey, id);
    }
    return id;
}

Task<> NakamaServer::Connect() {
    constexpr double kFirstPause = 2, kLongestPause = 60;
    for (double pause = kFirstPause; !isUserAuthenticated.Get(); pause = std::min(2 * pause, kLongestPause)) {
        try {
            co_await Authenticate();
            co_return;
        } catch (const NakamaError& error) {
            NakamaLog::Problem("Session is null: ", error);
        }
        co_await RealSeconds(pause);
    }
}

// Several requests may find out at once that the session is over.
Task<> NakamaServer::Authenticate() {
    if (!_login || _login->IsFinished()) _login = Login();
    const Task<> login = *_login;
    co_await login;
}

Task<> NakamaServer::Login() {
    NakamaSession session;
    if (!_session.refreshToken.empty()) {
        try {
            session = co_await _client->Refresh(_session);
        } catch (const NakamaError& error) {
            if (error.IsUnreachable()) throw;
        }
    }
    const bool isInAccount = std::ranges::count(session.deviceIds, DeviceId());
    if (!isInAccount) session = co_await _client->AuthenticateDevice(DeviceId());
    SetSession(std::move(session));
    TellAuthenticated();
}

void NakamaServer::SetSession(NakamaSession session) {
    _session = std::move(session);
    Preferences::SetSecret(kSessionKey, _session.refreshToken);
    for (const auto& provider : _authProviders) provider->OnSession(_session);
}

// Once for each account.
void NakamaServer::TellAuthenticated() {
    if (std::exchange(_announcedUser, _session.userId) != _session.userId) isUserAuthenticated.Set(false);
    isUserAuthenticated.Set(true);
}

// The login that it has had stays there: a new phone that was set up from this one has the same.
Task<> NakamaServer::LeaveAccount() {
    co_await UnlinkTamberId(AnalyticsUserIdHelper::GetUserId());
    const std::string device = NewGuid();
    SetSession(co_await _client->AuthenticateDevice(device));
    Preferences::SetSecret(kLoginStateKey, device);
    TellAuthenticated();
}

Task<> NakamaServer::LinkTamberId(std::string id) { return CallWithTamberId("link_analytics_id", std::move(id)); }
Task<> NakamaServer::UnlinkTamberId(std::string id) { return CallWithTamberId("unlink_analytics_id", std::move(id)); }

Task<> NakamaServer::CallWithTamberId(std::string function, std::string id) {
    try {
        co_await Request(&NakamaClient::Call, function, json::value(json::object{{"id", id}}));
    } catch (const NakamaError& error) {
        NakamaLog::Problem(function + " has failed: ", error);
    }
}

// --- the player's logins

Task<bool> NakamaServer::LinkProvider(AuthProvider& provider, IAccountMergeHandler& mergeHandler) {
    try {
        co_await Authenticate();
        const LinkResult result = co_await provider.Link();
        if (result == LinkResult::AnotherAccountAlreadyExists) {
            const NakamaSession other = co_await provider.Authenticate();
            const AccountMergeOption option = co_await mergeHandler.MergeAccounts(_session, other);
            if (option == AccountMergeOption::Cancel) co_return false;
            co_await provider.LeaveFormerPlayer();
            const bool keepsCurrent = option == AccountMergeOption::KeepCurrent;
            co_await Merge(keepsCurrent ? _session : other, keepsCurrent ? other : _session);
        } else {
            const bool wasMerged = !Preferences::GetSecret(kGivenKey).empty() && !IsMergeOpen();
            if (result == LinkResult::Fail || !wasMerged) co_return result == LinkResult::Success;
        }
        Preferences::DeleteSecret(kGivenKey);
    } catch (const NakamaError& error) {
        NakamaLog::Problem("The login isn't linked: ", error);
        co_return false;
    }
    accountMerged.Emit();
    TellAuthenticated();
    co_return true;
}

// The server moves the logins. What is better in the records of the account that is given up is taken over by the game,
// which alone knows how: they are kept before, so that nothing is lost if the game ends or the network fails meanwhile.
Task<> NakamaServer::Merge(NakamaSession kept, NakamaSession given) {
    kept = co_await _client->Refresh(kept);
    given = co_await _client->Refresh(given);
    const auto records = co_await _client->ListObjects(given, std::string(NakamaConstants::PlayerDataCollectionKey));
    const json::value code = co_await _client->Call(given, "get_merge_code");
    Preferences::SetSecret(kGivenKey, given.userId + ' ' + given.Logins().at(0));
    NakamaStorageService::KeepToMerge(records);
    std::optional<NakamaError> refusal;
    try {
        co_await _client->Call(kept, "merge_account", code);
    } catch (const NakamaError& error) {
        if (error.IsUnreachable()) throw;
        refusal = error;
    }
    // A request whose connection breaks goes out again by itself: then it is refused, though all has been done.
    if (refusal && (co_await _client->AuthenticateLogin(given.Logins().at(0))).userId != kept.userId) {
        NakamaStorageService::ForgetToMerge(records);
        Preferences::DeleteSecret(kGivenKey);
        throw *refusal;
    }
    for (const std::string& login : given.Logins()) kept.deviceIds.push_back(login);
    SetSession(std::move(kept));
}

// The answer may be lost on its way. If it has happened, a login of the other account leads to this one.
bool NakamaServer::IsMergeOpen() const {
    const std::string given = Preferences::GetSecret(kGivenKey);
    if (given.empty()) return false;
    return given.starts_with(_session.userId) || std::ranges::none_of(_session.Logins(), [&given](const auto& login) {
               return given.ends_with(' ' + login);
           });
}
