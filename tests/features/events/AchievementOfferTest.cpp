#include "economy/currencies/CoinsData.h"
#include "engine/assets/Template.h"
#include "engine/ui/Interface.h"
#include "engine/ui/graphics/Label.h"
#include "features/events/achievement_offer/AchievementOfferBuyScreen.h"
#include "features/events/achievement_offer/AchievementOfferData.h"
#include "features/events/achievement_offer/AchievementOfferFeature.h"
#include "features/events/achievement_offer/AchievementOfferScreens.h"
#include "features/events/achievement_offer/AchievementOfferTicketCounter.h"
#include "features/events/achievement_offer/AchievementOfferTooltip.h"
#include "features/season/piggy_bank/PiggyBankData.h"
#include "game/features/FeaturesSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "services/sdk/store/LocalStore.h"
#include "tests/RunningGame.h"
#include "tests/city/KnownCity.h"
#include "tests/city/VisitedCity.h"
#include "tests/features/events/StopDuels.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

namespace {
constexpr int kTickets = 10, kFirstLevel = 25, kOfferedCoins = 7000;
constexpr double kDay = 86400;

AchievementOfferFeature& Offer() {
    return *ServiceLocator::GetService<FeaturesSystem>()->GetFeature<AchievementOfferFeature>();
}
AchievementOfferData& Data() { return Offer().Data(); }
template <class Screen>
bool IsShown() {
    return UiSystem::GetStackedUiScreen<Screen>();
}

// A player who knows the tickets looks at his city.
struct AchievementOfferTest : testing::Test {
    AchievementOfferTest() {
        RunningGame game(folder.path);
        game.Player().PlayerProgressionData().SetCurrentLevel(kFirstLevel);
        KnowCity();
        game.Player().PiggyBankData().SetCanBeShown(true);
        Data().SetNeedsToShowOnBoarding(false);
        Data().SetTicketsToGive(0);
        game.Quit();
    }
    static void Unlock() {
        Data().SetTicketsToGive(kTickets);
        Data().GiveTickets();
    }
    static void Click(RunningGame& game, const char* button) {
        game.PassUntil([button] { return Interface::Click(button).empty(); });
        game.PassSeconds(1);
    }
    TemporaryFolder folder;
};
}  // namespace

TEST_F(AchievementOfferTest, GivesTicketsForTheLevelThatWasReachedLast) {
    RunningGame game(folder.path);
    StopDuels();
    auto& levels = game.Player().PlayerProgressionData();
    const auto reach = [&](int level) {
        levels.SetLevel(level);
        return Data().TicketsToGive();
    };
    const struct {
        int level, tickets;
    } cases[] = {{10, 2}, {8, 1}, {20, 3}, {9, 1}};  // a hard one, a normal one, a very hard one
    for (const auto& [level, tickets] : cases) EXPECT_EQ(reach(level), tickets) << level;
    Unlock();
    EXPECT_EQ(reach(20), 0);
}

TEST_F(AchievementOfferTest, LastsForADayWhateverTheClocksDo) {
    RunningGame game(folder.path);
    StopDuels();
    Unlock();
    EXPECT_TRUE(Data().IsNews());
    Data().SetShowBadgeIfNeeded(false);
    EXPECT_FALSE(Data().IsNews());
    game.SkipSeconds(kDay - 1700);
    EXPECT_TRUE(Data().IsNews());  // once more before it ends
    game.SkipSeconds(1700);
    EXPECT_EQ(Data().Tickets(), 0);
    EXPECT_FALSE(Data().HasExpirationDate());

    Unlock();
    game.SkipSeconds(-400 * kDay);  // the clock had been ahead
    EXPECT_EQ(Data().GetRemainingTime(), kDay);
    game.SkipSeconds(400 * kDay + 3600);  // an empty battery had set it back
    EXPECT_EQ(Data().GetRemainingTime(), kDay - 3600);
    game.SkipSeconds(kDay);
    EXPECT_FALSE(Data().OfferUnlocked());

    Data().SetTicketsToGive(kTickets - 1);
    Data().GiveTickets();
    Data().SetSettings(kTickets - 1, int(kDay));  // fewer are asked for now
    game.PassSeconds(1);
    EXPECT_TRUE(Data().OfferUnlocked());
    EXPECT_EQ(Data().GetRemainingTime(), kDay - 1);
}

