/*
 * Plays duels against a made-up opponent through restarts, skipped hours and wrong clocks, and
 * checks turns, prizes, reminders and reports. The fixture first saves a player who is past the
 * tutorial into a folder, and each RunningGame on that folder goes on from what the last one left
 * there. A typical test lets the duel show itself with Watch, sets the opponent, completes the
 * challenge, and goes to the shop and back with VisitShop so that the main screen can show what
 * has changed. MeetOpponent needs a duel that has begun, so it comes after the first show.
 */
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Challenges.h"
#include "core/time/TimeUtils.h"
#include "economy/currencies/CoinsData.h"
#include "engine/ui/Interface.h"
#include "features/events/duels/DuelsChallengeData.h"
#include "features/events/duels/DuelsData.h"
#include "features/events/duels/DuelsEventsController.h"
#include "features/events/duels/DuelsOpponent.h"
#include "features/events/duels/DuelsScreen.h"
#include "features/season/challenges/ChallengesSystem.h"
#include "game/boot/GameLoadingSystem.h"
#include "level/data/GameSettings.h"
#include "level/data/PlayerProgressionData.h"
#include "services/game_server/NakamaServer.h"
#include "services/notifications/LocalNotificationsSystem.h"
#include "tests/RunningGame.h"
#include "tests/city/KnownCity.h"
#include "tests/features/events/StopDuels.h"
#include "tutorials/TutorialSystem.h"
#include "ui/SettingsData.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

namespace {
constexpr double kHour = 3600;
// A turn lasts 28800 seconds and the pause between two duels 21600.
constexpr int kTurn = 8 * 3600, kPause = 6 * 3600, kFirstPrize = 100, kPrizeStep = 40;

DuelsFeature& Duels() { return *ServiceLocator::GetService<FeaturesSystem>()->GetFeature<DuelsFeature>(); }
DuelsData& Duel() { return Duels().Data(); }
DuelsOpponentData& Opponent() { return Duels().EventsController().DuelsOpponent().GetData(); }
bool IsDuelShown() { return UiSystem::GetStackedUiScreen<DuelsScreen>(); }
bool IsCityFree() {
    return UiSystem::GetTopScreen() == UiSystem::GetStackedUiScreen<MainScreen>() && UiSystem::Instance()->IsAtRest();
}

// A player who knows duels looks at his city.
struct DuelsTest : testing::Test {
    // A whole game is run and quit here so that the player gets saved. The folder already exists
    // by then, as members are constructed before this body runs.
    DuelsTest() {
        RunningGame game(folder.path);
        game.Player().PlayerProgressionData().SetCurrentLevel(19);
        game.Player().SettingsData().SetPlayerName("Pat", "emoji/fox");
        KnowCity();
        ServiceLocator::GetService<TutorialSystem>()->FinishTutorial("DuelsTutorial");
        game.Quit();
    }
    // Whatever his duel has to show comes by itself, after what his rest has earned; he leaves after a while.
    static void Watch(RunningGame& game, double seconds) {
        // The Ok button belongs to the rest's reward, which may or may not come first; either the
        // click succeeds or the duel is already there.
        game.PassUntil([] { return Interface::Click("Ok").empty() || IsDuelShown(); });
        game.PassUntil(IsDuelShown);
        game.PassSeconds(seconds);
        // Repeated because the button may not take a click at once. Afterwards the city has to be
        // free, or the next step would press on a covered screen.
        game.PassUntil([] { return Interface::Click("CloseButton").empty(); });
        game.PassUntil(IsCityFree);
    }
    // Leaving the main screen and returning to it is what makes it look for something new to show.
    static void VisitShop(RunningGame& game) {
        game.PassUntil([] { return Interface::Click("Shop").empty(); });
        game.PassSeconds(1);
        EXPECT_EQ(Interface::Click("Play"), "");
        game.PassSeconds(1.5);
    }
    // One who still wants so many turns, and answers after so long.
    static void MeetOpponent(int turns, int answer) {
        // With 0 turns she doesn't finish her challenge and her turn runs out; with 1 she
        // completes it after the given seconds.
        Opponent().SetOpponent("Mia", "emoji/cat", turns, answer, answer);
    }

    TemporaryFolder folder;
};
}  // namespace

