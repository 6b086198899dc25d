#include <random>

#include "boosters/BoosterInventory.h"
#include "boosters/prelevel/PreLevelBoostersInventory.h"
#include "core/time/GameTime.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/TransactionInfo.h"
#include "engine/assets/Web.h"
#include "engine/ui/Interface.h"
#include "features/season/piggy_bank/PiggyBankData.h"
#include "game/boot/GameLoadingSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "services/game_server/NakamaServerSystem.h"
#include "services/game_server/screens/MergeAccountsPopup.h"
#include "services/game_server/storage/StorableObjectHandler.h"
#include "tests/RunningGame.h"
#include "tests/city/KnownCity.h"
#include "tests/services/LocalGameServer.h"
#include "ui/screens/UiSystem.h"

namespace {
// The server that the environment names, or a small one of the test's own.
class AccountsTest : public testing::Test, public IAccountMergeHandler {
protected:
    AccountsTest() {
        const char* real = std::getenv("GAME_SERVER");
        if (!real) _local.emplace();
        NakamaServer::UseAddress(real ? real : _local->Address());
    }
    ~AccountsTest() override { NakamaServer::UseAddress(""); }

    // A phone of the player, whose name on the social network is a new one in each run.
    class Phone : public RunningGame {
    public:
        explicit Phone(const TemporaryFolder& data, const std::string& login) : RunningGame(data.path) {
            TestLogins::Find()->facebook = login;
        }
        NakamaServer& Server() const { return ServiceLocator::GetService<NakamaServerSystem>()->Server(); }
        void PassUntilLoggedIn() {
            PassUntil([this] { return Server().isUserAuthenticated.Get(); });
            PassSeconds(1);
        }
        Task<bool> StartLinking(IAccountMergeHandler& handler) {
            return Server().LinkProvider(*Server().GetAuthProvider<FacebookAuthProvider>(), handler);
        }
        bool LinkFacebook(IAccountMergeHandler& handler) {
            const Task<bool> linking = StartLinking(handler);
            PassUntil([&linking] { return linking.IsFinished(); }, 60);
            PassSeconds(1);
            return linking.IsFinished() && linking.Result();
        }
        // What the server keeps under that key, whole.
        json::value Copy(const std::string& key) {
            const auto reading =
                Server().Request(&NakamaClient::ReadObjects, NakamaClient::Objects{{"PlayerData", key, {}}});
            PassUntil([&reading] { return reading.IsFinished(); });
            const NakamaClient::Objects found = reading.Result();
            return found.empty() ? json::value() : ParseJson(found.front().value).value();
        }
        int Coins() const { return Player().CoinsData().Coins(); }
        int Level() const { return Player().PlayerProgressionData().CurrentLevel(); }
        int Hammers() const { return Player().BoosterInventory().GetBoosterQuantity(Boosters::BoosterTypes::HAMMER); }
        void Reach(int level, int coins, int hammers) {
            Player().PlayerProgressionData().SetLevel(level);
            Player().CoinsData().SetCoins(coins);
            Player().BoosterInventory().AddBoosterToInventory(Boosters::BoosterTypes::HAMMER, hammers);
            PassSeconds(1);
        }
    };

    Task<AccountMergeOption> MergeAccounts(NakamaSession, NakamaSession) override {
        ++choices;
        co_return choice;
    }

    AccountMergeOption choice = AccountMergeOption::KeepCurrent;
    int choices = 0;
    const std::string login = "player" + std::to_string(std::random_device()());
    std::optional<LocalGameServer> _local;
    TemporaryFolder first, second;
};
}  // namespace

