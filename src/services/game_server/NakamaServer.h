#pragma once
#include <memory>

#include "engine/scene/DataAsset.h"
#include "engine/streams/Reactive.h"
#include "engine/streams/Subject.h"
#include "services/game_server/AuthProvider.h"
#include "services/game_server/client/NakamaClient.h"
#include "services/game_server/client/NakamaLog.h"

class NakamaService;

enum class EnvironmentType { Local, Dev, Staging, Production };
ENUM_NAMES(EnvironmentType, Local, Dev, Staging, Production)

struct EnvironmentDefinition {
    EnvironmentType type{};
    std::string scheme = "https", host;  // without a host the game plays offline
    int port = 443;
    std::string serverKey;

    std::string Address() const { return host.empty() ? "" : fmt::format("{}://{}:{}", scheme, host, port); }
    FIELDS(type, scheme, host, port, serverKey)
};

// Where the game servers are.
class ServerEnvironments : public DataAsset {
public:
    const EnvironmentDefinition* Selected() const;
    static EnvironmentType SelectedType();       // by the preference "Environment"; players have Production
    static void Select(EnvironmentType wanted);  // from the next start on

    FIELDS(environments)

private:
    std::vector<EnvironmentDefinition> environments;
};

// When both a login and this device have an account, the player decides which of them lives on.
enum class AccountMergeOption { KeepCurrent, KeepOther, Cancel };
ENUM_NAMES(AccountMergeOption, KeepCurrent, KeepOther, Cancel)

class IAccountMergeHandler {
public:
    virtual ~IAccountMergeHandler() = default;
    virtual Task<AccountMergeOption> MergeAccounts(NakamaSession currentSession, NakamaSession newSession) = 0;
};

// The player's account on the game server. The device logs in by itself, and again whenever that is needed; nothing in
// the game waits for it.
class NakamaServer : public DataAsset {
public:
    using AuthProviders = std::vector<std::unique_ptr<AuthProvider>>;

    void StartServer(AuthProviders supportedAuthProviders = {});
    void StopServer();
    static void UseAddress(std::string address) { _address = std::move(address); }  // in place of the selected one

    Reactive<bool> isUserAuthenticated;
    const std::string& UserId() const { return _session.userId; }  // empty until then
    const std::string& UserName() const { return _session.userName; }
    Subject<> accountMerged;  // the player's account and another one became one

    // --- logins of the player, which bring his account to other devices
    template <class T>
    T* GetAuthProvider() const {
        for (const auto& provider : _authProviders)
            if (auto* wanted = dynamic_cast<T*>(provider.get())) return wanted;
        return nullptr;
    }
    Task<bool> LinkProvider(AuthProvider& provider, IAccountMergeHandler& mergeHandler);
    Task<> LeaveAccount();                // this device goes on with an account of its own, and all that the player has
    Task<> LinkTamberId(std::string id);  // by which analytics knows this install
    Task<> UnlinkTamberId(std::string id);

    // --- for services and providers. Requests are made by any function of the client that takes a session first; one
    // that has run out is renewed.
    const NakamaClient* Client() const { return _client.get(); }
    NakamaClient* Client() { return _client.get(); }
    const NakamaSession& Session() const { return _session; }
    bool IsMergeOpen() const;  // whether nobody knows if the server has merged the account that was to be given up
    void SetSession(NakamaSession session);

    template <class Result, class... Parameters, class... Arguments>
    Task<Result> Request(Task<Result> (NakamaClient::*function)(NakamaSession, Parameters...), Arguments... arguments) {
        try {
            co_return co_await (_client.get()->*function)(_session, arguments...);
        } catch (const NakamaError& error) {
            if (error.code != NakamaError::Unauthenticated) throw;
        }
        co_await Authenticate();
        co_return co_await (_client.get()->*function)(_session, arguments...);
    }

    FIELDS(environments, services, logLevel, disableServer)

private:
    static std::string DeviceId();
    Task<> Connect();
    Task<> Authenticate();
    Task<> Login();
    void TellAuthenticated();
    Task<> Merge(NakamaSession kept, NakamaSession given);
    Task<> CallWithTamberId(std::string function, std::string id);

    Link<ServerEnvironments> environments;
    std::vector<Link<NakamaService>> services;  // the storage first, since the others use it
    NakamaLog::LogLevel logLevel = NakamaLog::LogLevel::Info;
    bool disableServer = false;  // in debug builds

    static inline std::string _address;
    std::unique_ptr<NakamaClient> _client;  // none offline
    NakamaSession _session;
    std::string _announcedUser;
    AuthProviders _authProviders;
    std::optional<Task<>> _login;  // that is under way
};
