#include "boosters/BoosterInventory.h"
#include "boosters/prelevel/PreLevelBoostersInventory.h"
#include "city/CityController.h"
#include "city/buildings/pending/FrictionLessMetaFeature.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/LivesSystem.h"
#include "economy/currencies/TransactionInfo.h"
#include "economy/shop/promotions/PromotionsSystem.h"
#include "economy/shop/purchases/PurchaseSystem.h"
#include "engine/assets/Files.h"
#include "engine/assets/Web.h"
#include "engine/ui/Interface.h"
#include "features/events/achievement_offer/AchievementOfferData.h"
#include "features/events/achievement_offer/AchievementOfferFeature.h"
#include "features/events/duels/DuelsData.h"
#include "features/events/duels/DuelsFeature.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"
#include "features/season/piggy_bank/PiggyBankData.h"
#include "game/features/FeaturesSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "level/flow/states/PlayingState.h"
#include "services/game_server/NakamaServerSystem.h"
#include "services/game_server/storage/ServerCopies.h"
#include "services/game_server/storage/StorableObjectHandler.h"
#include "tests/RunningGame.h"
#include "tests/city/KnownCity.h"
#include "tests/services/LocalGameServer.h"
#include "tutorials/TutorialSystem.h"
#include "ui/settings/JourneySettingsController.h"

namespace {
// Several phones of one family, one after the other.
struct AccountsAtHomeTest : testing::Test, IAccountMergeHandler {
    AccountsAtHomeTest() { NakamaServer::UseAddress(server.Address()); }
    ~AccountsAtHomeTest() override { NakamaServer::UseAddress(""); }
    Task<AccountMergeOption> MergeAccounts(NakamaSession, NakamaSession) override { co_return choice; }

    struct Phone : RunningGame {
        explicit Phone(const TemporaryFolder& data, double startTime = 1700000000) : RunningGame(data.path, startTime) {
            TestLogins::Find()->facebook = "me";
        }
        NakamaServer& Server() const { return ServiceLocator::GetService<NakamaServerSystem>()->Server(); }
        AuthProvider& Facebook() const { return *Server().GetAuthProvider<FacebookAuthProvider>(); }
        void PassUntilLoggedIn() {
            PassUntil([this] { return Server().isUserAuthenticated.Get(); }, 100);
            PassSeconds(3);
        }
        void LinkFacebook(IAccountMergeHandler& handler) {
            PassUntilLoggedIn();
            const Task<bool> linking = Server().LinkProvider(Facebook(), handler);
            PassUntil([&linking] { return linking.IsFinished(); }, 60);
            PassSeconds(3);
        }
        void LogOut() {
            const Task<bool> loggingOut = Facebook().Unlink();
            PassUntil([&loggingOut] { return loggingOut.IsFinished(); });
        }
        void HaveElsewhere(const std::string& key, const std::string& value) {
            const NakamaStorageObject record{"PlayerData", key, value};
            const auto writing = Server().Request(&NakamaClient::WriteObject, record, 10.0);
            PassUntil([&writing] { return writing.IsFinished(); });
        }
        CoinsData& Coins() const { return Player().CoinsData(); }
    };

    void LinkBoth(int coins) {
        for (const TemporaryFolder* folder : {&first, &second}) {
            Phone phone(*folder);
            phone.LinkFacebook(*this);
            phone.Coins().SetCoins(coins);
            phone.PassSeconds(6);
            phone.Quit();
        }
    }

    // The game is killed before what has become one of both accounts reaches the server.
    void JoinAndBeKilled(const TemporaryFolder& folder, int coins) {
        choice = AccountMergeOption::KeepCurrent;
        {
            Phone phone(folder);
            phone.PassUntilLoggedIn();
            phone.Coins().SetCoins(coins);
            phone.PassSeconds(6);
            const auto merging = phone.Server().accountMerged.Subscribe([this] { server.getsNoRecords = true; });
            phone.LinkFacebook(*this);
            EXPECT_TRUE(server.getsNoRecords);
        }
        server.getsNoRecords = false;
    }

    static void Earn(const TemporaryFolder& folder, int coins) {
        Phone phone(folder);
        phone.PassUntilLoggedIn();
        phone.Coins().AddCoins(coins, {});
        phone.PassSeconds(6);
    }

