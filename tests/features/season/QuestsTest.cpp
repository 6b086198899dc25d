#include "core/messages/GlobalGameMessages.h"
#include "core/remote_config/ModelProcessor.h"
#include "economy/currencies/CoinsData.h"
#include "engine/streams/Broker.h"
#include "engine/ui/Interface.h"
#include "features/season/challenges/ChallengesSystem.h"
#include "features/season/quests/QuestsFeature.h"
#include "features/season/quests/QuestsScreen.h"
#include "game/features/FeaturesSystem.h"
#include "tests/city/VisitedCity.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

namespace {
struct QuestsTest : testing::Test {
    static constexpr int kWeek = 7 * 86400, kQuests = 5, kForHomes = 200, kForLevels = 300, kInChest = 1500;

    static FeaturesSystem& Features() { return *ServiceLocator::GetService<FeaturesSystem>(); }
    static QuestsFeature& Quests() { return *Features().GetFeature<QuestsFeature>(); }
    static QuestsChallengeWrapper& Quest(int showOrder) {
        return **std::ranges::find(Quests().CurrentQuests(), showOrder,
                                   [](const auto& quest) { return quest->ShowOrder(); });
    }
    static QuestsChallengeWrapper& Levels() { return Quest(1); }
    static QuestsChallengeWrapper& Homes() { return Quest(3); }
    static QuestsChallengeWrapper& Citizens() { return Quest(5); }
    static int Coins(const RunningGame& game) { return game.Player().CoinsData().Coins(); }
};
}  // namespace

TEST_F(QuestsTest, StayWhatTheyWereOnTheirFirstDay) {
    const TemporaryFolder folder;
    {
        RunningGame game(folder.path);
        ASSERT_EQ(Quests().CurrentQuests().size(), std::size_t(kQuests));
        EXPECT_NEAR(double(Quests().Data().GetRemainingTime()), kWeek, 5);
        Homes().Challenge().DEBUG_Progress(5);
        Levels().Challenge().ForceComplete();
        // A later configuration doesn't know this one any more.
        const ChallengeBase* known = ServiceLocator::GetService<ChallengesSystem>()->GetChallengeByID(0);
        Quests().Data().AddQuest(known->ChallengeID(), "of_old_times");
        game.Quit();
    }
    RunningGame game(folder.path, 1700000000 + kWeek / 7 * 3);
    const auto check = [] {
        EXPECT_EQ(Quests().CurrentQuests().size(), std::size_t(kQuests));
        EXPECT_EQ(Quests().Data().Quests().size(), std::size_t(kQuests + 1));
        EXPECT_NEAR(double(Quests().Data().GetRemainingTime()), kWeek / 7 * 4, 15);
        EXPECT_EQ(Homes().Challenge().Data().Progress(), 5);
        EXPECT_EQ(Quests().GetQuestsOrdered().front(), &Levels());
    };
    check();
    Features().DisableFeature(Quests());
    Quests().DEBUG_CreateNotificationForOneDay();  // testers find nothing behind their buttons
    game.PassSeconds(0.1);
    Features().EnableFeature(Quests(), 1);
    check();
    ASSERT_TRUE(Quests().ClaimQuest(Levels()));
    EXPECT_EQ(Quests().GetQuestsOrdered().back(), &Levels());
}

TEST_F(QuestsTest, StayOffWithoutAGoalOrAReward) {
    const RunningGame game;
    const auto configure = [](std::string_view quest) {
        Features().DisableFeature(Quests());
        ModelProcessor::ProcessConfigModelData(fmt::format(
            R"([{{"name": "Reward", "structure": {{}}, "items": [{{"id": "coins", "type": "Coins", "amount": 1}}]}},
                {{"name": "ChallengeDef", "structure": {{}}, "items": [{{"id": "goal", "type": "BeatLevels"}}]}},
                {{"name": "QuestsFinalReward", "structure": {{}}, "items": [{{"id": "chest", "reward": ["coins"]}}]}},
                {{"name": "QuestsInfo", "structure": {{}}, "items": [{{"id": "quest", {}}}]}},
                {{"name": "Quests", "structure": {{}}, "items": [
                    {{"id": "default", "quests": ["quest"], "finalReward": "chest"}}]}}])",
            quest));
        ModelProcessor::ValidateModelReferences();
    };
    configure(R"("challengeType": "goal", "reward": "coins")");
    Features().EnableFeature(Quests(), 1);
    EXPECT_TRUE(Quests().IsEnabled());
    for (const char* blank : {R"("challengeType": "goal")", R"("reward": "coins")"}) {
        configure(blank);
        EXPECT_THROW(Quests().Enable(), std::runtime_error) << blank;
    }
}

TEST_F(QuestsTest, LastNoLongerThoughTheClockWasAhead) {
    const TemporaryFolder folder;
    constexpr double kToday = 1700000000;
    RunningGame(folder.path, kToday + 52 * kWeek).Quit();
    const RunningGame game(folder.path, kToday);
    EXPECT_NEAR(double(Quests().Data().GetRemainingTime()), kWeek, 5);
}

TEST_F(QuestsTest, GoOnWhenAClockThatAnEmptyBatterySetBackIsRightAgain) {
    const TemporaryFolder folder;
    constexpr double kToday = 1700000000;
    for (const auto& [start, left] :
         {std::pair(kToday, kWeek), {kToday - 52 * kWeek, kWeek}, {kToday + 1000, kWeek - 1000}}) {
        RunningGame game(folder.path, start);
        EXPECT_NEAR(double(Quests().Data().GetRemainingTime()), left, 15);
        game.Quit();
    }
}