TEST_F(DuelsTest, RunForDaysThoughTheGameIsClosedAndPayWhatTheyShow) {
    int coins = 0;
    {
        RunningGame game(folder.path);
        Watch(game, 5);
        ASSERT_TRUE(Duel().IsEventHasStarted());
        MeetOpponent(1, int(3 * kHour));
        coins = game.Player().CoinsData().Coins();

        Duels().DEBUG_CompleteChallenge();
        VisitShop(game);
        // The turn must have passed on even if the show is closed after 0.3 seconds, so it can't
        // depend on the end of the animation.
        Watch(game, 0.3);  // he doesn't wait for the show
        EXPECT_FALSE(Duel().IsPlayerTurn());
        EXPECT_EQ(Duels().EventsController().ChallengeTotal(), 16);
        game.Quit();
    }
    {
        RunningGame game(folder.path, 1700000000 + 2 * 86400);  // Mia has long done it
        Watch(game, 5);
        EXPECT_TRUE(Duel().IsPlayerTurn());
        // Two days have gone by, yet he has his full 8 hours less the seconds of the show: 480 - 1
        // = 479 whole minutes.
        EXPECT_EQ(Duel().GetTurnRemainingTime() / 60, kTurn / 60 - 1) << "his time begins when he sees it";
        // The challenge grows by 4 with each of his turns so far: 12, then 16, then 20.
        EXPECT_EQ(Duels().EventsController().ChallengeTotal(), 20);
        Duels().DEBUG_CompleteChallenge();
        VisitShop(game);
        Watch(game, 5);
        // One minute before the 8 hours are over nothing may be shown; when they are, the duel
        // ends and he has won.
        game.SkipSeconds(kTurn - 60);
        VisitShop(game);
        EXPECT_FALSE(IsDuelShown()) << "she has until the end of her turn";
        game.SkipSeconds(60);
        VisitShop(game);
        // The game is left without Quit soon after the duel is over, so the prize has to be saved
        // before its animation ends.
        game.PassUntil([] { return !Duel().IsEventHasStarted(); });
        game.PassSeconds(0.1);
    }  // killed while the prize still flies
    RunningGame game(folder.path, 1700000000 + 3 * 86400);
    // 100 + 3 * 40 = 220 coins, found in the next run and paid once.
    EXPECT_EQ(game.Player().CoinsData().Coins(), coins + kFirstPrize + 3 * kPrizeStep);
    EXPECT_EQ(Duel().DuelWinStreak(), 1);
    EXPECT_EQ(Duel().DuelEventIndex(), 1);
}

TEST_F(DuelsTest, AreLostByWhoComesTooLateAndTheNextOneTakesItsTime) {
    RunningGame game(folder.path);
    const int coins = game.Player().CoinsData().Coins();
    Watch(game, 5);
    // He lets his whole turn pass without completing anything, which costs him the duel: no coins
    // and no streak.
    game.SkipSeconds(kTurn);
    VisitShop(game);
    Watch(game, 4);
    EXPECT_EQ(game.Player().CoinsData().Coins(), coins);
    EXPECT_EQ(Duel().DuelWinStreak(), 0);
    EXPECT_NE(Interface::Click("Player"), "") << "its button is gone";

    // The next duel needs the full pause of 6 hours. A minute before that there is none, and then
    // one comes with another challenge.
    game.SkipSeconds(kPause - 60);
    VisitShop(game);
    EXPECT_FALSE(IsDuelShown());
    game.SkipSeconds(60);
    VisitShop(game);
    Watch(game, 5);
    EXPECT_EQ(Duels().CurrentChallengeType(), "ActivatePowerups");
}