    static SeasonPassData& Season() { return ServiceLocator::GetService<SeasonPassSystem>()->Data(); }

    // Far enough for seasons.
    static void Play(const TemporaryFolder& folder, const std::function<void()>& act) {
        Phone phone(folder);
        phone.PassUntilLoggedIn();
        phone.Player().PlayerProgressionData().SetCurrentLevel(15);
        act();
        phone.PassSeconds(3);
        phone.Quit();
    }

    static std::string ClaimedTiers() {
        std::string tiers;
        for (int tier = 0; tier < 4; ++tier) tiers += Season().IsClaimedMilestoneReward(tier, false) ? "x" : "-";
        return tiers;
    }

    static FrictionLessMetaFeature& WaitingBuildings() {
        return *ServiceLocator::GetService<FeaturesSystem>()->GetFeature<FrictionLessMetaFeature>();
    }

    LocalGameServer server;
    AccountMergeOption choice = AccountMergeOption::KeepOther;
    TemporaryFolder first, second;
};
}  // namespace

// The server is asked only when the game runs already.
TEST_F(AccountsAtHomeTest, EndlessLivesAndASeasonOutliveAWrongClock) {
    constexpr double kHours = 3600, kNow = 0;
    for (const auto& [given, later] : {std::pair(2 * kHours, 2 * kHours),
                                       {2 * kHours, kNow},
                                       {-2 * kHours, kNow},
                                       {kNow, -24 * kHours},
                                       {kNow, 9600 * kHours}}) {
        const TemporaryFolder folder;
        const double now = double(::time(nullptr));
        {
            Phone phone(folder, now + given);
            phone.PassUntilLoggedIn();
            ServiceLocator::GetService<LivesSystem>()->SetInfiniteLives(3600);
            phone.Player().PlayerProgressionData().SetCurrentLevel(15);
            SeasonPassData& season = Season();
            season.OnSeasonPassStart(14, -1, 30);
            season.AddRewardMilestone(3);
            phone.Quit();
        }
        Phone phone(folder, now + later + 60);
        phone.PassUntilLoggedIn();
        EXPECT_TRUE(ServiceLocator::GetService<LivesSystem>()->HasInfiniteLives()) << given << " " << later;
        EXPECT_TRUE(ServiceLocator::GetService<SeasonPassSystem>()->IsSeasonPassAvailable()) << given << " " << later;
    }
}

// The first answers are lost, so that he is in his city long before it is known what time it is.
TEST_F(AccountsAtHomeTest, AClockThatIsAheadLosesNeitherADuelNorGoldenTickets) {
    const auto duel = []() -> DuelsFeature& {
        return *ServiceLocator::GetService<FeaturesSystem>()->GetFeature<DuelsFeature>();
    };
    const auto offer = []() -> AchievementOfferData& {
        return ServiceLocator::GetService<FeaturesSystem>()->GetFeature<AchievementOfferFeature>()->Data();
    };
    const double now = double(::time(nullptr));
    {
        Phone phone(first, now);
        phone.PassUntilLoggedIn();
        phone.Player().PlayerProgressionData().SetCurrentLevel(25);
        phone.Player().PiggyBankData().SetCanBeShown(true);
        KnowCity();
        ServiceLocator::GetService<TutorialSystem>()->FinishTutorial("DuelsTutorial");
        duel().StartNewEvent();
        offer().SetNeedsToShowOnBoarding(false);
        offer().SetTicketsToGive(offer().MaxTickets());
        offer().GiveTickets();
        phone.Quit();
    }
    server.answersToLose = 3;
    Phone phone(first, now + 400 * 86400);
    phone.PassUntil([] { return Interface::Click("Player").empty(); });
    phone.PassUntilLoggedIn();
    phone.PassSeconds(5);
    EXPECT_TRUE(duel().Data().IsEventHasStarted());
    EXPECT_NEAR(duel().Data().GetTurnRemainingTime(), 8 * 3600, 60);
    EXPECT_TRUE(offer().OfferUnlocked());
}

