#pragma once
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

// A static file host on this machine. It remembers what it was asked for.
class StaticHost {
public:
    StaticHost() {
        _socket = ::socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t size = sizeof address;
        ::bind(_socket, reinterpret_cast<sockaddr*>(&address), size);
        ::getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        ::listen(_socket, 128);
        _port = ntohs(address.sin_port);
        _thread = std::thread([this] { Serve(); });
    }
    ~StaticHost() {
        ::shutdown(_socket, SHUT_RDWR);
        _thread.join();
        ::close(_socket);
    }

    std::string Address() const { return "http://127.0.0.1:" + std::to_string(_port); }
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
    void Serve() {
        for (int client; (client = ::accept(_socket, nullptr, nullptr)) >= 0; ::close(client)) {
            std::string request;
            char part[4096];
            while (request.find("\r\n\r\n") == std::string::npos) {
                const ssize_t count = ::read(client, part, sizeof part);
                if (count <= 0) break;
                request.append(part, std::size_t(count));
            }
            const std::string answer = Answer(request);
            for (std::size_t sent = 0; sent < answer.size();) {
                const ssize_t count = ::send(client, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
                if (count <= 0) break;
                sent += std::size_t(count);
            }
        }
    }
    std::string Answer(const std::string& request) {
        const std::size_t start = request.find(' ') + 1;
        const std::string path = request.substr(start, request.find(' ', start) - start);
        const std::lock_guard lock(_mutex);
        _requests.push_back(path);
        const auto file = _files.find(path);
        const std::string body = file == _files.end() ? "no such file" : file->second;
        return fmt::format("HTTP/1.1 {}\r\nContent-Length: {}\r\nConnection: close\r\n\r\n{}",
                           file == _files.end() ? "404 Not Found" : "200 OK", body.size(), body);
    }

    int _socket = -1, _port = 0;
    std::thread _thread;
    std::mutex _mutex;
    std::map<std::string, std::string> _files;
    std::vector<std::string> _requests;
};
