#include <gtest/gtest.h>

#include "boosters/BoosterInventory.h"
#include "boosters/prelevel/PreLevelBoostersInventory.h"
#include "core/services/ServiceLocator.h"
#include "economy/currencies/CoinsData.h"
#include "engine/Engine.h"
#include "engine/assets/Preferences.h"
#include "engine/streams/Broker.h"
#include "game/boot/Game.h"
#include "game/player/PlayerDataSystem.h"
#include "services/tracking/GameTrackingSystem.h"
#include "services/tracking/TrackingData.h"
#include "services/tracking/names/TransactionItem.h"
#include "services/tracking/trackers/EngineAnalyticsTracker.h"
#include "tests/ExpectedProblems.h"

namespace {
// The whole game, up and running, with what it says to analytics.
struct TrackingTest : testing::Test {
    TrackingTest() {
        for (int i = 0; i < 60 && !ServiceLocator::IsReady(); ++i) engine.Frame(1 / 60.0);
        tracking = ServiceLocator::GetService<GameTrackingSystem>();
        listener = Log::Events().Subscribe([this](const json::object& event) {
            if (event.at("kind") != "analytics") return;
            const bool isPublishers = event.at("channels").as_array()[0] != "EngineAnalytics";
            if (isPublishers) sent.emplace_back(event.at("name").as_string(), event.at("parameters").as_object());
        });
    }

    std::vector<std::string> Names() const {
        std::vector<std::string> names;
        for (const auto& [name, parameters] : sent) names.push_back(name);
        return names;
    }

