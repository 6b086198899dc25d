#include "boosters/BoosterInventory.h"
#include "city/screen/SpecialBuildingScreen.h"
#include "core/persistence/PersistenceDataSystem.h"
#include "economy/chests/ChestOpenScreen.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/LivesSystem.h"
#include "economy/currencies/TransactionInfo.h"
#include "economy/rewards/RewardDefinition.h"
#include "engine/input/Input.h"
#include "engine/ui/Interface.h"
#include "engine/ui/graphics/Label.h"
#include "features/season/SeasonPassCommands.h"
#include "features/season/SeasonPassConfigNRewards.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"
#include "features/season/popups/SeasonPassPopups.h"
#include "features/season/tutorial/SeasonPassTutorialTrigger.h"
#include "game/boot/GameLoadingSystem.h"
#include "hud/Hud.h"
#include "level/data/PlayerProgressionData.h"
#include "services/game_server/screens/LoginPopups.h"
#include "services/notifications/LocalNotificationsSystem.h"
#include "tests/ExpectedProblems.h"
#include "tests/RunningGame.h"
#include "tests/city/SettledCity.h"
#include "ui/screens/UiSystem.h"

namespace {
// A player of level 15, who never had a season, in the middle of November: no season has dates there.
struct SeasonPassTest : testing::Test {
    using enum SeasonPassSystem::SeasonPassState;
    static constexpr double kDay = 86400;

    explicit SeasonPassTest(const std::filesystem::path& folder = {}) : game(folder) {
        game.Player().PlayerProgressionData().SetCurrentLevel(15);
        season.OnLogInGame();
    }

    // As the main screen does: it counts the stars into its bar, and takes off each full one.
    void Earn(int stars) {
        season.AddStar(stars, {});
        int bar = season.SpecialProgressBar() + stars;
        if (!season.IsBankUnlocked()) bar = std::min(bar, season.StarsToFinishCurrentBar() + 5);
        season.SetSpecialProgressBar(bar);
        while (!season.IsBankUnlocked() && season.SpecialProgressBar() >= season.StarsToFinishCurrentBar()) FillBar();
    }
    void FillBar() {
        if (season.IsSeasonPassAvailable() || !season.StartSeasonPassIfPossible()) {
            season.SetSpecialProgressBar(season.SpecialProgressBar() - season.StarsToFinishCurrentBar());
            season.AddRewardMilestone();
        }
        season.UpdateMetaLoop();
    }
    void ReachTier(int tier) {
        while (data.RewardsMilestoneCount() < tier) Earn(3);
    }

    // The player goes on from whatever it shows, without buying anything.
    template <class Begin>
    void WaitFor(Begin begin) {
        bool isDone = false;
        begin([&] { isDone = true; });
        for (int i = 0; i < 60 && !isDone; ++i) {
            game.PassSeconds(0.5);
            GoOn();
        }
        EXPECT_TRUE(isDone);
    }
    static void GoOn() {
        UiSystem::CloseScreen<ChestOpenScreen>();
        for (const char* button : {"Start", "Continue", "Claim", "Take", "CloseButton"})
            if (Interface::Click(button).empty()) return;
        if (dynamic_cast<Hud*>(UiSystem::GetTopScreen())) return;
        Input::Press(0, Input::ScreenSize() / 2.f);  // the bank opens by a tap anywhere
        Input::Release(0);
    }
    void Start() {
        while (!season.IsSeasonPassAvailable()) Earn(3);
        WaitFor([&](const auto& then) { season.ShowWelcomeScreen(then); });
    }
    void End() {
        WaitFor([&](const auto& then) { season.EndCurrentSeasonPass(then); });
    }
    void Claim(int tier, bool free) {
        data.ClaimMilestoneReward(tier, !free, season.GetAmountOfRewards());
        WaitFor([&](const auto& then) { season.GiveRewards(tier, free, then); });
    }
    int Hammers() const { return game.Player().BoosterInventory().GetBoosterQuantity(Boosters::BoosterTypes::HAMMER); }
    int Coins() const { return game.Player().CoinsData().Coins(); }

