#pragma once
#include <netinet/in.h>
#include <signal.h>
#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <thread>

// Listens on a free port of this machine, for as long as a test runs, and hands over each client, to be answered and
// closed. Servers of tests have it as their last member, so that it has stopped before anything that they answer from
// goes.
class LocalSocket {
public:
    explicit LocalSocket(std::function<void(int client)> serve) {
        _socket = ::socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t size = sizeof address;
        ::bind(_socket, reinterpret_cast<sockaddr*>(&address), size);
        ::getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        ::listen(_socket, 128);
        _port = ntohs(address.sin_port);
        _thread = std::thread([this, serve = std::move(serve)] {
            sigset_t hangUps;  // a client that has gone ends no test
            sigemptyset(&hangUps);
            sigaddset(&hangUps, SIGPIPE);
            pthread_sigmask(SIG_BLOCK, &hangUps, nullptr);
            for (int client; (client = ::accept(_socket, nullptr, nullptr)) >= 0;) serve(client);
        });
    }
    ~LocalSocket() {
        ::shutdown(_socket, SHUT_RDWR);
        _thread.join();
        ::close(_socket);
    }

    int Port() const { return _port; }

private:
    int _socket = -1, _port = 0;
    std::thread _thread;
};
