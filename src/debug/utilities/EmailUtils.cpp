#include "debug/utilities/EmailUtils.h"

#include <curl/curl.h>
#include <openssl/crypto.h>
#include <openssl/evp.h>

#include <sstream>

#include "core/services/ServiceLocator.h"
#include "debug/panel/DebugOptionsPanel.h"
#include "engine/tasks/Routine.h"
#include "game/player/LoadDataSystem.h"

namespace {
constexpr std::string_view displayName = "QNTTest", kUserToken = "playerData message";

std::string Environment(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

// A header can't break out of its line this way, whatever is in it.
std::string EncodeHeader(std::string_view text) {
    std::string encoded(4 * (text.size() / 3 + 1) + 1, '\0');
    encoded.resize(std::size_t(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(encoded.data()),
                                               reinterpret_cast<const unsigned char*>(text.data()), int(text.size()))));
    return fmt::format("=?UTF-8?B?{}?=", encoded);
}

// One message on its way.
class Message {
public:
    Message(const EmailUtils::Account& account, const std::string& recipient, const std::string& subject,
            const std::string& data)
        : _text(curl_mime_init(_transfer)) {
        const bool hasPort = account.server.find(':') != std::string::npos;
        const std::string address = fmt::format("smtp://{}{}", account.server, hasPort ? "" : ":587");
        curl_easy_setopt(_transfer, CURLOPT_URL, address.c_str());
        curl_easy_setopt(_transfer, CURLOPT_USE_SSL, long(CURLUSESSL_ALL));
        if (const std::string trusted = Environment("SSL_CERT_FILE"); !trusted.empty())
            curl_easy_setopt(_transfer, CURLOPT_CAINFO, trusted.c_str());
        curl_easy_setopt(_transfer, CURLOPT_USERNAME, account.mail.c_str());
        curl_easy_setopt(_transfer, CURLOPT_PASSWORD, account.password.c_str());
        curl_easy_setopt(_transfer, CURLOPT_CONNECTTIMEOUT, 15L);
        curl_easy_setopt(_transfer, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(_transfer, CURLOPT_MAIL_FROM, account.mail.c_str());
        _recipients = curl_slist_append(nullptr, recipient.c_str());
        curl_easy_setopt(_transfer, CURLOPT_MAIL_RCPT, _recipients);
        for (const std::string& header : {fmt::format("From: {} <{}>", displayName, account.mail),
                                          fmt::format("To: <{}>", recipient), "Subject: " + EncodeHeader(subject)})
            _headers = curl_slist_append(_headers, header.c_str());
        curl_easy_setopt(_transfer, CURLOPT_HTTPHEADER, _headers);
        curl_mimepart* part = curl_mime_addpart(_text);
        curl_mime_data(part, data.data(), data.size());
        curl_mime_type(part, "text/plain; charset=utf-8");
        curl_mime_encoder(part, "base64");
        curl_easy_setopt(_transfer, CURLOPT_MIMEPOST, _text);
        curl_multi_add_handle(_all, _transfer);
    }
    ~Message() {
        curl_multi_remove_handle(_all, _transfer);
        curl_easy_cleanup(_transfer);
        curl_multi_cleanup(_all);
        curl_mime_free(_text);
        curl_slist_free_all(_recipients);
        curl_slist_free_all(_headers);
    }
    Message(const Message&) = delete;
    Message& operator=(const Message&) = delete;

    bool IsOnItsWay() {
        int running = 0;
        curl_multi_perform(_all, &running);
        constexpr int kPatience = 100;  // milliseconds; without a window no frame waits for the net
        if (running && Clock::IsSimulated()) curl_multi_poll(_all, nullptr, 0, kPatience, nullptr);
        return running > 0;
    }
    std::string Failure() const {  // empty if it arrived
        int left = 0;
        const CURLMsg* end = curl_multi_info_read(_all, &left);
        const CURLcode result = end ? end->data.result : CURLE_SEND_ERROR;
        return result == CURLE_OK ? "" : curl_easy_strerror(result);
    }

private:
    CURLM* _all = curl_multi_init();
    CURL* _transfer = curl_easy_init();
    curl_mime* _text;
    curl_slist *_recipients = nullptr, *_headers = nullptr;
};
}  // namespace

EmailUtils::Account EmailUtils::Account::FromEnvironment() {
    Account account{Environment("MAIL_SERVER"), Environment("MAIL_ADDRESS"), Environment("MAIL_PASSWORD"), {}};
    std::istringstream recipients(Environment("MAIL_TO"));
    for (std::string recipient; recipients >> recipient;) account.recipients.push_back(recipient);
    return account;
}

bool EmailUtils::Account::IsComplete() const {
    return !server.empty() && !mail.empty() && !password.empty() && !recipients.empty();
}

Task<bool> EmailUtils::SendPlayerData(Account account, std::string subject, std::string data) {
    std::string failure;
    for (std::size_t i = 0; i < account.recipients.size() && failure.empty(); ++i) {
        Message message(account, account.recipients[i], subject, data);
        while (message.IsOnItsWay()) co_await NextFrame();
        failure = message.Failure();
    }
    OPENSSL_cleanse(account.password.data(), account.password.size());
    Log::Info(failure.empty() ? "<color=green>Message sent</color>" : fmt::format("[ {} ]  {}", kUserToken, failure));
    co_return failure.empty();
}

namespace DebugPanels {

class MailOptions : public OptionContainer {
public:
    MailOptions() {
        Category("Mail");
        Button("SendPlayerData", [] {
            const auto account = EmailUtils::Account::FromEnvironment();
            if (!account.IsComplete())
                return Log::Info("MAIL_SERVER, MAIL_ADDRESS, MAIL_PASSWORD and MAIL_TO say who sends it to whom");
            EmailUtils::SendPlayerData(account, "Player data",
                                       ServiceLocator::GetService<LoadDataSystem>()->GetPlayerData());
        });
    }
};
REGISTER_GAME_OPTIONS(MailOptions);

}  // namespace DebugPanels