    RunningGame game;
    SeasonPassSystem& season = *ServiceLocator::GetService<SeasonPassSystem>();
    SeasonPassData& data = season.Data();
};

// A player of level 15 in his city, whose first season has just begun.
struct CityInSeason : SettledCity {
    CityInSeason()
        : SettledCity([](CityState& state, RescueStickMenData&) {
              ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData().SetCurrentLevel(15);
              state.SetGameLevel(15);
          }) {
        auto& season = *ServiceLocator::GetService<SeasonPassSystem>();
        EXPECT_TRUE(season.StartSeasonPassIfPossible());
        season.Data().OnSeasonPassStart(14, -1, season.Config().GetRewardsAmount());
    }
};
}  // namespace

TEST(SeasonDatesTest, ComeEveryYear) {
    struct Case {
        const char *start, *end;
        DateTime now;
        bool isWithin;
    };
    const Case cases[] = {
        {"12-01", "01-15", {2026, 12, 20}, true},        {"12-01", "01-15", {2026, 1, 10}, true},
        {"12-01", "01-15", {2026, 1, 20}, false},        {"12-01", "01-15", {2026, 3, 5}, false},
        {"12-15", "01-15", {2026, 12, 1}, false},        {"11-15", "01-10", {2026, 12, 15}, true},
        {"03-01", "03-31", {2026, 3, 31}, true},         {"03-01", "03-31", {2026, 3, 31, 0, 0, 1}, false},
        {"03-01", "03-31", {2026, 3, 1, 0, 0, 0}, true}, {"09-20", "10-31", {2026, 9, 19, 23}, false}};
    for (const Case& c : cases)
        EXPECT_EQ(SeasonPassConfigNRewards::IsWithin(c.now, c.start, c.end), c.isWithin) << c.start << " " << c.end;
}

TEST(SeasonKeptTest, GoesOnAfterTheGameWasKilled) {
    struct Evening : SeasonPassTest {
        using SeasonPassTest::SeasonPassTest;
        void TestBody() override {}
    };
    const TemporaryFolder folder;
    std::string name;
    {
        Evening first(folder.path);
        first.Start();
        first.ReachTier(3);
        first.Claim(2, true);
        // As when another device's season comes before its level.
        first.game.Player().PlayerProgressionData().SetCurrentLevel(1);
        first.game.PassSeconds(6);  // until it has begun to save
        name = first.data.SeasonPassName();
    }
    const RunningGame second(folder.path);
    const auto& season = *ServiceLocator::GetService<SeasonPassSystem>();
    EXPECT_TRUE(season.IsSeasonPassAvailable());
    EXPECT_EQ(season.Config().EventName(), name);
    EXPECT_EQ(season.Data().RewardsMilestoneCount(), 3);
    EXPECT_TRUE(season.Data().IsClaimedMilestoneReward(2, false));
    EXPECT_FALSE(season.Data().IsClaimedMilestoneReward(1, false));
}

// Another phone's city has arrived, and the game loads again with it while the last gifts still fly.
TEST(SeasonKeptTest, GivesItsBuildingsInTheCityThatComesMeanwhile) {
    CityInSeason city;
    auto& season = *ServiceLocator::GetService<SeasonPassSystem>();
    season.Data().SetPremiumPass(true, true);
    season.Data().SetRewardMilestone(3);
    season.ForceSeasonPassEnd();
    season.EndCurrentSeasonPass({});
    ServiceLocator::GetService<GameLoadingSystem>()->ReloginGame();
    city.Pass(2);
    city.Game().PassUntil([] { return UiSystem::GetStackedUiScreen<SpecialBuildingScreen>(); });
    city.Pass(1);
    EXPECT_EQ(Interface::Click("Close"), "");
}

TEST(SeasonKeptTest, WhoHadAHammerBeforeThereWereSeasonsBeginsWithItsBar) {
    const SettledCity city([](CityState&, RescueStickMenData&) {
        auto& boosters = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->BoosterInventory();
        boosters.AddBooster(Boosters::BoosterTypes::HAMMER, 1, {});
    });
    const auto& season = *ServiceLocator::GetService<SeasonPassSystem>();
    EXPECT_EQ(season.GetCurrentMilestoneRewards(true).front().Type, ERewardType::BoosterHammer);
    EXPECT_FALSE(season.Data().IsFirstTime());
}