TEST_F(AccountsTest, OfTwoAccountsTheChosenOneLivesOnWithTheBetterOfBoth) {
    for (const AccountMergeOption option : {AccountMergeOption::KeepCurrent, AccountMergeOption::KeepOther}) {
        choice = option;
        const TemporaryFolder older, newer;
        const std::string name = login + std::string(EnumText(option));
        std::string olderAccount;
        {
            Phone phone(older, name);
            phone.PassUntilLoggedIn();
            EXPECT_TRUE(phone.LinkFacebook(*this));
            EXPECT_EQ(choices, 0);
            phone.Reach(9, 300, 7);
            olderAccount = phone.Server().UserId();
            phone.Quit();
        }
        std::string account;
        {
            Phone phone(newer, name);
            phone.PassUntilLoggedIn();
            phone.Reach(5, 80000, 1);
            const std::string newerAccount = phone.Server().UserId();
            EXPECT_NE(newerAccount, olderAccount);
            EXPECT_TRUE(phone.LinkFacebook(*this));
            EXPECT_EQ(std::exchange(choices, 0), 1);
            account = phone.Server().UserId();
            EXPECT_EQ(account, option == AccountMergeOption::KeepCurrent ? newerAccount : olderAccount);
            phone.PassSeconds(5);
            EXPECT_EQ(std::tuple(phone.Level(), phone.Coins(), phone.Hammers()), std::tuple(9, 80000, 7));
            phone.Quit();
        }
        Phone phone(older, name);
        phone.PassUntilLoggedIn();
        EXPECT_EQ(phone.Server().UserId(), account);
        EXPECT_EQ(std::tuple(phone.Level(), phone.Coins(), phone.Hammers()), std::tuple(9, 80000, 7));
    }
}

// Answers are lost on their way, or the network is gone for a second, at one moment of the merging after the other.
// Each phone tries again until it is logged in, and none may lose what any of them has reached.
TEST_F(AccountsTest, NothingIsLostWhenTheNetworkFailsAtAnyMoment) {
    {
        Phone phone(first, login);
        phone.PassUntilLoggedIn();
        EXPECT_TRUE(phone.LinkFacebook(*this));
        phone.Reach(3, 2000, 50);
        phone.Quit();
    }
    int coins = 0;
    for (int frames = 2; frames <= 26; frames += 4) {
        SCOPED_TRACE(frames);
        const TemporaryFolder data;
        Phone phone(data, login);
        phone.PassUntilLoggedIn();
        choice = frames % 8 == 2 ? AccountMergeOption::KeepOther : AccountMergeOption::KeepCurrent;
        coins = 10000 + frames * 100;
        phone.Reach(3, coins, frames);
        const Task<bool> linking = phone.StartLinking(*this);
        phone.PassSeconds(frames / 60.0);
        if (_local)
            _local->answersToLose = 1;
        else
            Web::SetOffline(true);
        phone.PassSeconds(1);
        Web::SetOffline(false);
        phone.PassUntil([&linking] { return linking.IsFinished(); }, 60);
        if (!linking.Result()) EXPECT_TRUE(phone.LinkFacebook(*this));
        phone.PassSeconds(20);
        EXPECT_EQ(std::pair(phone.Coins(), phone.Hammers()), std::pair(coins, 50));
        phone.Quit();
    }
    Phone phone(first, login);
    phone.PassUntilLoggedIn();
    EXPECT_EQ(std::pair(phone.Coins(), phone.Hammers()), std::pair(coins, 50));
}

