#pragma once
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/data/Json.h"
#include "engine/tasks/Task.h"

// A login to one account. It lasts for a minute; what renews it lasts longer.
struct NakamaSession {
    std::string token, refreshToken;
    std::string userId, userName;
    std::string customId;  // the account's one login of that kind; further ones count as devices
    std::vector<std::string> deviceIds;

    std::vector<std::string> Logins() const;  // all that lead to the account
};

// Why the server didn't do what it was asked.
struct NakamaError : std::runtime_error {
    enum Code {
        Unreachable = -1,
        InvalidArgument = 3,
        NotFound = 5,
        Internal = 13,
        Unavailable = 14,
        Unauthenticated = 16
    };

    NakamaError(int code, const std::string& message) : std::runtime_error(message), code(code) {}
    bool IsUnreachable() const;      // or has troubles of its own: what became of the request is unknown
    bool IsVersionConflict() const;  // somebody else has written meanwhile

    int code;
};

// One record of one account, as the server keeps it.
struct NakamaStorageObject {
    std::string collection, key, value;
    std::string version = {};  // of the copy that was read; "*" writes only if there is none
};

// The requests that the game makes of its server. Whatever goes wrong is thrown as a NakamaError.
class NakamaClient {
public:
    static constexpr double kTimeout = 10;

    NakamaClient(std::string address, std::string_view serverKey);

    // --- logins
    Task<NakamaSession> AuthenticateDevice(std::string id);    // makes the account if there is none
    Task<NakamaSession> AuthenticateLogin(std::string login);  // doesn't
    Task<NakamaSession> Refresh(NakamaSession session);
    Task<NakamaSession> Link(NakamaSession session, std::string login);

    // --- records. Those that don't exist are left out.
    using Objects = std::vector<NakamaStorageObject>;
    Task<Objects> ReadObjects(NakamaSession session, Objects wanted);
    Task<Objects> ListObjects(NakamaSession session, std::string collection);
    Task<std::string> WriteObject(NakamaSession session, NakamaStorageObject object, double timeout);  // its version

    // One of the functions in server/.
    Task<json::value> Call(NakamaSession session, std::string function, json::value argument = json::object());

private:
    Task<json::value> Send(std::string method, std::string path, json::value body, std::string authorization,
                           double timeout = kTimeout);
    Task<NakamaSession> Authenticate(std::string path, json::value body);
    Task<NakamaSession> ReadAccount(NakamaSession session);

    std::string _address, _serverAuthorization;
};