// And what waits behind it in the city comes at once.
TEST(SeasonLessonTest, APopupThatItsVeilWouldCoverEndsIt) {
    const ExpectedProblems problems;
    CityInSeason city;
    city.Visit();
    city.Game().PassUntil([] { return World::FindFirst<SeasonPassTutorialTrigger>()->IsRunning(); });
    FBLoginResultPopup::ShowResult(false);  // the network took its time
    city.Pass(1);
    EXPECT_EQ(Interface::Click("Close"), "");
    city.Pass(15);
    EXPECT_EQ(problems.Unexpected(), "");
}

TEST_F(SeasonPassTest, FollowEachOtherAsLongAsThePlayerPlays) {
    EXPECT_EQ(season.GetState().Get(), NOT_PRESENTED);
    season.SetMonth(12);
    for (const std::string name : {"ID_SEASON_HARBOUR", "ID_SEASON_CIRCUS", "ID_SEASON_WINTER", "ID_SEASON_HARBOUR"}) {
        season.IsDebugDates = name == "ID_SEASON_WINTER";  // which comes with its dates

        Start();
        EXPECT_EQ(data.SeasonPassName(), name);
        EXPECT_NEAR(double(data.GetRemainingTime()), 14 * kDay, 10);
        ReachTier(2);
        EXPECT_EQ(data.StarsEarned(), data.SpecialProgressBar());
        season.OnLogInGame();
        EXPECT_EQ(season.Config().EventName(), name);
        game.SkipSeconds(14 * kDay + 1);
        EXPECT_EQ(season.GetState().Get(), AVAILABLE);
        End();
        EXPECT_EQ(season.GetState().Get(), WAITING_NEXT);
        EXPECT_EQ(season.StarsToFinishCurrentBar(), 8);
    }
    EXPECT_EQ(data.SeasonPassCompletedNames(), (std::vector<std::string>{"harbour", "circus", "winter", "harbour"}));
}

TEST_F(SeasonPassTest, PaysEachTierOnce) {
    Start();
    const int hammers = Hammers();
    ReachTier(10);
    Claim(1, true);
    EXPECT_EQ(Hammers(), hammers + 1);
    End();  // the chest of the last tier reached holds two
    EXPECT_EQ(Hammers(), hammers + 3);
    Start();
    End();
    EXPECT_EQ(Hammers(), hammers + 3);
}

TEST_F(SeasonPassTest, PaysTheBankOnceAlsoIfTheGameWasClosedWhenItEnded) {
    for (const bool wasPaidBefore : {false, true}) {
        Start();
        const std::string style = season.SeasonPassGraphicStyle(/*fromUi=*/false);
        ReachTier(14);
        ASSERT_TRUE(season.IsBankUnlocked());
        const int before = data.SpecialProgressBar();
        Earn(40);
        EXPECT_EQ(data.SpecialProgressBar(), before + 40);
        data.SetRewardsClaimed(std::vector(15, true), std::vector(15, false));
        game.SkipSeconds(20 * kDay);
        season.OnLogInGame();
        EXPECT_EQ(season.GetState().Get(), WAITING_NEXT);
        EXPECT_FALSE(season.StartSeasonPassIfPossible());  // first it has to pay
        EXPECT_EQ(season.SeasonPassGraphicStyle(/*fromUi=*/false), style) << "the city looks as it did";

        if (wasPaidBefore) {  // and then the game was closed
            data.OnSeasonPassEnding();
            data.OnBankPaid();
            season.OnLogInGame();
            EXPECT_EQ(season.GetState().Get(), AVAILABLE);
        }
        const int coins = Coins();
        End();
        EXPECT_EQ(Coins(), coins + (wasPaidBefore ? 0 : 100 + 5 * (before + 40)));
    }
}

TEST_F(SeasonPassTest, ThePremiumTrackLetsThePlayerHoldMoreLives) {
    Start();
    season.OnPurchaseSeasonPassPremium();
    Claim(0, false);
    game.PassSeconds(0.1);
    EXPECT_EQ(ServiceLocator::GetService<LivesSystem>()->Lives(), 8);
    End();
    game.PassSeconds(0.1);
    EXPECT_EQ(ServiceLocator::GetService<LivesSystem>()->Lives(), 5);
}