TEST_F(QuestsTest, PayOnceThoughTheGameIsKilledAtAnyMoment) {
    const TemporaryFolder folder;
    int coins = 0;
    {
        RunningGame game(folder.path);
        EXPECT_FALSE(Quests().ClaimQuest(Homes()));
        EXPECT_FALSE(Quests().AddFinalChestRewards());
        Quests().DEBUG_CompleteAllQuests();
        coins = Coins(game);
        game.Quit();
    }
    const auto paid = [](bool isPaid, int reward) { return isPaid ? reward : 0; };
    for (const int framesToLive : {0, 1, 2, 4, 0, 3}) {
        RunningGame game(folder.path);
        const int expected = coins + paid(Homes().State() == EQuestState::CLAIMED, kForHomes) +
                             paid(Levels().State() == EQuestState::CLAIMED, kForLevels) +
                             paid(Quests().Data().ClaimedFinalReward(), kInChest);
        ASSERT_EQ(Coins(game), expected);
        game.PassSeconds(6);  // by then it saves what changes
        if (!Quests().ClaimQuest(Homes()) && !Quests().ClaimQuest(Levels())) Quests().AddFinalChestRewards();
        for (int frame = 0; frame < framesToLive; ++frame) game.PassSeconds(1 / 60.0);
    }
    RunningGame game(folder.path);
    Quests().ClaimQuest(Homes());
    Quests().ClaimQuest(Levels());
    Quests().AddFinalChestRewards();
    EXPECT_EQ(Coins(game), coins + kForHomes + kForLevels + kInChest);
    EXPECT_FALSE(Quests().ClaimQuest(Homes()));
    EXPECT_FALSE(Quests().AddFinalChestRewards());
    EXPECT_EQ(Coins(game), coins + kForHomes + kForLevels + kInChest);
}

TEST_F(QuestsTest, EndBeforeThePlayersEyes) {
    VisitedCity city;
    Quests().DEBUG_CompleteAllQuests();
    EXPECT_EQ(Interface::Click("Events"), "");
    city.game.PassSeconds(1);
    EXPECT_EQ(Interface::Click("QuestsEventsButton"), "");
    city.game.PassSeconds(3);
    city.game.SkipSeconds(kWeek);
    city.game.PassSeconds(2);
    EXPECT_NE(Interface::Click("OpenChest"), "");
    EXPECT_NE(Interface::Click("TakeReward"), "");
    EXPECT_TRUE(Quests().Data().ExpiredEventSent());
    const int coins = Coins(city.game);
    EXPECT_FALSE(Quests().ClaimQuest(Homes()));
    EXPECT_FALSE(Quests().AddFinalChestRewards());
    const int homes = Homes().Challenge().Data().Progress();
    Homes().Challenge().DEBUG_Progress(1);
    EXPECT_EQ(Homes().Challenge().Data().Progress(), homes);

    city.game.SkipSeconds(-kWeek / 2);  // that clock was ahead
    EXPECT_TRUE(Quests().AddFinalChestRewards());
    city.game.SkipSeconds(2 * kWeek);
    EXPECT_TRUE(Quests().ClaimQuest(Homes()));
    EXPECT_EQ(Coins(city.game), coins + kInChest + kForHomes);
}

// What comes near the goal is told of, and what jumps beyond it is only done.
TEST_F(QuestsTest, AreToldOfOnTheMainScreenWhichIsFreeAfterwards) {
    VisitedCity city;
    auto& main = *UiSystem::GetStackedUiScreen<MainScreen>();
    const auto isFree = [&] { return UiSystem::GetTopScreen() == &main && UiSystem::Instance()->IsAtRest(); };
    const int goal = Citizens().Challenge().Data().Goal();
    const auto welcome = [](int people) { Broker::Publish(GlobalGameMessages::AddCitizensMessage{people}); };
    const auto visit = [&] {
        main.ExecuteCommandQueue(0.1f);
        city.game.PassSeconds(0.5);
        return main.PlayPanel().PausedEventsCQ();  // the others wait for its tooltip
    };
    city.game.PassUntil(isFree);
    const int before = Citizens().Challenge().Data().Progress();
    welcome(goal / 2 - before);
    EXPECT_FALSE(visit());
    welcome(goal / 2 - 1);
    EXPECT_TRUE(visit());
    city.game.PassSeconds(6);
    EXPECT_TRUE(isFree());
    EXPECT_FALSE(visit());

    welcome(1);
    EXPECT_TRUE(visit());
    city.game.PassUntil([] { return UiSystem::GetStackedUiScreen<QuestsScreen>(); });
    city.game.PassSeconds(2);
    EXPECT_EQ(Interface::Click("CloseButton"), "");
    city.game.PassUntil(isFree);
    EXPECT_FALSE(main.PlayPanel().PausedEventsCQ());

    Homes().Challenge().DEBUG_Progress(100);
    EXPECT_FALSE(visit());
    EXPECT_EQ(Homes().State(), EQuestState::COMPLETED);

    Levels().Challenge().ForceComplete();  // and the quests are switched off in the middle
    EXPECT_TRUE(visit());
    Features().DisableFeature(Quests());
    city.game.PassSeconds(2);
    EXPECT_TRUE(isFree());
    EXPECT_FALSE(main.PlayPanel().PausedEventsCQ());
}
