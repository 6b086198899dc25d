#include "services/game_server/client/NakamaClient.h"

#include "engine/assets/Web.h"

namespace {
std::string ToBase64(std::string_view text) {
    constexpr std::string_view kLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string encoded;
    for (std::size_t i = 0; i < text.size(); i += 3) {
        std::uint32_t bits = 0;
        for (std::size_t j = i; j < i + 3; ++j) bits = bits << 8 | (j < text.size() ? std::uint8_t(text[j]) : 0u);
        for (std::size_t j = 0; j < 4; ++j) encoded += i + j > text.size() ? '=' : kLetters[bits >> (18 - 6 * j) & 63];
    }
    return encoded;
}

NakamaError NotTheServer() { return {NakamaError::Unreachable, "what answers isn't the game server"}; }

std::string Bearer(const NakamaSession& session) { return "Bearer " + session.token; }

std::string TextOf(const json::value& from, std::string_view name) {
    const json::value* member = FindMember(from, name);
    return member && member->is_string() ? std::string(std::string_view(member->get_string())) : std::string();
}

const json::array& ListOf(const json::value& from, std::string_view name) {
    static const json::array kNone;
    const json::value* member = FindMember(from, name);
    return member && member->is_array() ? member->get_array() : kNone;
}

NakamaClient::Objects ObjectsIn(const json::value& answer) {
    NakamaClient::Objects objects;
    for (const json::value& object : ListOf(answer, "objects"))
        objects.push_back(
            {TextOf(object, "collection"), TextOf(object, "key"), TextOf(object, "value"), TextOf(object, "version")});
    return objects;
}
}  // namespace

std::vector<std::string> NakamaSession::Logins() const {
    std::vector<std::string> logins = deviceIds;
    if (!customId.empty()) logins.push_back(customId);
    return logins;
}

bool NakamaError::IsUnreachable() const { return code == Unreachable || code == Internal || code == Unavailable; }

// A value that the server can't read comes with the same code.
bool NakamaError::IsVersionConflict() const {
    return code == InvalidArgument && std::string_view(what()).find("version") != std::string_view::npos;
}

NakamaClient::NakamaClient(std::string address, std::string_view serverKey)
    : _address(std::move(address)), _serverAuthorization("Basic " + ToBase64(std::string(serverKey) + ":")) {}

Task<json::value> NakamaClient::Send(std::string method, std::string path, json::value body, std::string authorization,
                                     double timeout) {
    const WebAnswer answer =
        co_await Web::Send({.url = _address + path,
                            .method = method,
                            .headers = {"Authorization: " + authorization, "Content-Type: application/json", "Expect:"},
                            .body = method == "GET" ? "" : ToText(body)},
                           timeout);
    if (answer.networkError) throw NakamaError(NakamaError::Unreachable, "the game server can't be reached");
    const std::optional<json::value> document = ParseJson(answer.body);
    const json::value* code = document ? FindMember(*document, "code") : nullptr;
    if (answer.httpError && code && code->is_int64())
        throw NakamaError(int(code->get_int64()), TextOf(*document, "message"));
    // A proxy on the way, or no game server at all: nobody knows what became of the request.
    if (answer.httpError || !document) throw NotTheServer();
    co_return *document;
}

// --- logins

Task<NakamaSession> NakamaClient::Authenticate(std::string path, json::value body) {
    const json::value answer = co_await Send("POST", path, body, _serverAuthorization);
    co_return co_await ReadAccount({.token = TextOf(answer, "token"), .refreshToken = TextOf(answer, "refresh_token")});
}

Task<NakamaSession> NakamaClient::ReadAccount(NakamaSession session) {
    const json::value account = co_await Send("GET", "/v2/account", {}, Bearer(session));
    const json::value* user = FindMember(account, "user");
    session.userId = user ? TextOf(*user, "id") : "";
    if (session.userId.empty()) throw NotTheServer();
    session.userName = TextOf(*user, "username");
    session.customId = TextOf(account, "custom_id");
    session.deviceIds.clear();
    for (const json::value& device : ListOf(account, "devices")) session.deviceIds.push_back(TextOf(device, "id"));
    co_return session;
}

Task<NakamaSession> NakamaClient::AuthenticateDevice(std::string id) {
    co_return co_await Authenticate("/v2/account/authenticate/device?create=true", json::object{{"id", id}});
}

Task<NakamaSession> NakamaClient::AuthenticateLogin(std::string login) {
    const json::value body = json::object{{"id", login}};
    try {
        co_return co_await Authenticate("/v2/account/authenticate/custom?create=false", body);
    } catch (const NakamaError& error) {
        if (error.code != NakamaError::NotFound) throw;
    }
    co_return co_await Authenticate("/v2/account/authenticate/device?create=false", body);
}

Task<NakamaSession> NakamaClient::Refresh(NakamaSession session) {
    co_return co_await Authenticate("/v2/account/session/refresh", json::object{{"token", session.refreshToken}});
}

// A second custom login would replace the first without a word.
Task<NakamaSession> NakamaClient::Link(NakamaSession session, std::string login) {
    const std::string kind = session.customId.empty() ? "custom" : "device";
    co_await Send("POST", "/v2/account/link/" + kind, json::object{{"id", login}}, Bearer(session));
    co_return co_await ReadAccount(session);
}

// --- records

Task<NakamaClient::Objects> NakamaClient::ReadObjects(NakamaSession session, Objects wanted) {
    json::array ids;
    for (const NakamaStorageObject& object : wanted)
        ids.push_back(
            json::object{{"collection", object.collection}, {"key", object.key}, {"user_id", session.userId}});
    co_return ObjectsIn(co_await Send("POST", "/v2/storage", json::object{{"object_ids", ids}}, Bearer(session)));
}

Task<NakamaClient::Objects> NakamaClient::ListObjects(NakamaSession session, std::string collection) {
    const std::string path = fmt::format("/v2/storage/{}?user_id={}&limit=100", collection, session.userId);
    co_return ObjectsIn(co_await Send("GET", path, {}, Bearer(session)));
}

Task<std::string> NakamaClient::WriteObject(NakamaSession session, NakamaStorageObject object, double timeout) {
    const json::object written{
        {"collection", object.collection}, {"key", object.key}, {"value", object.value}, {"version", object.version}};
    const json::value answer =
        co_await Send("PUT", "/v2/storage", json::object{{"objects", json::array{written}}}, Bearer(session), timeout);
    const json::array& acks = ListOf(answer, "acks");
    const std::string version = acks.empty() ? "" : TextOf(acks[0], "version");
    if (version.empty()) throw NotTheServer();
    co_return version;
}

Task<json::value> NakamaClient::Call(NakamaSession session, std::string function, json::value argument) {
    co_return co_await Send("POST", "/v2/rpc/" + function + "?unwrap", argument, Bearer(session));
}
