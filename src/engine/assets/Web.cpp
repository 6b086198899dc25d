#include "engine/assets/Web.h"

#include <curl/curl.h>
#include <ifaddrs.h>
#include <net/if.h>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace {
struct WebTransfer {
    CURL* transfer = nullptr;
    curl_slist* headers = nullptr;
    std::string sent;
    WebAnswer answer;
    TaskSource<WebAnswer> source;
    std::int64_t frame = Clock::Frame();  // it was made in
    double timeoutAt = 0;
    bool hasArrived = false, isTimeout = false;

    ~WebTransfer() {
        curl_easy_cleanup(transfer);
        curl_slist_free_all(headers);
    }
};

struct WebTransfers {
    CURLM* all = nullptr;
    std::vector<std::unique_ptr<WebTransfer>> requests;
    bool isOffline = false;
};
WebTransfers& Transfers() {
    static WebTransfers running;
    return running;
}

// Whatever takes less than was given ends the transfer.
std::size_t KeepAnswerPart(const char* part, std::size_t size, std::size_t count, void* request) {
    std::string& body = static_cast<WebTransfer*>(request)->answer.body;
    if (body.size() + size * count > Web::kLongestAnswer) return 0;
    body.append(part, size * count);
    return size * count;
}

// https from anywhere, http from this machine.
bool IsAllowedUrl(const std::string& url) {
    const std::unique_ptr<CURLU, void (*)(CURLU*)> parts(curl_url(), curl_url_cleanup);
    const auto part = [&](CURLUPart which) {
        char* text = nullptr;
        curl_url_get(parts.get(), which, &text, 0);
        const std::string copy = text ? text : "";
        curl_free(text);
        return copy;
    };
    if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), 0) != CURLUE_OK) return false;
    const std::string scheme = part(CURLUPART_SCHEME), host = part(CURLUPART_HOST);
    return scheme == "https" || (scheme == "http" && (host == "localhost" || host == "127.0.0.1"));
}

// What is sent goes to the named host alone; only what is fetched may have moved.
void SetWhatIsSent(WebTransfer& transfer, WebRequest request) {
    for (const std::string& header : request.headers)
        transfer.headers = curl_slist_append(transfer.headers, header.c_str());
    curl_easy_setopt(transfer.transfer, CURLOPT_HTTPHEADER, transfer.headers);
    curl_easy_setopt(transfer.transfer, CURLOPT_FOLLOWLOCATION, long(request.method == "GET"));
    if (request.method == "GET") return;
    transfer.sent = std::move(request.body);
    curl_easy_setopt(transfer.transfer, CURLOPT_POSTFIELDS, transfer.sent.data());
    curl_easy_setopt(transfer.transfer, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(transfer.sent.size()));
    curl_easy_setopt(transfer.transfer, CURLOPT_CUSTOMREQUEST, request.method.c_str());
}

void StartTransfer(WebTransfer& request, WebRequest sent, double timeout) {
    auto& all = Transfers().all;
    if (!all) {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        all = curl_multi_init();
    }
    CURL* transfer = request.transfer = curl_easy_init();
    curl_easy_setopt(transfer, CURLOPT_URL, sent.url.c_str());
    curl_easy_setopt(transfer, CURLOPT_PRIVATE, &request);
    curl_easy_setopt(transfer, CURLOPT_WRITEFUNCTION, &KeepAnswerPart);
    curl_easy_setopt(transfer, CURLOPT_WRITEDATA, &request);
    curl_easy_setopt(transfer, CURLOPT_TIMEOUT_MS, long(std::max(timeout, 0.001) * 1000));
    curl_easy_setopt(transfer, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(transfer, CURLOPT_NOPROXY, "localhost,127.0.0.1");
    SetWhatIsSent(request, std::move(sent));
    curl_easy_setopt(transfer, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(transfer, CURLOPT_REDIR_PROTOCOLS_STR, "https");
    // The library leaves it to each program to look where a machine keeps its trusted authorities.
    if (const char* authorities = std::getenv("SSL_CERT_FILE")) curl_easy_setopt(transfer, CURLOPT_CAINFO, authorities);
    curl_multi_add_handle(all, transfer);
}

void TakeArrived() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(Transfers().all, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        const CURLcode result = message->data.result;
        CURL* transfer = message->easy_handle;
        WebTransfer* request = nullptr;
        long status = 0;
        curl_easy_getinfo(transfer, CURLINFO_PRIVATE, &request);
        curl_easy_getinfo(transfer, CURLINFO_RESPONSE_CODE, &status);
        request->answer.networkError = result != CURLE_OK;
        request->answer.httpError = result == CURLE_OK && status >= 400;
        request->isTimeout = result == CURLE_OPERATION_TIMEDOUT;
        request->hasArrived = true;
        curl_multi_remove_handle(Transfers().all, transfer);
    }
}

void AdvanceTransfers() {
    if (!Transfers().all) return;
    int running = 0;
    curl_multi_perform(Transfers().all, &running);
    while (Clock::IsSimulated() && running > 0) {
        curl_multi_poll(Transfers().all, nullptr, 0, 1000, nullptr);
        curl_multi_perform(Transfers().all, &running);
    }
    TakeArrived();
}

bool IsAnswerDue(const WebTransfer& request) {
    if (!request.hasArrived || request.frame >= Clock::Frame()) return false;
    return !Clock::IsSimulated() || !request.isTimeout || Clock::RealSinceStart() >= request.timeoutAt;
}
}  // namespace

Task<WebAnswer> Web::Send(WebRequest request, double timeout) {
    auto& requests = Transfers().requests;
    requests.push_back(std::make_unique<WebTransfer>());
    WebTransfer& transfer = *requests.back();
    transfer.timeoutAt = Clock::RealSinceStart() + timeout;
    if (!Transfers().isOffline && IsAllowedUrl(request.url)) {
        StartTransfer(transfer, std::move(request), timeout);
    } else {
        if (!Transfers().isOffline)
            Log::Error("only https is fetched from the net, not " + request.url.substr(0, request.url.find('?')));
        transfer.answer.networkError = transfer.hasArrived = true;
    }
    co_return co_await transfer.source;
}

void Web::Poll() {
    auto& requests = Transfers().requests;
    if (requests.empty()) return;
    AdvanceTransfers();
    std::vector<std::unique_ptr<WebTransfer>> due;
    for (auto& request : requests)
        if (IsAnswerDue(*request)) due.push_back(std::move(request));
    std::erase(requests, nullptr);
    for (const auto& request : due) request->source.Finish(std::move(request->answer));
}

void Web::Close() {
    auto& running = Transfers();
    for (const auto& request : running.requests)
        if (request->transfer && !request->hasArrived) curl_multi_remove_handle(running.all, request->transfer);
    running.requests.clear();
    curl_multi_cleanup(std::exchange(running.all, nullptr));
    running.isOffline = false;
}

void Web::SetOffline(bool offline) { Transfers().isOffline = offline; }

bool Web::IsReachable() {
    if (Transfers().isOffline) return false;
    if (Clock::IsSimulated()) return true;
    ifaddrs* interfaces = nullptr;
    if (getifaddrs(&interfaces) != 0) return true;
    bool isReachable = false;
    for (const ifaddrs* one = interfaces; one; one = one->ifa_next)
        isReachable |= one->ifa_addr && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK);
    freeifaddrs(interfaces);
    return isReachable;
}