// The game ends at one moment of the merging after the other. Of two accounts that aren't one yet, none gets anything
// of the other.
TEST_F(AccountsTest, AMergeThatWasCutShortIsFinishedByTheNextLogin) {
    const auto progress = [](const Phone& phone) { return std::tuple(phone.Level(), phone.Coins(), phone.Hammers()); };
    const std::tuple alone(5, 80000, 1), merged(9, 80000, 7);
    for (int frames = 3; frames <= 38; frames += 7) {
        SCOPED_TRACE(frames);
        choice = frames % 2 ? AccountMergeOption::KeepCurrent : AccountMergeOption::KeepOther;
        const TemporaryFolder older, newer;
        const std::string name = fmt::format("{}-{}", login, frames);
        {
            Phone phone(older, name);
            phone.PassUntilLoggedIn();
            EXPECT_TRUE(phone.LinkFacebook(*this));
            phone.Reach(9, 30000, 7);
            phone.Quit();
        }
        {
            Phone phone(newer, name);
            phone.PassUntilLoggedIn();
            phone.Reach(5, 80000, 1);
            phone.StartLinking(*this);
            phone.PassSeconds(frames / 60.0);
        }
        {
            Phone phone(newer, name);
            phone.PassUntilLoggedIn();
            phone.PassSeconds(2);
            const bool isMerged = phone.Server().GetAuthProvider<FacebookAuthProvider>()->IsProviderLinked().Get();
            EXPECT_EQ(progress(phone), isMerged ? merged : alone);
            EXPECT_TRUE(phone.LinkFacebook(*this));
            phone.PassSeconds(5);
            EXPECT_EQ(progress(phone), merged);
            phone.Quit();
        }
        Phone phone(older, name);
        phone.PassUntilLoggedIn();
        phone.PassSeconds(2);
        EXPECT_EQ(progress(phone), merged);
    }
}

TEST_F(AccountsTest, NothingIsLostWhenRequestsGoOutTwice) {
    if (!_local) GTEST_SKIP() << "the real one can't be told to";
    {
        Phone phone(first, login);
        phone.PassUntilLoggedIn();
        EXPECT_TRUE(phone.LinkFacebook(*this));
        phone.Reach(9, 300, 7);
        phone.Quit();
    }
    Phone phone(second, login);
    phone.PassUntilLoggedIn();
    phone.Reach(5, 80000, 1);
    _local->hearsTwice = true;
    EXPECT_TRUE(phone.LinkFacebook(*this));
    phone.PassSeconds(5);
    EXPECT_EQ(std::tuple(phone.Level(), phone.Coins(), phone.Hammers()), std::tuple(9, 80000, 7));
}

// As the page on which a hotel asks for the room's number.
TEST_F(AccountsTest, WhatIsNoGameServerIsNotBelieved) {
    if (!_local) GTEST_SKIP() << "the real one always makes sense";
    _local->answersNonsense = true;
    Phone phone(first, login);
    phone.PassSeconds(3);
    EXPECT_FALSE(phone.Server().isUserAuthenticated.Get());
    _local->answersNonsense = false;
    phone.PassUntilLoggedIn();
    _local->answersNonsense = true;
    phone.Reach(4, 5000, 5);
    EXPECT_FALSE(phone.LinkFacebook(*this));
    _local->answersNonsense = false;
    phone.PassSeconds(20);
    EXPECT_EQ(phone.Copy("PlayerCoins").at("Count"), 5000);
}

TEST_F(AccountsTest, WhatWasReachedOfflineArrivesWithTheNetwork) {
    {
        Phone phone(first, login);
        phone.PassUntilLoggedIn();
        EXPECT_TRUE(phone.LinkFacebook(*this));
        Web::SetOffline(true);
        phone.Reach(4, 5000, 5);
        Web::SetOffline(false);
        phone.PassSeconds(20);
    }  // and the phone falls into the lake
    Phone phone(second, login);
    phone.PassUntilLoggedIn();
    EXPECT_TRUE(phone.LinkFacebook(*this));
    phone.PassSeconds(2);
    EXPECT_EQ(std::tuple(phone.Level(), phone.Coins(), phone.Hammers()), std::tuple(4, 5000, 5));
}