TEST_F(DuelsTest, RemindWhoeverHasTheTurnOfItsEnd) {
    RunningGame game(folder.path);
    Watch(game, 5);
    auto& notifications = *ServiceLocator::GetService<LocalNotificationsSystem>();
    notifications.NotificationRequested(true);
    const auto reminders = [&] {  // in hours from now
        // Reminders are planned when the game loses the focus, so it is taken away for the reading
        // and given back after.
        notifications._OnApplicationFocus(false);
        std::map<std::string, double> hours;
        // The reminder for one hour has no plural s before its ending, so it needs a comparison of
        // its own. The hours are rounded to hide the seconds that the shows took.
        for (const auto& reminder : notifications.Device().Pending())
            if (reminder.customData.starts_with("duel") || reminder.customData.ends_with("sBeforeEnd") ||
                reminder.customData == "1hourBeforeEnd")
                hours[reminder.customData] = std::round(double(reminder.due - TimeUtils::Timestamp()) / kHour);
        notifications._OnApplicationFocus(true);
        return hours;
    };
    using Hours = std::map<std::string, double>;
    // With 8 hours left, the warnings for 3 and 1 hours before the end are due in 8 - 3 = 5 and 8
    // - 1 = 7.
    EXPECT_EQ(reminders(),
              (Hours{{"duelStarted", 6}, {"3hoursBeforeEnd", 5}, {"1hourBeforeEnd", 7}, {"duelEnded", 8}}));
    game.SkipSeconds(6 * kHour);
    // Two hours are left, so the warning for 3 hours is past and has to be gone, while the one for
    // 1 hour is due in 2 - 1 = 1.
    EXPECT_EQ(reminders(), (Hours{{"duelStarted", 6}, {"1hourBeforeEnd", 1}, {"duelEnded", 2}}));
    Duels().DEBUG_CompleteChallenge();
    VisitShop(game);
    Watch(game, 5);
    // Now it is the opponent's turn: he is told when it ends, but nothing urges him to hurry.
    EXPECT_EQ(reminders(), (Hours{{"duelEnded", 8}}));
}

TEST_F(DuelsTest, ReportTheirTurnsAndTheirEndAsTheyWere) {
    RunningGame game(folder.path);
    const ExpectedProblems problems;  // the platform's analytics takes only a few parameters
    std::map<std::string, json::object> sent;
    const Subscription listener = Log::Events().Subscribe([&](const json::object& event) {
        // Keeps the latest event of each name, so a later report replaces an earlier one. What
        // goes to EngineAnalytics first is passed over.
        if (event.at("kind") == "analytics" && event.at("channels").as_array()[0] != "EngineAnalytics")
            sent[std::string(event.at("name").as_string())] = event.at("parameters").as_object();
    });
    Watch(game, 5);
    EXPECT_EQ(sent["DuelStart"]["DuelPlayerTurn"], true);
    // She has no turns to win, so the duel ends with this round and its numbers are known
    // beforehand: one turn, one attempt, and about 7200 seconds.
    MeetOpponent(0, int(kHour));
    Duel().AddLevelAttempt();
    game.SkipSeconds(2 * kHour);
    Duels().DEBUG_CompleteChallenge();
    VisitShop(game);
    Watch(game, 5);
    EXPECT_EQ(sent["DuelTurnEnd"]["DuelTurnNumber"], "1");
    EXPECT_EQ(sent["DuelTurnEnd"]["DuelLevelsToCompleted"], 1);
    EXPECT_NEAR(double(sent["DuelTurnEnd"]["DuelTurnTimeToCompleted"].as_int64()), 2 * kHour, 60);
    // Her turn runs out without an answer, which makes him the winner.
    game.SkipSeconds(kTurn);
    VisitShop(game);
    Watch(game, 5);
    json::object& end = sent["DuelEnd"];
    EXPECT_EQ(end["DuelId"], 0);
    EXPECT_EQ(end["DuelPlayerTurns"], "1");
    EXPECT_EQ(end["DuelTotalTurns"], "1");
    EXPECT_EQ(end["DuelIsWinner"], true);
}

TEST_F(DuelsTest, LetNobodyWaitForAClockThatWasAhead) {
    constexpr double kNow = 1700000000, kYear = 365 * 86400;
    {
        // The opponent's turn begins while the clock is a year ahead, so its saved time lies far
        // in the future for the next run.
        RunningGame game(folder.path, kNow + kYear);
        Watch(game, 5);
        MeetOpponent(0, int(kHour));
        Duels().DEBUG_CompleteChallenge();
        VisitShop(game);
        Watch(game, 5);
        game.Quit();
    }
    Clock::FixLocalOffset(int(-9 * kHour));  // and he has travelled
    RunningGame game(folder.path, kNow);
    game.PassSeconds(3);
    // On the right clock her turn isn't over at once, but it may last no longer than one turn from
    // now, instead of a year.
    EXPECT_FALSE(IsDuelShown());
    game.SkipSeconds(kTurn);
    VisitShop(game);
    Watch(game, 4);
    EXPECT_EQ(Duel().DuelWinStreak(), 1);
    // The offset outlives the game, so it is put back for the tests that follow.
    Clock::FixLocalOffset(0);
}