    Engine engine{{.isHeadless = true, .seed = 1, .startTime = 1'800'000'000}};
    Game game{engine};
    GameTrackingSystem* tracking = nullptr;
    std::vector<std::pair<std::string, json::object>> sent;
    Subscription listener;
};
}  // namespace

TEST_F(TrackingTest, CountsLevelsAndNamesThem) {
    const ExpectedProblems problems;  // the platform's analytics takes only a few parameters
    tracking->TrackStartLevel(12, false);
    tracking->TrackStartLevel(12, false);
    ASSERT_EQ(Names(),
              (std::vector<std::string>{"GameStarted", "LevelStart", "t3jx9w", "GameStarted", "LevelStart", "t3jx9w"}));
    EXPECT_EQ(sent[4].second.at("CurrentLevelAttempts_l"), 2);
    EXPECT_EQ(sent[4].second.begin()->key(), "ProgressionLevel_s");
    EXPECT_EQ(tracking->TrackingData()._levelData.LevelId(), "00012");

    sent.clear();
    tracking->TrackLevelWon(2);
    ASSERT_EQ(Names(), (std::vector<std::string>{"GameFinished", "LevelWon", "w8ne3r"}));
    EXPECT_EQ(sent[1].second.at("Level Number"), "2");
    EXPECT_EQ(sent[1].second.at("MovementsRatio_l"), "nan") << "no level was loaded, so it grants no moves";
    EXPECT_EQ(sent[0].second.at("eventProperties").at("Level Id"), "00002");
}

TEST_F(TrackingTest, ReportsCoinsWithWhereTheyWent) {
    CoinsData& coins = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->CoinsData();
    coins.AddCoins(500, {TransactionLocation::Quests, Tracking::TransactionPlacement::quests,
                         Tracking::TransactionSubPlacement::from_meta});
    coins.SpendCoins(100,
                     {TransactionLocation::Store, Tracking::TransactionPlacement::egp,
                      Tracking::TransactionSubPlacement::from_level_egp_3},
                     "Hammers");
    ASSERT_EQ(Names(), (std::vector<std::string>{"CoinsReceived", "ItemTransaction", "CoinsSpent",
                                                 "spend_virtual_currency", "ItemTransaction"}));
    EXPECT_EQ(sent[0].second.at("ReceivedFrom"), "Quests");
    EXPECT_EQ(sent[2].second.at("SpentOn"), "Hammers");
    EXPECT_EQ(sent[4].second.at("level"), "1");
    EXPECT_EQ(sent[4].second.at("subPlacement"), "from_level_egp_3");
}

TEST_F(TrackingTest, ReportsBoostersWithWhereTheyCameFrom) {
    using enum TransactionLocation;
    using Names = std::vector<std::string>;
    PlayerData& player = *ServiceLocator::GetService<PlayerDataSystem>()->PlayerData();
    BoosterInventory& tools = player.BoosterInventory();
    PreLevelBoostersInventory& preLevel = player.PreLevelBoostersInventory();
    const auto hammers = [&](TransactionLocation from) { tools.AddBooster(Boosters::BoosterTypes::HAMMER, 3, {from}); };
    const auto stars = [&](TransactionLocation from) {
        preLevel.AddPreLevelBooster(PreLevelBoosterDef::Star, 2, false, {from});
    };
    const std::tuple<const char*, std::function<void()>, Names> cases[] = {
        {"a gift", [&] { hammers(Quests); }, {"BoosterGiven", "ItemTransaction"}},
        {"bought", [&] { hammers(Store); }, {"ItemTransaction"}},
        {"used", [&] { tools.ConsumeBooster(Boosters::BoosterTypes::HAMMER, 1); }, {"ItemTransaction"}},
        {"never owned", [&] { tools.ConsumeBooster(Boosters::BoosterTypes::MAGIC_WAND, 1); }, {}},
        {"a gift before levels", [&] { stars(DailyBonus); }, {"PreLevelBoosterGiven", "ItemTransaction"}},
        {"bought before levels", [&] { stars(Store); }, {"ItemTransaction"}},
        {"a tester's", [&] { stars(Cheat); }, {}},
    };
    for (const auto& [name, act, expected] : cases) {
        act();
        EXPECT_EQ(this->Names(), expected) << name;
        if (name == std::string_view("used")) {
            EXPECT_EQ(sent[0].second.at("item").at("itemName"), "hammer");
            EXPECT_EQ(sent[0].second.at("balance"), 5.0);
            EXPECT_EQ(sent[0].second.at("placement"), "gameplay");
        }
        sent.clear();
    }
}

TEST_F(TrackingTest, StartsASessionOnlyAfterALongAbsence) {
    const auto sessionsAfter = [this](double secondsAway) {
        sent.clear();
        engine.TellFocus(false);
        for (double left = secondsAway; left > 0; --left) engine.Frame(1);
        engine.TellFocus(true);
        return std::ranges::count(Names(), "SessionStart");
    };
    EXPECT_EQ(sessionsAfter(298), 0);
    EXPECT_EQ(sessionsAfter(301), 1);

    sent.clear();
    engine.TellFocus(true);  // left before the session began
    EXPECT_EQ(std::ranges::count(Names(), "SessionStart"), 0);
}

TEST_F(TrackingTest, SaysNothingOncePlayersWantIt) {
    Preferences::SetInt("publisher.analytics", 0);
    tracking->TrackButton("Gear");
    ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->CoinsData().AddCoins(500, {});
    EXPECT_TRUE(sent.empty());
    Preferences::Delete("publisher.analytics");  // later tests send
}

TEST_F(TrackingTest, SendsTheSecondBoosterPressToTheSideChannels) {
    for (int i = 0; i < 3; ++i) tracking->TrackButton("Prelevel_booster_selected");
    EXPECT_EQ(Names(), (std::vector<std::string>{"ButtonPressed", "ButtonPressed", "pre_level_booster_selected",
                                                 "v9kd3b", "ButtonPressed"}));
}

TEST(TransactionInfoTest, TellsThePriceOfAPurchaseAndTheWayIntoTheShop) {
    using enum Tracking::TransactionPlacement;
    TransactionInfo info{.placement = egp, .subPlacement = Tracking::TransactionSubPlacement::from_level_egp_1};
    info.purchaseInfo = {.transactionId = "t1", .isoCurrencyCode = "EUR", .localizedPrice = 6};
    const auto sent = info.GetItemTransactionParameters(Tracking::TransactionItem::hammer, ItemType::consumable,
                                                        TransactionType::In, 3, 4);
    EXPECT_EQ(ToText(WriteFields(sent)),
              R"({"level":"","item":{"itemName":"hammer","itemType":2},"transactionType":0,"unitCost":2,"nbUnits":3,)"
              R"("currencyUsed":"iap","balance":4,"iapLocalCurrency":"eur","placement":"egp",)"
              R"("subPlacement":"from_level_egp_1","placementId":"t1","eventContextProperties":{}})");
    EXPECT_EQ(info.ConvertToIap().placement, iap);
    EXPECT_EQ(info.ConvertToIap().subPlacement, Tracking::TransactionSubPlacement::shop_from_level_egp);
    EXPECT_FALSE(info.ConvertToIap().purchaseInfo);
}

TEST(EngineAnalyticsTrackerTest, DropsTheLessImportantParametersFirst) {
    json::object sent;
    const Subscription listener = Log::Events().Subscribe([&](const json::object& event) {
        if (event.at("kind") == "analytics") sent = event.at("parameters").as_object();
    });
    EngineAnalyticsTracker tracker;
    EventProperties parameters{{"MaxCoins_s", 1}, {"Reason", "Quit"}};
    for (int i = 0; i < 8; ++i) parameters[fmt::format("own{}", i)] = i;
    tracker.CustomEvent("ten", parameters);
    EXPECT_EQ(sent.size(), 10u);

    parameters["own8"] = 8;
    tracker.CustomEvent("eleven", parameters);
    EXPECT_EQ(sent.size(), 9u);
    EXPECT_FALSE(sent.contains("Reason"));
    EXPECT_EQ(parameters.size(), 11u);
}