TEST_F(SeasonPassTest, EndsLaterForThoseWhoMissedItsEndIfTheyHadPlayedIt) {
    struct Case {
        int tier;
        bool hasClaimed, hasBought;
        SeasonPassSystem::SeasonPassState after;
    };
    for (const Case& c : {Case{0, false, false, NOT_PRESENTED}, Case{2, false, false, WAITING_NEXT},
                          Case{0, true, false, WAITING_NEXT}, Case{0, false, true, WAITING_NEXT}}) {
        data.Reset();
        season.OnLogInGame();
        Start();
        ReachTier(c.tier);
        if (c.hasClaimed) data.ClaimMilestoneReward(0, false, 15);
        if (c.hasBought) season.OnPurchaseSeasonPassPremium();
        game.SkipSeconds(15 * kDay);
        season.OnLogInGame();
        EXPECT_EQ(season.GetState().Get(), c.after);
    }
}

TEST_F(SeasonPassTest, ForgetsNoClaimWhenAnUpdateChangesTheNumberOfTiers) {
    Start();
    data.ClaimMilestoneReward(14, /*premium=*/false, 15);
    data.ClaimMilestoneReward(2, /*premium=*/true, 10);
    data.ClaimMilestoneReward(19, /*premium=*/true, 20);
    for (const auto& [tier, premium] : {std::pair(14, false), std::pair(2, true), std::pair(19, true)})
        EXPECT_TRUE(data.IsClaimedMilestoneReward(tier, premium)) << tier;
    EXPECT_FALSE(data.IsClaimedMilestoneReward(19, false));
}

TEST_F(SeasonPassTest, AClaimThatTheGameNeverPaidCanBeMadeAgain) {
    Start();
    ReachTier(3);
    data.ClaimMilestoneReward(1, false, season.GetAmountOfRewards());
    data.SetPaysLater(1, false);  // its pop-up is open
    data.SaveToFile();
    SeasonPassData next;
    next.InitAndLoad("", PersistenceDataSystem::CurrentDataVersion);
    EXPECT_EQ(next.RewardsMilestoneCount(), 3);
    EXPECT_FALSE(next.IsClaimedMilestoneReward(1, false));
}

TEST_F(SeasonPassTest, AWelcomeThatWasCutShortComesAgain) {
    while (!season.IsSeasonPassAvailable()) Earn(3);
    season.ShowWelcomeScreen({});
    data.OnSeasonPassChosen();  // as it was saved before
    season.OnLogInGame();
    EXPECT_EQ(season.GetState().Get(), AVAILABLE);
    EXPECT_TRUE(season.SeasonNeedsToStart());
}

TEST_F(SeasonPassTest, LastsNoLongerThanItSaysWhenTheClockIsSetBack) {
    Start();
    data.SetExpiracyTime(GameTime::CurrentGameTimeTimestamp() + std::int64_t(400 * kDay));
    season.OnLogInGame();
    EXPECT_NEAR(double(data.GetRemainingTime()), 14 * kDay, 10);
}

TEST_F(SeasonPassTest, GoesOnWhenAClockThatAnEmptyBatterySetBackIsRightAgain) {
    Start();
    game.SkipSeconds(-400 * kDay);
    EXPECT_NEAR(double(data.GetRemainingTime()), 14 * kDay, kDay);
    game.SkipSeconds(401 * kDay);
    EXPECT_NEAR(double(data.GetRemainingTime()), 13 * kDay, kDay);
}