TEST_F(DuelsTest, GoOnWhenAClockThatAnEmptyBatterySetBackIsRightAgain) {
    constexpr double kNow = 1700000000, kYear = 365 * 86400;
    {
        RunningGame game(folder.path, kNow);
        Watch(game, 5);
        // Makes the turn 8 + 2 = 10 hours long, the number that the loop below starts from.
        Duel().AddExtraTime(int(2 * kHour));  // bought
        game.Quit();
    }
    // Both runs use the same folder. A year too early the 10 hours stay whole, and that run must
    // not save a new beginning: an hour after the real one, 10 - 1 = 9 are left.
    for (const auto& [start, left] : {std::pair(kNow - kYear, 10), {kNow + kHour, 9}}) {
        RunningGame game(folder.path, start);
        game.PassSeconds(5);
        EXPECT_TRUE(Duel().IsEventHasStarted());
        EXPECT_EQ(std::round(Duel().GetTurnRemainingTime() / kHour), left);
        game.Quit();
    }
}

// While it is being asked what time it is, only what the player would lose has to wait.
TEST_F(DuelsTest, GiveAllOfTheTimeThatAVideoAddsToATurnThatIsOver) {
    RunningGame game(folder.path);
    game.PassUntil([] { return Interface::Click("Ok").empty() || IsDuelShown(); });
    game.PassUntil(IsDuelShown);
    game.PassSeconds(5);
    // His turn has been over for 3 hours. The 2 hours from the video have to count from now; added
    // to the old end they would leave 2 - 3 = -1.
    game.SkipSeconds(kTurn + 3 * kHour);  // the phone slept, and his duel is still on the screen
    EXPECT_EQ(Interface::Click("ExtraTime"), "");
    game.PassSeconds(60);
    EXPECT_NEAR(Duel().GetTurnRemainingTime(), 2 * kHour, 60);
}

TEST_F(DuelsTest, TellAtOnceThatItIsThePlayersTurnThoughTheGameServerIsSilent) {
    constexpr double kNow = 1700000000;
    {
        RunningGame game(folder.path, kNow);
        Watch(game, 5);
        // She answers after one hour and the next run starts two hours later, so it must be his
        // turn by then.
        MeetOpponent(1, int(kHour));
        Duels().DEBUG_CompleteChallenge();
        VisitShop(game);
        Watch(game, 5);
        game.Quit();
    }
    NakamaServer::UseAddress("http://127.0.0.1:9");
    RunningGame game(folder.path, kNow + 2 * kHour);
    // The address is changed just while the game is being constructed, and set back before
    // anything can fail so that later tests don't inherit it.
    NakamaServer::UseAddress("");
    game.PassUntil(IsDuelShown);
}

// In the middle of each of their shows.
TEST_F(DuelsTest, LeaveTheMainScreenFreeWhenTheyAreSwitchedOff) {
    RunningGame game(folder.path);
    auto& features = *ServiceLocator::GetService<FeaturesSystem>();
    // Seconds into the show at which the duels are stopped. What the show had locked or opened
    // must be released each time.
    for (const double moment : {0.05, 1.0, 3.0, 4.5}) {
        game.PassUntil(IsDuelShown);
        game.PassSeconds(moment);
        StopDuels();
        game.PassUntil(IsCityFree);
        game.PassSeconds(4);
        EXPECT_FALSE(IsDuelShown());
        features.EnableFeature(Duels(), 18);
        EXPECT_TRUE(Duel().IsEventHasStarted());
        // Gives the next round something to show: a completed challenge against an opponent who
        // still wants 9 turns and so doesn't end the duel.
        MeetOpponent(9, int(kHour));
        Duels().DEBUG_CompleteChallenge();
        VisitShop(game);
    }
    game.PassUntil(IsDuelShown);
    // Reloading in the middle of a show must leave the duel able to be shown again and closed as
    // usual.
    ServiceLocator::GetService<GameLoadingSystem>()->ReloadGame();
    game.PassSeconds(3);
    Watch(game, 5);
}

