#pragma once
#include <string>
#include <vector>

#include "engine/tasks/Task.h"

struct WebAnswer {
    bool networkError = false;  // never arrived, not in time, or without end
    bool httpError = false;     // the server refused
    std::string body;

    bool IsGood() const { return !networkError && !httpError; }
};

struct WebRequest {
    std::string url;
    std::string method = "GET";
    std::vector<std::string> headers = {};  // "Name: value"
    std::string body = {};
};

// Talks to the net without holding up the game; many at once. Certificates are checked; plain http only from this
// machine. Answers arrive on the main thread, on a later frame. Without a window the game's time stands still
// meanwhile: an answer comes on the next frame, in the order of asking, and a time-out when that much game time has
// passed.
class Web {
public:
    static constexpr std::size_t kLongestAnswer = 16 << 20;

    static Task<WebAnswer> Get(std::string url, double timeout) { return Send({.url = std::move(url)}, timeout); }
    static Task<WebAnswer> Send(WebRequest request, double timeout);
    static bool IsReachable();             // whether the device has a network at all
    static void SetOffline(bool offline);  // as if it had none

    // --- for the frame loop
    static void Poll();
    static void Close();
};
