#pragma once
#include <atomic>
#include <map>
#include <set>

#include "engine/data/Json.h"
#include "tests/LocalSocket.h"

// A small game server on this machine that answers as the real one does, for as long as a test runs: logins, records
// with versions, and the functions of server/.
class LocalGameServer {
public:
    std::string Address() const { return "http://127.0.0.1:" + std::to_string(_socket.Port()); }

    std::atomic<int> answersToLose = 0;  // of the next requests, which are carried out all the same
    std::atomic<bool> answersNonsense = false;
    std::atomic<bool> getsNoRecords = false;  // what the game writes is lost on its way
    std::atomic<int> analyticsIds = 0;        // of players who are known to analytics
    std::atomic<bool> hearsTwice = false;     // as after a broken connection: each request is carried out again

private:
    static constexpr int kRequestsOfSession = 30;  // then it has run out, as the real ones do after a minute

    struct Refusal {
        int code;
        std::string message;
    };
    struct Request {
        std::string method, path, authorization;
        json::value body;
    };
    struct Account {
        std::string customId;
        std::set<std::string> devices;
        std::map<std::pair<std::string, std::string>, std::string> records;  // values by collection and key
        std::string mergeCode;
    };

    void Serve(int client) {
        const std::string request = Receive(client);
        if (hearsTwice && !request.empty()) Answer(Parse(request));
        const std::string answer = request.empty() ? "" : Answer(Parse(request));
        if (answersToLose > 0)
            --answersToLose;
        else
            ::send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
        ::close(client);
    }
    static std::string Receive(int client) {
        std::string request;
        char part[4096];
        std::size_t wanted = std::string::npos;
        while (request.size() < wanted) {
            const ssize_t count = ::recv(client, part, sizeof part, 0);
            if (count <= 0) return {};
            request.append(part, std::size_t(count));
            const std::size_t end = request.find("\r\n\r\n");
            if (wanted != std::string::npos || end == std::string::npos) continue;
            const std::string length = Header(request, "Content-Length: ");
            wanted = end + 4 + (length.empty() ? 0 : std::stoul(length));
        }
        return request;
    }
    static std::string Header(const std::string& request, const std::string& name) {
        const std::size_t start = request.find(name);
        if (start == std::string::npos) return {};
        return request.substr(start + name.size(), request.find("\r\n", start) - start - name.size());
    }
    static Request Parse(const std::string& text) {
        const std::size_t path = text.find(' ') + 1, end = text.find("\r\n\r\n") + 4;
        return {text.substr(0, path - 1), text.substr(path, text.find(' ', path) - path),
                Header(text, "Authorization: "), ParseJson(text.substr(end)).value_or(nullptr)};
    }

    std::string Answer(const Request& request) {
        std::string status = "200 OK";
        json::value body;
        try {
            const bool isLost = answersNonsense || (getsNoRecords && request.method == "PUT");
            body = isLost ? json::object() : Handle(request);
        } catch (const Refusal& refusal) {
            status = "400 Bad Request";
            body = json::object{{"code", refusal.code}, {"message", refusal.message}};
        }
        const std::string text = ToText(body);
        return fmt::format("HTTP/1.1 {}\r\nContent-Length: {}\r\nConnection: close\r\n\r\n{}", status, text.size(),
                           text);
    }

    json::value Handle(const Request& request) {
        const std::string& path = request.path;
        if (path.starts_with("/v2/account/authenticate/") || path == "/v2/account/session/refresh") {
            if (request.authorization != "Basic ZGVmYXVsdGtleTo=") throw Refusal{16, "Server key invalid"};
            return Authenticate(path, request.body);
        }
        const auto session = _sessions.find(request.authorization.substr(std::string("Bearer ").size()));
        if (session == _sessions.end()) throw Refusal{16, "Auth token invalid"};
        if (++_requests[session->first] > kRequestsOfSession) throw Refusal{16, "Auth token invalid"};
        const std::string id = session->second;
        Account& account = _accounts[id];
        if (path == "/v2/account") return Describe(id, account);
        if (path.starts_with("/v2/account/link/")) return Link(account, path, Text(request.body, "id"));
        if (path.starts_with("/v2/rpc/")) return Call(id, account, path, request.body);
        if (request.method == "PUT") return Write(id, account, request.body.at("objects").at(0));
        json::array objects;
        for (const auto& [place, value] : account.records)
            if (request.method == "GET" || IsWanted(place, request.body.at("object_ids").as_array()))
                objects.push_back(json::object{{"collection", place.first},
                                               {"key", place.second},
                                               {"value", value},
                                               {"version", VersionOf(value)}});
        return json::object{{"objects", objects}};
    }