// All stay in one account: what is spent meanwhile doesn't come back with the next login.
TEST_F(AccountsAtHomeTest, WhoLogsOutOnOnePhoneStaysLoggedInOnHisOthers) {
    LinkBoth(5000);
    {
        Phone phone(first);
        phone.PassUntilLoggedIn();
        phone.LogOut();
        phone.Coins().SpendCoins(4900, {}, "");
        phone.PassSeconds(6);
        phone.Quit();
    }
    {
        Phone phone(first);
        phone.PassUntilLoggedIn();
        EXPECT_FALSE(phone.Facebook().IsProviderLinked().Get());
        phone.LinkFacebook(*this);
        EXPECT_TRUE(phone.Facebook().IsProviderLinked().Get());
        EXPECT_EQ(phone.Coins().Coins(), 100);
        phone.Quit();
    }
    Phone phone(second);
    phone.PassUntilLoggedIn();
    EXPECT_TRUE(phone.Facebook().IsProviderLinked().Get());
    EXPECT_EQ(phone.Coins().Coins(), 100);
}

TEST_F(AccountsAtHomeTest, WhoLogsInWhereSomebodyElseHasLoggedOutLeavesHisAccountAlone) {
    LinkBoth(5000);
    TemporaryFolder brothers;
    std::string brothersAccount;
    for (const TemporaryFolder* folder : {&brothers, &first}) {
        Phone phone(*folder);
        phone.PassUntilLoggedIn();
        phone.LogOut();
        TestLogins::Find()->facebook = "brother";
        phone.LinkFacebook(*this);
        EXPECT_TRUE(phone.Facebook().IsProviderLinked().Get());
        brothersAccount = phone.Server().UserId();
        phone.Quit();
    }
    Phone phone(second);
    phone.PassUntilLoggedIn();
    EXPECT_NE(phone.Server().UserId(), brothersAccount);
}

// The old one is his brother's now, who logs in there.
TEST_F(AccountsAtHomeTest, WhoSetsUpANewPhoneFromHisOldOneStaysInHisAccount) {
    LinkBoth(5000);
    std::filesystem::remove_all(second.path);
    std::filesystem::copy(first.path, second.path, std::filesystem::copy_options::recursive);
    std::string brothersAccount;
    {
        Phone phone(first);
        TestLogins::Find()->facebook = "brother";
        phone.LinkFacebook(*this);
        brothersAccount = phone.Server().UserId();
        phone.Quit();
    }
    Phone phone(second);
    phone.PassUntilLoggedIn();
    EXPECT_NE(phone.Server().UserId(), brothersAccount);
    EXPECT_TRUE(phone.Facebook().IsProviderLinked().Get());
}

// By another network, or when his account has no other phone any more.
TEST_F(AccountsAtHomeTest, WhoeverHasLoggedOutSharesHisAccountWithNobody) {
    LinkBoth(5000);
    const auto changePlayer = [this](const TemporaryFolder& folder, const std::string& apple,
                                     const std::string& facebook) {
        Phone phone(folder);
        phone.PassUntilLoggedIn();
        phone.LogOut();
        TestLogins::Find()->apple = apple;
        TestLogins::Find()->facebook = facebook;
        AuthProvider& next = apple.empty() ? phone.Facebook() : *phone.Server().GetAuthProvider<AppleAuthProvider>();
        const Task<bool> linking = phone.Server().LinkProvider(next, *this);
        phone.PassUntil([&linking] { return linking.IsFinished(); }, 60);
        EXPECT_TRUE(next.IsProviderLinked().Get());
        EXPECT_EQ(phone.Server().Session().Logins().size(), 2u);  // the phone's and his
        phone.Quit();
    };
    changePlayer(first, "sister", "");
    changePlayer(second, "", "brother");
}

TEST_F(AccountsAtHomeTest, WhoLogsOutOnHisOnlyPhoneFindsHisProgressOnTheNextOne) {
    {
        Phone phone(first);
        phone.LinkFacebook(*this);
        phone.Coins().SetCoins(5000);
        phone.PassSeconds(3);
        phone.LogOut();
        TestLogins::Find()->facebook = "brother";
        phone.LinkFacebook(*this);
        EXPECT_TRUE(phone.Facebook().IsProviderLinked().Get());
    }
    Phone phone(second);
    phone.LinkFacebook(*this);
    EXPECT_EQ(phone.Coins().Coins(), 5000);
}