TEST_F(SeasonPassTest, RemindsAsTheEndComesNearer) {
    Start();
    EXPECT_EQ(data.NextDayToShowGameNotification(), 7);
    const std::pair<double, int> steps[] = {{8, 3}, {3.5, 1}, {1.5, -1}};
    for (const auto& [days, next] : steps) {
        game.SkipSeconds(days * kDay);
        data.SetNextDayToShowGameNotification(season.GetNextDayToShowNotification());
        EXPECT_EQ(data.NextDayToShowGameNotification(), next);
    }
    data.SetNextDayToShowGameNotification(7);
    data.SetExpiracyTime(GameTime::CurrentGameTimeTimestamp() + std::int64_t(3.5 * kDay));
    EXPECT_EQ(season.GetNextDayToShowNotification(), 1);

    for (const auto& [daysLeft, title] : {std::pair(1, "Days left: 1"), std::pair(0, "Last day!")}) {
        season.ShowGameNotificationReminder(daysLeft, {});
        const auto* reminder = UiSystem::GetStackedUiScreen<SeasonPassInGameNotificationScreen>();
        EXPECT_EQ(reminder->Owner().Find("Card/Banner/Title")->GetComponent<Label>()->ShownText(), title);
        game.PassSeconds(1);
        GoOn();
        game.PassSeconds(1);
    }
}

TEST_F(SeasonPassTest, TellsThoseWhoAreAwayOfOneStepAfterTheOther) {
    const auto leaveFor = [&](double days) {
        LocalNotificationsSystem notifications;
        LocalNotificationsSystem::OnCreateNotifications().Emit(&notifications);
        game.SkipSeconds(days * kDay);
        season._OnApplicationFocus(true);
        return data.NextLocalNotificationToBeSent();
    };
    Start();
    EXPECT_EQ(leaveFor(0.5), 0);  // too short for it to come
    EXPECT_EQ(leaveFor(1.5), 10);
    ReachTier(10);
    EXPECT_EQ(leaveFor(1), 10);
    EXPECT_EQ(leaveFor(2.5), 20);
    season.ForceRewardMilestone(35);  // of more tiers than it tells of
    EXPECT_EQ(leaveFor(0.1), -1);
}

TEST_F(SeasonPassTest, TakesOverAnotherDevicesSeasonWhole) {
    season.StartSeasonPassIfPossible();                        // its welcome is still to come
    game.Player().PlayerProgressionData().SetCurrentLevel(1);  // the other device's may arrive later
    data.SetSeasonPassIndex(1, "ID_SEASON_CIRCUS");
    data.SetRewardMilestone(14);
    data.SetExpiracyTime(GameTime::CurrentGameTimeTimestamp() + 1000);
    season.OnSeasonReplaced();
    data.SetStars(60, 60);
    EXPECT_EQ(data.StarsEarned(), 60);  // all of the bank's
    EXPECT_EQ(season.Config().EventName(), "ID_SEASON_CIRCUS");
    EXPECT_FALSE(season.SeasonNeedsToStart());
    game.SkipSeconds(2000);
    EXPECT_TRUE(SeasonPassCommands(season).CanExecute());  // it pays at its end, here as well
}

TEST_F(SeasonPassTest, GoesOnAfterItsWelcomeIfAnotherDeviceHasBegunItMeanwhile) {
    while (!season.IsSeasonPassAvailable()) Earn(3);
    WaitFor([&](const auto& then) {
        season.ShowWelcomeScreen(then);
        data.SetRewardMilestone(1);
        data.SetRewardsClaimed({true, true}, {});
        data.SetExpiracyTime(GameTime::CurrentGameTimeTimestamp() + 1000);
        season.OnSeasonReplaced();
    });
    EXPECT_TRUE(data.IsClaimedMilestoneReward(1, false));
}

// This phone was only laid aside, and the player has begun the next one on another.
TEST_F(SeasonPassTest, EndsNoOtherSeasonThanTheOneItWasShownFor) {
    Start();
    ReachTier(3);
    WaitFor([&](const auto& then) {
        season.EndCurrentSeasonPass(then);
        data.SetSeasonPassIndex(1, "ID_SEASON_CIRCUS");
        data.SetSeasonPassCompletedCount(1);
        data.SetRewardsClaimed({}, {});
        data.SetExpiracyTime(GameTime::CurrentGameTimeTimestamp() + 1000);
        season.OnSeasonReplaced();
    });
    EXPECT_TRUE(season.IsSeasonPassAvailable());
    EXPECT_EQ(data.SeasonPassCompletedCount(), 1);
    EXPECT_FALSE(data.IsClaimedMilestoneReward(2, false));
}