    // --- logins
    std::string FindLogin(const std::string& login, bool isCustom) const {
        for (const auto& [id, account] : _accounts)
            if (isCustom ? account.customId == login : account.devices.contains(login)) return id;
        return {};
    }
    json::value Authenticate(const std::string& path, const json::value& body) {
        std::string id;
        if (path.ends_with("refresh")) {
            const auto session = _sessions.find(Text(body, "token"));
            if (session == _sessions.end()) throw Refusal{16, "Refresh token invalid or expired."};
            id = session->second;
        } else {
            id = FindLogin(Text(body, "id"), path.find("custom") != std::string::npos);
            if (id.empty() && path.ends_with("create=false")) throw Refusal{5, "User account not found."};
            if (id.empty()) {
                id = fmt::format("{:08}-0000-4000-8000-000000000000", ++_count);
                _accounts[id].devices.insert(Text(body, "id"));
            }
        }
        const std::string token = fmt::format("token{}", ++_count);
        _sessions[token] = id;
        return json::object{{"token", token}, {"refresh_token", token}};
    }
    static json::value Describe(const std::string& id, const Account& account) {
        json::array devices;
        for (const std::string& device : account.devices) devices.push_back(json::object{{"id", device}});
        json::object described{{"user", json::object{{"id", id}, {"username", "player"}}}, {"devices", devices}};
        if (!account.customId.empty()) described["custom_id"] = account.customId;
        return described;
    }
    json::value Link(Account& account, const std::string& path, const std::string& login) {
        const bool isCustom = path.ends_with("custom");
        if (!FindLogin(login, isCustom).empty()) throw Refusal{6, "ID is already in use."};
        if (isCustom)
            account.customId = login;
        else
            account.devices.insert(login);
        return json::object();
    }

    // --- records
    static bool IsWanted(const std::pair<std::string, std::string>& place, const json::array& wanted) {
        return std::ranges::any_of(wanted, [&place](const json::value& id) {
            return Text(id, "collection") == place.first && Text(id, "key") == place.second;
        });
    }
    static std::string VersionOf(const std::string& value) { return std::to_string(std::hash<std::string>()(value)); }
    static json::value Write(const std::string& id, Account& account, const json::value& object) {
        const std::pair place(Text(object, "collection"), Text(object, "key"));
        const std::string value = Text(object, "value"), version = Text(object, "version");
        if (const auto document = ParseJson(value); !document || !document->is_object())
            throw Refusal{3, "Value must be a JSON object."};
        const auto old = account.records.find(place);
        const bool isNew = old == account.records.end();
        if (!version.empty() && (version == "*" ? !isNew : isNew || version != VersionOf(old->second)))
            throw Refusal{3, "Storage write rejected - version check failed."};
        account.records[place] = value;
        const json::object ack{{"version", VersionOf(value)}, {"user_id", id}};
        return json::object{{"acks", json::array{ack}}};
    }

    // --- functions
    json::value Call(const std::string& id, Account& account, const std::string& path, const json::value& argument) {
        if (path == "/v2/rpc/server_time?unwrap") return json::object{{"seconds", std::int64_t(::time(nullptr))}};
        if (path == "/v2/rpc/get_merge_code?unwrap") {
            account.mergeCode = fmt::format("{}/{}", id, ++_count);
            return json::object{{"code", account.mergeCode}};
        }
        if (path == "/v2/rpc/link_analytics_id?unwrap") _analyticsIds.insert(Text(argument, "id"));
        if (path == "/v2/rpc/unlink_analytics_id?unwrap") _analyticsIds.erase(Text(argument, "id"));
        analyticsIds = int(_analyticsIds.size());
        if (path == "/v2/rpc/merge_account?unwrap") Merge(account, Text(argument, "code"));
        return json::object();
    }
    void Merge(Account& kept, const std::string& code) {
        const std::string other = code.substr(0, code.find('/'));
        Account& given = _accounts[other];
        if (code.empty() || std::exchange(given.mergeCode, "") != code) throw Refusal{3, "This code isn't valid."};
        if (!given.customId.empty()) kept.devices.insert(std::exchange(given.customId, ""));
        kept.devices.merge(given.devices);
        given.devices.clear();
        std::erase_if(_sessions, [&other](const auto& session) { return session.second == other; });
    }

    static std::string Text(const json::value& object, const std::string& name) {
        const json::value* member = FindMember(object, name);
        return member && member->is_string() ? std::string(std::string_view(member->get_string())) : std::string();
    }

    int _count = 0;
    std::map<std::string, Account> _accounts;
    std::map<std::string, std::string> _sessions;  // accounts by token
    std::set<std::string> _analyticsIds;
    std::map<std::string, int> _requests;  // and how often it was used
    LocalSocket _socket{[this](int client) { Serve(client); }};
};