// Of one player's states the latest one counts, also where there is less in it.
TEST_F(AccountsTest, WhatWasSpentStaysSpent) {
    const auto fireworks = [](const Phone& phone) -> auto& {
        return phone.Player().PreLevelBoostersInventory().GetBoosterData(PreLevelBoosterDef::Firework);
    };
    const auto own = [&fireworks](Phone& phone, int coins, int hammers) {
        phone.Player().PiggyBankData().SetCoins(coins / 1000);
        fireworks(phone).SetAmount(hammers);
        phone.Reach(3, coins, hammers);
    };
    const auto expect = [&fireworks](Phone& phone, int coins, int hammers) {
        phone.PassSeconds(2);
        EXPECT_EQ(std::tuple(phone.Coins(), phone.Player().PiggyBankData().Coins(), phone.Hammers(),
                             fireworks(phone).Amount()),
                  std::tuple(coins, coins / 1000, hammers, hammers));
    };
    {
        Phone phone(first, login);
        phone.PassUntilLoggedIn();
        EXPECT_TRUE(phone.LinkFacebook(*this));
        own(phone, 80000, 5);
        Web::SetOffline(true);
        own(phone, 70000, 4);
    }  // and it is gone before the network is back
    {
        Phone phone(first, login);
        phone.PassUntilLoggedIn();
        expect(phone, 70000, 4);
        EXPECT_EQ(phone.Copy("PlayerCoins").at("Count"), 70000);
    }
    choice = AccountMergeOption::KeepOther;
    {
        Phone phone(second, login);
        phone.PassUntilLoggedIn();
        EXPECT_TRUE(phone.LinkFacebook(*this));
        phone.PassSeconds(3);
        expect(phone, 70000, 4);
        own(phone, 60000, 3);
        phone.PassSeconds(2);
    }
    Phone phone(first, login);
    phone.PassUntilLoggedIn();
    expect(phone, 60000, 3);
}

TEST_F(AccountsTest, EachRecordIsMergedByItsOwnRule) {
    Phone phone(first, login);
    phone.PassUntilLoggedIn();
    phone.Reach(6, 800, 3);
    const struct {
        std::string record, key, remote, kept;  // on the server afterwards
    } cases[] = {
        {"Coins", "PlayerCoins", R"({"Count": 500})", R"({"Count": 800})"},
        {"Coins", "PlayerCoins", R"({"Count": 900})", R"({"Count": 900})"},
        {"Level", "PlayerLevel", R"({"Level": 5})", R"({"Level": 6, "NoAds": false})"},
        {"Level", "PlayerLevel", R"({"Level": 7, "NoAds": true})", R"({"Level": 7, "NoAds": true})"},
        {"Level", "PlayerLevel", R"({"Level": 8})", R"({"Level": 8, "NoAds": true})"},
        {"PiggyBank", "PlayerPiggyBank", R"({"Coins": 40})", R"({"Coins": 40})"},
        {"DailyBonus", "PlayerDailyBonus", R"({"CurrentDay": 4})", R"({"CurrentDay": 4})"},
        {"BuildingStash", "PlayerBuildingStash", R"({"PendingBuildingIds": [0, 9]})",
         R"({"PendingBuildingIds": [0, 9]})"},
        {"BuildingStash", "PlayerBuildingStash", R"({"PendingBuildingIds": [7]})", R"({"PendingBuildingIds": [0, 9]})"},
        {"Boosters", "PlayerBoosters",
         R"({"BoostersData": [{"type": 1, "quantity": 2}, {"type": 4, "quantity": 6}, {"type": 99, "quantity": 6}]})",
         R"({"BoostersData": [{"type": 1, "quantity": 3, "unlocked": true}, {"type": 3, "quantity": 0, "unlocked": false},
             {"type": 2, "quantity": 0, "unlocked": false}, {"type": 4, "quantity": 6, "unlocked": true}]})"},
        {"SeasonPass", "PlayerSeasonPass",
         R"({"StarsEarned": 2, "SpecialProgressBar": 0, "RewardsMilestoneCount": 3, "SeasonPassIndex": 0,
             "SeasonPassName": "ID_SEASON_CIRCUS", "SeasonPassCompletedCount": 1, "PremiumPassBought": true,
             "PremiumPassClaimed": false, "FreeRewardsClaimed": [true, true, false], "PremiumRewardsClaimed": [true],
             "ExpiryTimeStampSecs": )" +
             std::to_string(GameTime::CurrentGameTimeTimestamp() + 1000) + "}",
         ""},
        {"Coins", "PlayerCoins", R"({"Count": 2147483647})", R"({"Count": 1000000000})"},  // more still fit
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.remote);
        const auto* handler = Assets::Get<StorableObjectHandler>("game_server/records/" + test.record);
        handler->mergeAction(test.remote);
        phone.PassSeconds(1);
        json::value copy = phone.Copy(test.key);
        copy.as_object().erase("Writes");
        EXPECT_TRUE(copy == *ParseJson(test.kept.empty() ? test.remote : test.kept)) << ToText(copy);

        // What is no such record changes nothing.
        for (const std::string broken : {"{", "[1]", R"({"Count": "many", "Level": "high", "Coins": "some",
             "CurrentDay": "Monday", "PendingBuildingIds": 3, "BoostersData": 3, "StarsEarned": "all"})"})
            EXPECT_THROW(handler->mergeAction(broken), std::runtime_error) << broken;
    }
}

