#include "engine/assets/Web.h"

#include "engine/base/Clock.h"
#include "tests/StaticHost.h"
#include "tests/engine/assets/AssetFolder.h"

namespace {
Task<> Fetch(std::string url, double timeout, std::vector<std::string>& answers) {
    const WebAnswer answer = co_await Web::Get(url, timeout);
    answers.push_back(answer.networkError ? "network error" : (answer.httpError ? "refused: " : "") + answer.body);
}

using WebTest = AssetFolder;
}  // namespace

TEST_F(WebTest, AnswersComeOnTheNextFrameInOrderAndTimeOutsInTime) {
    StaticHost host;
    host.Put("/hello", "hello");
    host.Put("/endless", std::string(Web::kLongestAnswer + 1, 'x'));
    Begin({{"a.json", "{}"}});
    constexpr double kLong = 60;  // the machine may be busy
    const std::string never = host.Address().append(StaticHost::kNever);
    std::vector<std::string> answers;
    Fetch(never, 0.2, answers);
    Fetch(host.Address() + "/hello", kLong, answers);
    Fetch(host.Address() + "/else", kLong, answers);
    Fetch(host.Address() + "/endless", kLong, answers);
    Fetch("http://example.com/prices", kLong, answers);
    Fetch("file:///etc/passwd", kLong, answers);
    EXPECT_TRUE(answers.empty());
    Frame();
    EXPECT_EQ(answers, (std::vector<std::string>{"hello", "refused: no such file", "network error", "network error",
                                                 "network error"}));
    EXPECT_EQ(problems.size(), 2u);
    while (answers.size() < 6 && Clock::Now() < 1) Frame();
    EXPECT_EQ(answers.back(), "network error");
    EXPECT_NEAR(Clock::Now(), 0.2, 0.02);

    Fetch(never, 0.2, answers);  // the end of the run ends it too
}