TEST_F(DuelsTest, GoOnWithoutTheRecordOfTheirChallenge) {
    {
        RunningGame game(folder.path);
        Watch(game, 5);
        // Wipes the challenges but not the duel, so the saved duel points to a record that is
        // gone. The next run has to make it anew with the first total of 12, and it must be
        // possible to complete it.
        ServiceLocator::GetService<ChallengesSystem>()->ResetDataAndChallenges();
        game.PassSeconds(1);
        game.Quit();
    }
    RunningGame game(folder.path);
    EXPECT_EQ(Duels().EventsController().ChallengeTotal(), 12);
    Duels().DEBUG_CompleteChallenge();
    EXPECT_TRUE(Duels().IsChallengeComplete());
}

TEST_F(DuelsTest, NameWhoeverLeftBeforeHeChoseAName) {
    RunningGame game(folder.path);
    const SettingsData& player = game.Player().SettingsData();
    game.Player().SettingsData().SetPlayerName("", "");
    // The show itself must give him a name and an avatar, and not the one that his opponent wears.
    Watch(game, 5);
    EXPECT_NE(player.PlayerName(), "");
    EXPECT_NE(player.PlayerAvatar(), "");
    EXPECT_NE(player.PlayerAvatar(), Opponent().OpponentAvatar());
}

TEST_F(DuelsTest, MeetAnOpponentOfTheirOwnStrength) {
    RunningGame game(folder.path);
    const DuelsDifficultyController difficulty(*ServiceLocator::GetService<RemoteSettingsSystem>());
    // The difficulty follows the won duels: 2 are still easy, the third brings medium, and 9 are
    // hard.
    for (const auto& [won, id] : std::map<int, const char*>{{0, "easy"}, {2, "easy"}, {3, "medium"}, {9, "hard"}})
        EXPECT_EQ(difficulty.GetDifficultySettings(won).Id(), id) << won;
    const auto& events = Duels().EventsController();
    // Compares addresses: past the end of the list the same events come round again.
    EXPECT_EQ(&events.GetEvent(7), &events.GetEvent(1));

    FakeDuelsOpponent opponent(ServiceLocator::GetService<GameSettings>()->GameData());
    const auto data = opponent.Init(kTurn);
    std::set<int> turns;
    // The opponent is drawn by chance, so many draws are needed to see both values. From the
    // limits 2 and 4 come 2 and 3, as the upper one is excluded.
    for (int i = 0; i < 100; ++i) {
        opponent.FindOpponent(0, "emoji/fox", 2, 4, 0, 0);
        EXPECT_NE(data->OpponentAvatar(), "emoji/fox");
        turns.insert(data->OpponentWinTurnsCap());
    }
    EXPECT_EQ(turns, (std::set{2, 3}));
}

// In hours since the turn began.
TEST_F(DuelsTest, ShowAnOpponentWhoWorksOnIt) {
    RunningGame game(folder.path);
    // The goal is 20. With a turn to win she reaches it at her answer time: 0.51 of 2 hours gives
    // 5.1, shown as 5, but before half an hour she shows 0, even when 0.3 of an hour is most of
    // her 1200 seconds. With none, her pace follows the whole turn, 6 of 8 hours giving 15, and
    // she stops at 19, just short of the goal.
    const struct {
        int turns, answer;
        double after;
        int progress;
    } cases[] = {{1, 1200, 0.3, 0}, {1, 7200, 0.49, 0}, {1, 7200, 0.51, 5},  {1, 7200, 2, 20},
                 {0, 7200, 2, 5},   {0, 7200, 6, 15},   {0, 7200, 7.99, 19}, {0, 7200, 9, 19}};
    for (const auto& [turns, answer, after, progress] : cases) {
        DuelsOpponentData opponent(kTurn);
        opponent.SetOpponent("Mia", "", turns, answer, answer);
        opponent.SetEventTurn(/*isPlayerTurn=*/false);
        // Negative seconds make the turn as old as the case asks, without a running clock.
        opponent.PassSeconds(-int(after * kHour));
        const DuelsOpponentChallengeData goal(opponent, kTurn, "", nullptr, 20);
        EXPECT_EQ(goal.GetProgress(), progress) << turns << " " << answer << " " << after;
    }
}