TEST_F(AccountsAtHomeTest, WhatIsSpentAfterAMergeIsSpentOnThePhonesOfTheOtherAccountToo) {
    LinkBoth(1000);
    TemporaryFolder third;
    choice = AccountMergeOption::KeepCurrent;
    {
        Phone phone(third);
        phone.LinkFacebook(*this);
        EXPECT_EQ(phone.Coins().Coins(), 1000);
        phone.Coins().SpendCoins(900, {}, "");
        phone.PassSeconds(6);
    }
    for (const TemporaryFolder* folder : {&first, &second}) {
        Phone phone(*folder);
        phone.PassUntilLoggedIn();
        EXPECT_EQ(phone.Coins().Coins(), 100);
    }
}

TEST_F(AccountsAtHomeTest, WhatIsSpentStaysSpentWhenTheGameIsKilledRightAfterAMerge) {
    LinkBoth(1000);
    TemporaryFolder third;
    JoinAndBeKilled(third, 0);
    {
        Phone phone(third);
        phone.PassUntilLoggedIn();
        phone.Coins().SpendCoins(900, {}, "");
        phone.PassSeconds(6);
    }
    Phone phone(first);
    phone.PassUntilLoggedIn();
    EXPECT_EQ(phone.Coins().Coins(), 100);
}

TEST_F(AccountsAtHomeTest, WhatAPhoneGotApartCountsThoughTheGameWasKilledRightAfterAMerge) {
    LinkBoth(1000);
    {
        server.answersNonsense = true;
        Phone phone(second);
        phone.Coins().AddCoins(300, {});
        phone.PassSeconds(6);
        phone.Quit();
        server.answersNonsense = false;
    }
    TemporaryFolder third;
    JoinAndBeKilled(third, 2000);
    for (const TemporaryFolder* folder : {&third, &second}) {
        Phone phone(*folder);
        phone.PassUntilLoggedIn();
        EXPECT_EQ(phone.Coins().Coins(), folder == &third ? 2000 : 2300);
    }
}

TEST_F(AccountsAtHomeTest, CoinsDontDoubleWhenTheOtherPhoneIsUsedFirstAfterAMergeThatWasCutShort) {
    LinkBoth(1000);
    TemporaryFolder third;
    JoinAndBeKilled(third, 100);
    for (const TemporaryFolder* folder : {&first, &third, &second}) {
        Phone phone(*folder);
        phone.PassUntilLoggedIn();
        phone.PassSeconds(6);
        EXPECT_EQ(phone.Coins().Coins(), 1000);
    }
}

TEST_F(AccountsAtHomeTest, WhatTwoPhonesGotApartAddsUp) {
    LinkBoth(100);
    const auto get = [](Phone& phone, int coins, int boosters) {
        phone.Coins().AddCoins(coins, {});
        phone.Player().BoosterInventory().AddBooster(Boosters::BoosterTypes::HAMMER, boosters, {});
        phone.Player().PreLevelBoostersInventory().AddPreLevelBooster(PreLevelBoosterType::Star, boosters, false, {});
        ServiceLocator::GetService<SeasonPassSystem>()->AddStar(boosters, {});
        for (int i = 0; i < boosters; ++i) WaitingBuildings().AddPendingBuilding(boosters);
    };
    const auto owned = [](Phone& phone) {
        return std::vector{phone.Coins().Coins(),
                           phone.Player().BoosterInventory().GetBoosterQuantity(Boosters::BoosterTypes::HAMMER),
                           phone.Player().PreLevelBoostersInventory().GetBoosterAmountOfType(PreLevelBoosterType::Star),
                           Season().StarsEarned(), int(WaitingBuildings().BuildingsPending().size())};
    };
    std::vector<int> before;
    for (const TemporaryFolder* folder : {&first, &second}) {
        Phone phone(*folder);
        phone.PassUntilLoggedIn();
        if (folder == &first) get(phone, 0, 1);
        phone.PassSeconds(6);
        before = owned(phone);
    }
    {
        server.answersNonsense = true;
        Phone phone(first);
        get(phone, 3000, 5);
        phone.PassSeconds(6);
        phone.Quit();
        server.answersNonsense = false;
    }
    {
        Phone phone(second);
        phone.PassUntilLoggedIn();
        get(phone, 3500, 3);
        phone.PassSeconds(6);
    }
    Phone phone(first);
    phone.PassUntilLoggedIn();
    phone.PassSeconds(20);
    EXPECT_EQ(owned(phone),
              (std::vector{before[0] + 6500, before[1] + 8, before[2] + 8, before[3] + 8, before[4] + 8}));
}