TEST_F(AccountsTest, ThePlayerChoosesBetweenTwoAccounts) {
    {
        Phone phone(first, login);
        phone.PassUntilLoggedIn();
        EXPECT_TRUE(phone.LinkFacebook(*this));
    }
    Phone phone(second, login);
    phone.PassUntilLoggedIn();
    phone.Reach(2, 0, 0);
    auto& system = *ServiceLocator::GetService<NakamaServerSystem>();
    const Task<bool> linking = system.LogIn(*phone.Server().GetAuthProvider<FacebookAuthProvider>());
    phone.PassUntil([] { return UiSystem::IsTopScreen<MergeAccountsPopup>(); });
    phone.PassSeconds(1);
    for (const char* button : {"KeepOther", "Cancel", "KeepOther", "Confirm"}) {
        EXPECT_FALSE(linking.IsFinished());
        EXPECT_EQ(Interface::Click(button), "");
        phone.PassSeconds(1);
    }
    phone.PassUntil([&linking] { return linking.IsFinished(); });
    EXPECT_TRUE(linking.Result());
    EXPECT_TRUE(ServiceLocator::GetService<GameLoadingSystem>()->IsReLogin());  // the city will say that it worked
    phone.PassSeconds(3);
    EXPECT_FALSE(UiSystem::GetStackedUiScreen<MergeAccountsPopup>());
}

TEST_F(AccountsTest, TheLargerCityIsKept) {
    {
        Phone phone(first, login);
        phone.Reach(5, 0, 0);
        KnowCity();
        phone.Quit();
    }
    Phone phone(first, login);
    phone.PassUntilLoggedIn();
    phone.PassSeconds(2);
    const auto* handler = Assets::Get<StorableObjectHandler>("game_server/records/City");
    const auto buildings = [&phone] { return phone.Copy("CityState").at("buildings").as_array().size(); };
    const std::string small = ToText(WriteFields(*CityState::Load()));
    const std::unique_ptr<CityState> larger = CityState::FromText(small);
    const int house = 1;
    larger->AddBuilding(house, 3, 3);

    handler->mergeAction(ToText(WriteFields(*larger)));
    phone.PassSeconds(5);
    EXPECT_EQ(CityState::Load()->Buildings().size(), 1u);
    EXPECT_EQ(buildings(), 1u);
    EXPECT_EQ(Interface::Click("Close"), "");  // the city says that the login has worked

    for (const std::string& remote : {small, std::string()}) {
        handler->mergeAction(remote);
        phone.PassSeconds(1);
        EXPECT_EQ(buildings(), 1u);
    }
    EXPECT_THROW(handler->mergeAction("{"), std::runtime_error);
}
