#include <random>

#include "boosters/BoosterInventory.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/TransactionInfo.h"
#include "engine/assets/Web.h"
#include "level/data/PlayerProgressionData.h"
#include "services/game_server/NakamaServerSystem.h"
#include "tests/RunningGame.h"
#include "tests/services/LocalGameServer.h"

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
        bool LinkFacebook(IAccountMergeHandler& handler) {
            const Task<bool> linking =
                Server().LinkProvider(*Server().GetAuthProvider<FacebookAuthProvider>(), handler);
            PassUntil([&linking] { return linking.IsFinished(); }, 60);
            PassSeconds(1);
            return linking.IsFinished() && linking.Result();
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