TEST_F(AccountsAtHomeTest, WhatIsSpentOnOnePhoneIsSpentOnAll) {
    LinkBoth(1000);
    {
        Phone phone(first);
        phone.PassUntilLoggedIn();
        Web::SetOffline(true);
        phone.Coins().SpendCoins(700, {}, "");
        phone.PassSeconds(6);
    }
    Earn(second, 50);
    Phone phone(first);
    phone.PassUntilLoggedIn();
    EXPECT_EQ(phone.Coins().Coins(), 350);

    // The other one is played at the same time; then both get the same.
    phone.HaveElsewhere("PlayerCoins", R"({"Count": 360})");
    phone.Coins().SpendCoins(300, {}, "");
    phone.PassSeconds(6);
    EXPECT_EQ(phone.Coins().Coins(), 60);
    phone.HaveElsewhere("PlayerCoins", R"({"Count": 3060})");
    phone.Coins().AddCoins(3000, {});
    phone.PassSeconds(6);
    EXPECT_EQ(phone.Coins().Coins(), 6060);

    // It only starts, and says again what it has.
    PiggyBankData& piggyBank = phone.Player().PiggyBankData();
    piggyBank.SetCoins(900);
    phone.PassSeconds(6);
    phone.HaveElsewhere("PlayerPiggyBank", R"({"Coins": 900, "Writes": {"other": "1"}})");
    piggyBank.OpenPiggyBank();
    phone.PassSeconds(6);
    EXPECT_EQ(piggyBank.Coins(), 0);
}

// Both have had the same from the beginning, so the other phone has never had to tell what it has.
TEST_F(AccountsAtHomeTest, APowerUpThatWasUsedOnOnePhoneIsUsedOnAll) {
    choice = AccountMergeOption::KeepCurrent;
    LinkBoth(1000);
    const auto stars = [](const Phone& phone) -> auto& {
        return phone.Player().PreLevelBoostersInventory().GetBoosterData(PreLevelBoosterType::Star);
    };
    int left = 0;
    {
        Phone phone(first);
        phone.PassUntilLoggedIn();
        stars(phone).AddAmount(-1, false);
        left = stars(phone).Amount();
        phone.PassSeconds(3);
    }
    Phone phone(second);
    phone.PassUntilLoggedIn();
    EXPECT_EQ(stars(phone).Amount(), left);
}

// One file is written and another isn't.
TEST_F(AccountsAtHomeTest, WhatWasSpentStaysSpentWhenTheGameIsKilledWhileItSaves) {
    LinkBoth(1000);
    const std::filesystem::path preferences = first.path / "preferences.json";
    const std::string before = Files::Read(preferences).value();
    {
        Phone phone(first);
        phone.PassUntilLoggedIn();
        Web::SetOffline(true);
        phone.Coins().SpendCoins(700, {}, "");
        phone.PassSeconds(6);
    }
    Files::Replace(preferences, before);
    Phone phone(first);
    phone.PassUntilLoggedIn();
    EXPECT_EQ(phone.Coins().Coins(), 300);
}

TEST_F(AccountsAtHomeTest, WhatWasSavedWithoutAnAnswerCountsOnce) {
    LinkBoth(1000);
    {
        Phone phone(first);
        phone.PassUntilLoggedIn();
        server.answersToLose = 1;
        phone.Coins().AddCoins(300, {});
        phone.PassSeconds(1);
    }
    Earn(second, 50);
    Phone phone(first);
    phone.PassUntilLoggedIn();
    EXPECT_EQ(phone.Coins().Coins(), 1350);
}