// The tickets fly in, what they unlocked is shown and bought, and the game is killed while it is still being shown.
TEST_F(AchievementOfferTest, IsSoldOnceForEachRoundOfTickets) {
    {
        RunningGame game(folder.path);
        StopDuels();
        const int coins = game.Player().CoinsData().Coins();
        game.PassSeconds(5);
        Data().SetTicketsToGive(kTickets);
        Offer().ExecuteMainCommand();
        game.PassUntil(IsShown<AchievementOfferBuyScreen>);
        game.PassSeconds(2);
        LocalStore::Find()->nextFailure = TamberPurchaseFailureReason::PaymentDeclined;
        Click(game, "Buy");
        game.PassSeconds(2);
        Click(game, "Ok");  // read the bad news
        EXPECT_FALSE(IsShown<AchievementOfferBuyScreen>());
        EXPECT_TRUE(Data().OfferUnlocked());

        Offer().ExecuteMainCommand();
        game.PassSeconds(1);
        Click(game, "Events");
        Click(game, "AchievementOfferEventsButton");
        Click(game, "Buy");
        game.PassUntil([&] { return game.Player().CoinsData().Coins() == coins + kOfferedCoins; });
        EXPECT_FALSE(Data().OfferUnlocked());
        game.PassSeconds(0.3);
    }
    RunningGame game(folder.path);
    StopDuels();
    EXPECT_EQ(Data().Tickets(), 0);
    game.PassUntil(IsShown<AchievementOfferOnBoardingPopup>);  // and a new round begins
    Click(game, "Continue");
    game.PassSeconds(1);
    EXPECT_EQ(Interface::Click("Shop"), "");  // the main screen is free
}

TEST(AchievementOfferRoundTest, BeginsWhileThereAreNewLevels) {
    constexpr int kBeyondAll = 1000;
    for (const auto& [level, begins] : {std::pair(kFirstLevel, true), {kBeyondAll, false}}) {
        VisitedCity visit(level);
        StopDuels();
        visit.game.PassSeconds(5);
        EXPECT_EQ(IsShown<AchievementOfferOnBoardingPopup>(), begins) << level;
    }
}

TEST_F(AchievementOfferTest, CountsNewTicketsWhenTheyArrive) {
    RunningGame game(folder.path);
    StopDuels();
    game.PassSeconds(5);
    Data().SetTicketsToGive(3);
    Offer().ExecuteMainCommand();
    const auto text = [] {
        return World::FindFirst<AchievementOfferTooltip>()->Owner().GetComponentWithin<Label>()->ShownText();
    };
    game.PassSeconds(1.5);
    EXPECT_EQ(text(), "0/10");
    game.PassSeconds(1);
    EXPECT_EQ(text(), "3/10");
}

TEST_F(AchievementOfferTest, MayBeSwitchedOffAtAnyMoment) {
    for (const float moment : {0.5f, 2.f, 5.f}) {  // a ticket shines, flies, and has unlocked the offer
        RunningGame game(folder.path);
        StopDuels();
        game.PassSeconds(5);
        Data().SetTicketsToGive(kTickets);
        Offer().ExecuteMainCommand();
        game.PassSeconds(moment);
        ServiceLocator::GetService<FeaturesSystem>()->DisableFeature(Offer());
        game.PassSeconds(3);
        EXPECT_EQ(Interface::Click("Shop"), "") << moment;
    }
}

TEST_F(AchievementOfferTest, MayEndWhileItsTicketsFlyIntoAPhoneThatFallsAsleep) {
    RunningGame game(folder.path);
    StopDuels();
    game.PassSeconds(5);
    Data().SetTicketsToGive(kTickets);
    Offer().ExecuteMainCommand();
    game.PassSeconds(0.5);
    game.SkipSeconds(2 * kDay);
    game.PassSeconds(3);
    EXPECT_FALSE(Data().OfferUnlocked());
    EXPECT_EQ(Interface::Click("Shop"), "");
}

// A screen may take them in; here the main screen does.
TEST_F(AchievementOfferTest, ShowsItsTicketsInACounterOfAnyScreen) {
    RunningGame game(folder.path);
    StopDuels();
    SceneObject& screen = UiSystem::GetStackedUiScreen<MainScreen>()->Owner();
    SceneObject& made = Assets::Get<Template>("screens/achievement_offer/TicketCounter")->Instantiate(&screen);
    auto& counter = *made.GetComponent<AchievementOfferTicketCounter>();
    const auto text = [&] { return made.GetComponentWithin<Label>()->ShownText(); };
    counter.Init(Data(), screen, {});
    EXPECT_FALSE(made.IsActiveSelf());
    Data().SetTicketsToGive(3);
    Data().GiveTickets();
    bool hasArrived = false;
    counter.ShowTicketAnimation([&] { hasArrived = true; });
    game.PassUntil([&] { return hasArrived; });
    EXPECT_EQ(text(), "3/10");
    Unlock();
    counter.UpdateLabel();
    EXPECT_EQ(text(), "1d");
}

TEST(AchievementOfferBuyScreenTest, WritesTwiceThePriceAsTheStoreDoes) {
    const struct {
        const char *price, *twice;
        float value;
    } cases[] = {{"$4.99", "$9.98", 4.99f},
                 {"4,99 €", "9,98 €", 4.99f},
                 {"R$ 24,90", "R$ 49,80", 24.9f},
                 {"¥600", "¥1200", 600},
                 {"₩6,600", "₩13200", 6600}};
    for (const auto& [price, twice, value] : cases)
        EXPECT_EQ(AchievementOfferBuyScreen::DoublePriceText(price, value), twice);
}
