#include <netinet/in.h>
#include <sys/socket.h>

#include <thread>

#include "AssetFolder.h"
#include "engine/assets/Web.h"
#include "engine/base/Clock.h"

namespace {
// Answers "hello" to whoever asks for /hello and 404 to others, but never to /never.
class SmallServer {
public:
    SmallServer() : _socket(::socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        if (::bind(_socket, reinterpret_cast<sockaddr*>(&address), size) || ::listen(_socket, 8))
            throw std::runtime_error("no local server");
        ::getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        _port = ntohs(address.sin_port);
        _thread = std::thread([this] { Serve(); });
    }
    ~SmallServer() {
        ::shutdown(_socket, SHUT_RDWR);
        _thread.join();
        ::close(_socket);
        for (const int client : _clients) ::close(client);
    }
    std::string Url(std::string_view path) const { return fmt::format("http://127.0.0.1:{}{}", _port, path); }

private:
    void Serve() {
        for (int client; (client = ::accept(_socket, nullptr, nullptr)) >= 0;) {
            _clients.push_back(client);
            char request[2048];
            const std::string text(request, std::size_t(std::max<ssize_t>(0, ::read(client, request, sizeof request))));
            if (text.starts_with("GET /never")) continue;
            const std::string answer = text.starts_with("GET /hello")
                                           ? "HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello"
                                           : "HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\nnone";
            if (::write(client, answer.data(), answer.size()) < 0) return;
        }
    }

    int _socket, _port = 0;
    std::vector<int> _clients;
    std::thread _thread;
};

Task<> Fetch(std::string url, std::vector<std::string>& answers) {
    const WebAnswer answer = co_await Web::Get(url, 0.2);
    answers.push_back(answer.networkError ? "network error" : (answer.httpError ? "refused: " : "") + answer.body);
}

using WebTest = AssetFolder;
}  // namespace

TEST_F(WebTest, AnswersComeOnTheNextFrameInOrderAndTimeOutsInTime) {
    const SmallServer server;
    Begin({{"a.json", "{}"}});
    std::vector<std::string> answers;
    Fetch(server.Url("/never"), answers);
    Fetch(server.Url("/hello"), answers);
    Fetch(server.Url("/else"), answers);
    Fetch("http://example.com/prices", answers);
    Fetch("file:///etc/passwd", answers);
    EXPECT_TRUE(answers.empty());
    Frame();
    EXPECT_EQ(answers, (std::vector<std::string>{"hello", "refused: none", "network error", "network error"}));
    EXPECT_EQ(problems.size(), 2u);
    while (answers.size() < 5 && Clock::Now() < 1) Frame();
    EXPECT_EQ(answers.back(), "network error");
    EXPECT_NEAR(Clock::Now(), 0.2, 0.02);

    Fetch(server.Url("/never"), answers);  // the end of the run ends it too
}