// The game was killed and has started again meanwhile.
TEST_F(AccountsAtHomeTest, WhatArrivesAtTheServerLateCountsOnce) {
    LinkBoth(1000);
    NakamaStorageObject late{"PlayerData", "PlayerCoins", {}};
    {
        Phone phone(first);
        phone.PassUntilLoggedIn();
        server.getsNoRecords = true;
        phone.Coins().AddCoins(300, {});
        phone.PassSeconds(6);
        late.value = phone.Player().ServerCopies().Of("PlayerDataPlayerCoins").sent.front();
    }
    Phone phone(first);
    phone.PassUntilLoggedIn();
    server.getsNoRecords = false;
    const auto arriving = phone.Server().Request(&NakamaClient::WriteObject, late, 10.0);
    phone.PassUntil([&arriving] { return arriving.IsFinished(); });
    phone.PassSeconds(20);
    EXPECT_EQ(phone.Coins().Coins(), 1300);
}

// Neither from the phone that got it nor from the one that has only heard of it.
TEST_F(AccountsAtHomeTest, AServerThatWasRestoredFromABackupTakesNothingAway) {
    LinkBoth(4000);
    std::string backup;
    {
        Phone phone(first);
        phone.PassUntilLoggedIn();
        backup = phone.Player().ServerCopies().Of("PlayerDataPlayerCoins").value;
        phone.Coins().SetCoins(12000);
        phone.PassSeconds(6);
    }
    {
        Phone phone(second);
        phone.PassUntilLoggedIn();
        phone.PassSeconds(6);
        phone.HaveElsewhere("PlayerCoins", backup);
    }
    for (const TemporaryFolder* folder : {&second, &first}) {
        Phone phone(*folder);
        phone.PassUntilLoggedIn();
        EXPECT_EQ(phone.Coins().Coins(), 12000);
        phone.PassSeconds(6);
    }
}

// Its copy would name another write.
TEST_F(AccountsAtHomeTest, WhoOnlyStartsTheGameWritesNothingToTheServer) {
    LinkBoth(1000);
    const auto copies = [this] {
        Phone phone(second);
        phone.PassUntilLoggedIn();
        std::vector<std::string> values;
        for (const char* record : {"PlayerCoins", "PlayerBoosters", "PlayerPiggyBank"})
            values.push_back(phone.Player().ServerCopies().Of(std::string("PlayerData") + record).value);
        return values;
    };
    const auto before = copies();
    EXPECT_EQ(copies(), before);
}

TEST_F(AccountsAtHomeTest, ARecordThatWasDamagedOnTheServerCountsAgainWhenItIsMended) {
    Phone phone(first);
    phone.PassUntilLoggedIn();
    NakamaLog::SetLevel(NakamaLog::LogLevel::None);  // it complains of the first
    for (const char* record : {R"({"Count": "many"})", R"({"Count": 5000})"}) {
        phone.HaveElsewhere("PlayerCoins", record);
        Assets::Get<StorableObjectHandler>("game_server/records/Coins")->Read();
        phone.PassSeconds(1);
    }
    EXPECT_EQ(phone.Coins().Coins(), 5000);
}

TEST_F(AccountsAtHomeTest, WhoPaidForNoAdsSeesNoneOnAnyOfHisPhones) {
    LinkBoth(100);
    {
        Phone phone(first);
        phone.PassUntilLoggedIn();
        const auto& promotions = *ServiceLocator::GetService<PromotionsSystem>();
        EXPECT_FALSE(promotions.HasBoughtNoAds());
        ServiceLocator::GetService<Purchases::PurchaseSystem>()->Buy({}, promotions.ProductsSettings().NoAdsProduct());
        phone.PassSeconds(6);
    }
    Phone phone(second);
    phone.PassUntilLoggedIn();
    EXPECT_TRUE(ServiceLocator::GetService<PromotionsSystem>()->HasBoughtNoAds());
}

