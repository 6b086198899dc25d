#pragma once
#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "tests/Certificate.h"
#include "tests/LocalSocket.h"

// A static file host on this machine; with a certificate, over https. It remembers what it was asked for.
class StaticHost {
public:
    explicit StaticHost(const Certificate* certificate = nullptr) : _certificate(certificate) {}

    std::string Address() const {
        return (_certificate ? "https://localhost:" : "http://127.0.0.1:") + std::to_string(_socket.Port());
    }
    static constexpr std::string_view kNever = "/never";  // a file that is never answered
    void Put(const std::string& path, const std::string& text) {
        const std::lock_guard lock(_mutex);
        _files[path] = text;
    }
    void Remove(const std::string& path) {
        const std::lock_guard lock(_mutex);
        _files.erase(path);
    }
    std::vector<std::string> TakeRequests() {
        const std::lock_guard lock(_mutex);
        std::vector<std::string> taken = std::exchange(_requests, {});
        std::sort(taken.begin(), taken.end());
        return taken;
    }

private:
    using Client = std::unique_ptr<BIO, void (*)(BIO*)>;

    void Serve(int socket) {
        Client client(BIO_new_socket(socket, BIO_CLOSE), BIO_free_all);
        if (_certificate) client.reset(BIO_push(BIO_new_ssl(_certificate->Server(), 0), client.release()));
        const std::string path = PathAskedBy(*client);
        if (path == kNever)
            _unanswered.push_back(std::move(client));
        else if (!path.empty())
            Send(*client, Answer(path));
    }
    static void Send(BIO& client, std::string_view answer) {
        while (!answer.empty()) {
            const int count = BIO_write(&client, answer.data(), int(answer.size()));
            if (count <= 0) return;
            answer.remove_prefix(std::size_t(count));
        }
    }
    static std::string PathAskedBy(BIO& client) {
        std::string request;
        char part[4096];
        while (request.find("\r\n\r\n") == std::string::npos) {
            const int count = BIO_read(&client, part, sizeof part);
            if (count <= 0) return {};  // it doesn't trust this host, or changed its mind
            request.append(part, std::size_t(count));
        }
        const std::size_t start = request.find(' ') + 1;
        return request.substr(start, request.find(' ', start) - start);
    }
    std::string Answer(const std::string& path) {
        const std::lock_guard lock(_mutex);
        _requests.push_back(path);
        const auto file = _files.find(path);
        const std::string body = file == _files.end() ? "no such file" : file->second;
        return fmt::format("HTTP/1.1 {}\r\nContent-Length: {}\r\nConnection: close\r\n\r\n{}",
                           file == _files.end() ? "404 Not Found" : "200 OK", body.size(), body);
    }

    const Certificate* _certificate;
    std::mutex _mutex;
    std::map<std::string, std::string> _files;
    std::vector<std::string> _requests;
    std::vector<Client> _unanswered;
    LocalSocket _socket{[this](int client) { Serve(client); }};
};
