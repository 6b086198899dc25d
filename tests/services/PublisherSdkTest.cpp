#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

#include "core/services/FirebaseCrashlyticsWrapper.h"
#include "engine/Engine.h"
#include "engine/assets/Files.h"
#include "engine/assets/Preferences.h"
#include "engine/ui/Interface.h"
#include "services/sdk/Tamberkit.h"
#include "services/sdk/TamberkitBehaviour.h"
#include "services/sdk/TestAds.h"
#include "tests/ExpectedProblems.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
struct PublisherSdkTest : testing::Test {
    Engine engine{{.isHeadless = true, .seed = 1}};
};
}  // namespace

TEST_F(PublisherSdkTest, AdsEndOnALaterFrameWhateverHappens) {
    std::vector<std::string> ends;
    const auto interstitial = [&] {
        Tamberkit::ShowInterstitial([&] { ends.push_back("interstitial"); }, "BeforeRetry");
    };
    const auto video = [&] {
        Tamberkit::ShowRewardedVideo([&](bool w) { ends.push_back(w ? "watched" : "not"); }, "GetLive");
    };

    interstitial();
    EXPECT_EQ(AnalyticsStorageHelper::GetInterstitialShownCount(), 1);
    EXPECT_EQ(TestAds::Find()->Running().Get(), "BeforeRetry");
    video();
    EXPECT_TRUE(ends.empty());
    engine.Frame(0.02);
    EXPECT_THAT(ends, ElementsAre("interstitial", "not"));

    ends.clear();
    Tamberkit::SetInterstitialAdsDisplayConditions(30);
    video();
    engine.Frame(0.02);
    interstitial();
    TestAds::Find()->isWatchedToItsEnd = false;
    engine.Frame(0.02);
    video();
    engine.Frame(0.02);
    EXPECT_THAT(ends, ElementsAre("watched", "interstitial", "not"));
    EXPECT_EQ(AnalyticsStorageHelper::GetInterstitialShownCount(), 1) << "too soon after a video";
}

TEST_F(PublisherSdkTest, TuningArrivesLaterAndTellsLateComersAtOnce) {
    std::vector<std::string> told;
    const Subscription early = TamberlabManager::OnInitFinishedEvent([&] { told.push_back("early"); });
    EXPECT_FALSE(Tamberkit::GetItem<GeneralSettings>());
    EXPECT_EQ(Tamberkit::GetItemOrDefault<GetLifeRVSettings>().InfiniteLivesDuration, 3600);
    EXPECT_TRUE(told.empty());
    for (int frame = 0; frame < 40; ++frame) engine.Frame(0.02);
    const Subscription late = TamberlabManager::OnInitFinishedEvent([&] { told.push_back("late"); });
    EXPECT_THAT(told, ElementsAre("early", "late"));
    EXPECT_TRUE(Tamberkit::GetItem<GeneralSettings>());
    EXPECT_FALSE(Tamberkit::GetItem<LevelsPack>());
}

TEST_F(PublisherSdkTest, EventsNameTheirChannelsAndCrashLinesAreKept) {
    std::vector<std::string> events;
    const Subscription listening =
        Log::Events().Subscribe([&](const json::object& event) { events.push_back(ToText(event)); });
    const std::array providers{AnalyticsProvider::GameAnalytics, AnalyticsProvider::TamberAnalytics};
    Tamberkit::TrackCustomEvent("LevelWon", {{"Level", 3}}, providers);
    AdjustWrapper::TrackEvent("");
    Tamberkit::OnGameStarted({.level = "7", .eventProperties = {{"Coins", 5}}});
    Tamberkit::OnGameFinished({});
    ASSERT_EQ(events.size(), 4u);
    EXPECT_THAT(
        events[0],
        HasSubstr(R"("name":"LevelWon","channels":["GameAnalytics","TamberAnalytics"],"parameters":{"Level":3})"));
    EXPECT_THAT(events[2], HasSubstr(R"("eventProperties":{"Coins":5})"));
    EXPECT_EQ(AnalyticsStorageHelper::GetGameCount(), 1);
    EXPECT_EQ(AnalyticsUserIdHelper::GetUserId(), AnalyticsUserIdHelper::GetUserId());

    FirebaseCrashlyticsWrapper::Log("the last step");
    EXPECT_EQ(Files::Read(FirebaseCrashlyticsWrapper::ReportFile()), "level = 7\nthe last step\n");
}

TEST_F(PublisherSdkTest, OutsideServicesGetWhatWasSentBeforeTheyStarted) {
    const ExpectedProblems problems;
    std::vector<std::string> events;
    const Subscription listening = Log::Events().Subscribe([&](const json::object& event) {
        if (event.at("kind") == "analytics") events.emplace_back(event.at("name").as_string());
    });
    SceneObject::Create("publisher").AddComponent<TamberkitBehaviour>();
    FirebaseAnalyticsWrapper::TrackEvent("first");
    AdjustWrapper::TrackEvent("second");
    EXPECT_TRUE(events.empty());
    engine.Frame(0.02);
    AdjustWrapper::TrackEvent("third");
    EXPECT_THAT(events, ElementsAre("first", "second", "third"));

    Log::Warning("something odd");
    TamberkitBehaviour::OpenDebugger();
    EXPECT_THAT(Files::Read(TamberkitBehaviour::DebuggerFile()),
                testing::Optional(HasSubstr("warning: something odd")));
}

TEST_F(PublisherSdkTest, PagesKeepWhatThePlayerAnswers) {
    int closed = 0;
    const auto click = [&](const char* name) {
        engine.Frame(0.02);  // the page is arranged
        const std::string refusal = Interface::Click(name);
        for (int frame = 0; frame < 2; ++frame) engine.Frame(0.02);
        return refusal;
    };
    Tamberkit::ShowGDPRSettings([&] { ++closed; });
    EXPECT_EQ(click("AnalyticsToggle"), "");
    EXPECT_EQ(closed, 0);
    EXPECT_EQ(click("CloseButton"), "");
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(Preferences::GetInt("publisher.analytics", 1), 0);
    EXPECT_EQ(Preferences::GetInt("publisher.personal_ads", 1), 1);

    Tamberkit::TryToShowAppRater();
    EXPECT_EQ(click("CloseButton"), "");
    Tamberkit::TryToShowAppRater();
    EXPECT_EQ(click("RateButton"), "");
    Tamberkit::TryToShowAppRater();
    EXPECT_NE(click("RateButton"), "") << "the player has rated";
}

TEST(FixedSizedQueueTest, KeepsTheLatestWhoeverAddsThem) {
    FixedSizedQueue<int> latest(3);
    for (int i = 1; i <= 4; ++i) latest.Enqueue(i);
    EXPECT_THAT(latest.GetReadOnlyCollection(), ElementsAre(2, 3, 4));
    {
        std::vector<std::jthread> threads;
        for (int i = 0; i < 4; ++i)
            threads.emplace_back([&] {
                for (int n = 0; n < 1000; ++n) latest.Enqueue(n);
            });
    }
    EXPECT_EQ(latest.GetReadOnlyCollection().size(), 3u);
    latest.Clear();
    EXPECT_TRUE(latest.GetReadOnlyCollection().empty());
}