TEST_F(AccountsAtHomeTest, ASeasonsPassIsEverywhereAndItsTiersPayOnce) {
    LinkBoth(100);
    const auto season = [] { return ServiceLocator::GetService<SeasonPassSystem>(); };
    const auto play = [&](const TemporaryFolder& folder, int paid, int unpaid) {
        Phone phone(folder);
        phone.PassUntilLoggedIn();
        if (paid >= 0) season()->Data().ClaimMilestoneReward(paid, false, 4);
        if (unpaid >= 0) {
            season()->Data().ClaimMilestoneReward(unpaid, false, 4);
            season()->Data().SetPaysLater(unpaid, false);  // its pop-up is open when the game is killed
        }
        season()->OnPurchaseSeasonPassPremium();
        phone.PassSeconds(3);
    };
    play(first, 0, 1);
    {
        Phone phone(second);
        phone.PassUntilLoggedIn();
        EXPECT_EQ(ClaimedTiers(), "x---");
        EXPECT_TRUE(season()->PremiumBought().Get());
    }
    play(second, 3, -1);
    Phone phone(first);
    phone.PassUntilLoggedIn();
    EXPECT_EQ(ClaimedTiers(), "x--x");
}

// Its welcome still waits on the first phone when it begins on the second one.
TEST_F(AccountsAtHomeTest, ASeasonBeginsOnceOnAllPhones) {
    LinkBoth(100);
    Play(first, [&] { Season().OnSeasonPassChosen(); });
    Play(second, [&] {
        Season().OnSeasonPassStart(14, -1, 4);
        Season().ClaimMilestoneReward(0, false, 4);
    });
    Play(first, [&] {
        EXPECT_FALSE(Season().WaitsForWelcome());
        EXPECT_EQ(ClaimedTiers(), "x---");
    });
}

// While the first phone wins stars without a network, the other one fills the bar, or ends the season.
TEST_F(AccountsAtHomeTest, StarsOfAnOldBarCountInTheNextButNotInTheNextSeason) {
    const auto winApart = [&](int stars) {
        server.answersNonsense = true;
        Phone phone(first);
        Season().AddStar(stars, false);
        phone.PassSeconds(6);
        phone.Quit();
        server.answersNonsense = false;
    };
    const auto see = [&] {
        std::vector<int> seen;
        for (const TemporaryFolder* folder : {&first, &second, &first})
            Play(*folder, [&] { seen.push_back(Season().StarsEarned()); });
        return seen;
    };
    LinkBoth(100);
    Play(first, [&] {
        Season().OnSeasonPassStart(14, -1, 4);
        Season().AddStar(2, false);
    });
    Play(second, [&] { EXPECT_EQ(Season().StarsEarned(), 2); });
    winApart(3);
    Play(second, [&] {
        Season().SetRewardMilestone(1);
        Season().AddStar(1, false);
    });
    EXPECT_EQ(see(), (std::vector{4, 4, 4}));
    for (const char* round : {"first", "again"}) {  // seasons take turns
        winApart(3);
        Play(second, [&] {
            Season().OnSeasonPassEnd("winter", "Normal");
            Season().ResetSeason();
        });
        EXPECT_EQ(see(), (std::vector{0, 0, 0})) << round;
        Play(first, [&] {
            EXPECT_EQ(Season().ExpiryTimeStampSecs(), -1) << round;
            Season().OnSeasonPassStart(14, -1, 4);
            Season().AddStar(1, false);
        });
    }
}

// The account that is kept has come further, and has more tiers to claim.
TEST_F(AccountsAtHomeTest, TiersThatWereClaimedInAnAccountThatWasGivenUpStayOpenInTheOther) {
    LinkBoth(1000);
    TemporaryFolder third;
    choice = AccountMergeOption::KeepCurrent;
    const auto play = [](Phone& phone, int reached, int claimed) {
        phone.PassUntilLoggedIn();
        SeasonPassData& season = Season();
        season.SetRewardMilestone(reached);
        for (int tier = 0; tier < claimed; ++tier) season.ClaimMilestoneReward(tier, false, 4);
        phone.PassSeconds(3);
    };
    {
        Phone phone(first);
        play(phone, 3, 3);
    }
    {
        Phone phone(third);
        play(phone, 4, 1);
        phone.LinkFacebook(*this);
    }
    for (const TemporaryFolder* folder : {&first, &third}) {
        Phone phone(*folder);
        phone.PassUntilLoggedIn();
        EXPECT_EQ(ClaimedTiers(), "x---");
    }
}

