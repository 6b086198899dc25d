#include <gmock/gmock.h>

#include <optional>

#include "debug/utilities/EmailUtils.h"
#include "engine/Engine.h"
#include "tests/Certificate.h"
#include "tests/LocalSocket.h"
#include "tests/TemporaryFolder.h"

namespace {
// Takes messages on this machine, once the sender speaks TLS.
class MailServer {
public:
    explicit MailServer(const Certificate& certificate) : _certificate(certificate) {}
    int Port() const { return _socket->Port(); }
    std::string Close() {  // all that was said, safely and not
        _socket.reset();
        return _said;
    }

private:
    void Serve(int socket) {
        BIO* client = BIO_new_socket(socket, BIO_CLOSE);
        BIO* lines = BIO_push(BIO_new(BIO_f_buffer()), client);
        const auto answer = [&](const char* text) {
            BIO_puts(lines, text);
            return BIO_flush(lines) > 0;
        };
        answer("220 hello\r\n");
        char line[1024];
        for (bool isText = false; BIO_gets(lines, line, sizeof line) > 0;) {
            const std::string_view word(line);
            _said += word;
            if (isText) {
                if (word == ".\r\n") isText = !answer("250 taken\r\n");
            } else if (word.starts_with("EHLO")) {
                answer("250-here\r\n250-STARTTLS\r\n250 AUTH PLAIN\r\n");
            } else if (word.starts_with("STARTTLS")) {
                answer("220 go on\r\n");
                BIO_pop(lines);
                client = BIO_push(BIO_new_ssl(_certificate.Server(), 0), client);
                BIO_push(lines, client);
            } else if (word.starts_with("AUTH")) {
                answer("334 \r\n");
                _said += BIO_gets(lines, line, sizeof line) > 0 ? line : "";
                answer("235 welcome\r\n");
            } else if (word.starts_with("DATA")) {
                isText = answer("354 go on\r\n");
            } else {
                answer(word == "QUIT\r\n" ? "221 bye\r\n" : "250 fine\r\n");
            }
        }
        BIO_free_all(lines);
    }

    const Certificate& _certificate;
    std::string _said;
    std::optional<LocalSocket> _socket{std::in_place, [this](int client) { Serve(client); }};
};

struct EmailTest : testing::Test {
    ~EmailTest() override { unsetenv("SSL_CERT_FILE"); }

    bool Send() {
        auto sending = EmailUtils::SendPlayerData(
            {fmt::format("localhost:{}", server.Port()), "me@here", "secret", {"ann@there", "bob@there"}},
            "Pigs\r\nBcc: all@there", "{\"coins\": 7}");
        for (int i = 0; i < 1000 && !sending.IsFinished(); ++i) engine.Frame(1 / 60.0);
        return sending.IsFinished() && sending.Result();
    }

    Engine engine{{.isHeadless = true}};
    TemporaryFolder folder;
    Certificate certificate;
    MailServer server{certificate};
};
}  // namespace

TEST_F(EmailTest, ReachesEachDeveloper) {
    certificate.Write(folder / "trusted.pem");
    setenv("SSL_CERT_FILE", (folder / "trusted.pem").c_str(), 1);
    EXPECT_TRUE(Send());
    const std::string said = server.Close();
    EXPECT_THAT(said, testing::HasSubstr("RCPT TO:<ann@there>"));
    EXPECT_THAT(said, testing::HasSubstr("RCPT TO:<bob@there>"));
    EXPECT_THAT(said, testing::HasSubstr("eyJjb2lucyI6IDd9"));  // the data
    EXPECT_THAT(said, testing::Not(testing::HasSubstr("\nBcc:")));
}

TEST_F(EmailTest, TellsNothingToAServerThatNobodyVouchesFor) {
    EXPECT_FALSE(Send());
    EXPECT_THAT(server.Close(), testing::Not(testing::HasSubstr("AUTH")));
}