// The bars before it count as tiers too, and the server still has them.
TEST_F(AccountsAtHomeTest, ASeasonThatHasJustBegunGoesOn) {
    const auto season = [] { return ServiceLocator::GetService<SeasonPassSystem>(); };
    {
        Phone phone(first);
        phone.PassUntilLoggedIn();
        phone.Player().PlayerProgressionData().SetCurrentLevel(15);
        season()->Data().SetRewardMilestone(5);
        season()->Data().SetStars(1);
        phone.PassSeconds(3);
        EXPECT_TRUE(season()->StartSeasonPassIfPossible());
        phone.Quit();
    }
    {
        Phone phone(first);
        phone.PassUntilLoggedIn();
        EXPECT_TRUE(season()->Data().WaitsForWelcome());
        season()->Data().OnSeasonPassStart(14, -1, 30);
        phone.Quit();
    }
    Phone phone(first);
    phone.PassUntilLoggedIn();
    EXPECT_TRUE(season()->IsSeasonPassAvailable());
}

TEST_F(AccountsAtHomeTest, WhoWantsNoAnalyticsIsUnknownToThem) {
    Phone phone(first);
    phone.PassUntilLoggedIn();
    EXPECT_EQ(server.analyticsIds, 1);
    JourneySettingsController settings;
    settings.Open({});
    for (const char* button : {"Privacy", "AnalyticsToggle", "CloseButton"}) {
        phone.PassSeconds(1);
        EXPECT_EQ(Interface::Click(button), "");
    }
    phone.PassSeconds(1);
    EXPECT_EQ(server.analyticsIds, 0);
}

TEST_F(AccountsAtHomeTest, ACityThatArrivesLateBreaksOffNoLevel) {
    {
        Phone phone(first);
        phone.Player().PlayerProgressionData().SetLevel(5);
        phone.PassSeconds(1);
        KnowCity();
        phone.Quit();
    }
    Phone phone(first);
    phone.PassSeconds(3);
    EXPECT_EQ(Interface::Click("Play"), "");
    const auto isPlaying = [] {
        return bool(dynamic_cast<PlayingState*>(World::FindFirst<SceneFSM::Fsm>()->CurrentState()));
    };
    phone.PassUntil(isPlaying);
    const std::unique_ptr<CityState> larger = CityState::FromText(ToText(WriteFields(*CityState::Load())));
    larger->AddBuilding(1, 3, 3);
    Assets::Get<StorableObjectHandler>("game_server/records/City")->mergeAction(ToText(WriteFields(*larger)));
    phone.PassSeconds(5);
    EXPECT_TRUE(isPlaying());
    for (const char* button : {"Gear", "Quit", "Quit"}) {
        EXPECT_EQ(Interface::Click(button), "");
        phone.PassSeconds(1);
    }
    phone.PassSeconds(5);
    EXPECT_EQ(World::FindFirst<CityController>()->State().Buildings().size(), 1u);
}

TEST_F(AccountsAtHomeTest, ABuildingThatWaitsForItsPlaceComesAlongIntoALargerCity) {
    {
        Phone phone(first);
        phone.Player().PlayerProgressionData().SetLevel(5);
        phone.PassSeconds(1);
        KnowCity();
        phone.Quit();
    }
    constexpr int kPagoda = 203;
    Phone phone(first);
    phone.PassUntilLoggedIn();
    auto* city = World::FindFirst<CityController>();
    const std::unique_ptr<CityState> larger = CityState::FromText(ToText(WriteFields(city->State())));
    const CityState::Choices gift{{city->BuildingSettings().FindBuilding(kPagoda), std::nullopt}};
    city->State().SetCurrentChoices(&gift);
    for (const int x : {3, 6}) {  // the city of his account, and that of one which was given up for it
        larger->AddBuilding(1, x, 3);
        Assets::Get<StorableObjectHandler>("game_server/records/City")->mergeAction(ToText(WriteFields(*larger)));
    }
    city->StartSpecialBuilding({}, false, false, {});  // until the game has loaded anew he looks at his former one
    phone.PassSeconds(5);
    city = World::FindFirst<CityController>();
    EXPECT_EQ(city->State().Buildings().size(), 2u);
    const CityState::Choices* waiting = city->State().GetCurrentChoices(city->BuildingSettings());
    ASSERT_TRUE(waiting);
    EXPECT_EQ(waiting->front().Definition()->ID(), kPagoda);
}
