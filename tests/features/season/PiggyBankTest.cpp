#include "core/remote_config/RemoteSettingsSystem.h"
#include "economy/currencies/CoinsData.h"
#include "engine/input/Input.h"
#include "engine/ui/Interface.h"
#include "engine/ui/controls/Button.h"
#include "features/season/piggy_bank/PiggyBankData.h"
#include "features/season/piggy_bank/PiggyBankFeature.h"
#include "features/season/piggy_bank/PiggyBankLevelWonScreen.h"
#include "features/season/piggy_bank/PiggyBankPurchasePopups.h"
#include "features/season/piggy_bank/PiggyBankScreens.h"
#include "game/features/ABTestUtils.h"
#include "game/features/FeaturesSystem.h"
#include "level/data/LevelInfo.h"
#include "level/data/PlayerProgressionData.h"
#include "services/sdk/store/LocalStore.h"
#include "tests/RunningGame.h"
#include "tests/city/KnownCity.h"
#include "tests/features/events/StopDuels.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/ScreenFactorySystem.h"
#include "ui/screens/UiSystem.h"

using enum PiggyBankFeature::PiggyBankState;

namespace {
constexpr int kFloor = 300, kCap = 500, kDay = 86400;

PiggyBankFeature& Pig() { return *ServiceLocator::GetService<FeaturesSystem>()->GetFeature<PiggyBankFeature>(); }
MainScreen& Main() { return *UiSystem::GetStackedUiScreen<MainScreen>(); }

// A player who has come far enough begins his evening on the main screen. Those of the cohort get videos for the pig.
struct PiggyBankTest : testing::Test {
    void Prepare(int coinsInPig, bool hasVideos = false) {
        RunningGame game(folder.path);
        game.Player().PlayerProgressionData().SetCurrentLevel(21);
        KnowCity();
        game.Player().PiggyBankData().SetCoins(coinsInPig);
        game.Player().PiggyBankData().SetGamesPlayed(100);
        game.PassSeconds(1);
        if (hasVideos) ServiceLocator::GetService<RemoteSettingsSystem>()->DEBUG().SetAbTest("_generous");
        game.PassSeconds(0.5);
        game.Quit();
    }
    static void Click(RunningGame& game, const char* button) {
        game.PassSeconds(0.7);
        EXPECT_EQ(Interface::Click(button), "");
        game.PassSeconds(0.7);
    }
    static void SeePresentation(RunningGame& game) {
        StopDuels();
        game.PassUntil([] { return UiSystem::GetStackedUiScreen<PiggyBankPresentationScreen>(); });
        Click(game, "Continue");
    }
    static void VisitMainScreen(RunningGame& game) {
        Click(game, "Shop");
        Click(game, "Play");
        Main().ExecuteCommandQueue(0.1f);
    }
    static void BreakIt(RunningGame& game) {
        Click(game, "Buy");
        game.PassUntil([] { return UiSystem::GetStackedUiScreen<PiggyBankShopPurchaseSuccessPopup>(); });
    }

    TemporaryFolder folder;
};
}  // namespace

TEST_F(PiggyBankTest, TakesCoinsUpToItsBrim) {
    Prepare(0);
    RunningGame game(folder.path);
    SeePresentation(game);
    const struct {
        int before, added, after, lost;
        PiggyBankFeature::PiggyBankState state;
    } cases[] = {{0, kFloor - 1, kFloor - 1, 0, AlmostEmpty},
                 {kFloor - 1, 1, kFloor, 0, Loaded},
                 {kFloor, kCap - kFloor, kCap, 0, Full},
                 {kCap, 20, kCap, 20, Full},
                 {kCap + 200, 1, kCap, 201, Full}};  // the cap was lowered
    for (const auto& [before, added, after, lost, state] : cases) {
        Pig().Data().SetCoins(before);
        Pig().Data().SetCoinsLost(0);
        Pig().AddCoins(added);
        EXPECT_EQ(Pig().Coins(), after);
        EXPECT_EQ(Pig().Data().CoinsLost(), lost);
        EXPECT_EQ(Pig().State(), state);
    }
}

TEST_F(PiggyBankTest, GetsAllCoinsOfAWonLevelThoughThePlayerGoesOnEarly) {
    Prepare(0);
    RunningGame game(folder.path);
    SeePresentation(game);
    const auto win = [&game] {
        int closed = 0;
        LevelWonScreen* screen = ServiceLocator::GetService<ScreenFactorySystem>()->LevelWonScreen(
            {}, 7, /*starsCount=*/3, [&closed](bool) { ++closed; });
        ASSERT_TRUE(dynamic_cast<ClearScorePiggyBankLevelWonScreen*>(screen));
        game.PassSeconds(0.5);
        screen->Owner().Find("Card/Content/Play")->GetComponent<Button>()->Click();
        EXPECT_EQ(closed, 1);
        UiSystem::CloseScreen<LevelWonScreen>();
        game.PassSeconds(1);
    };
    int earned = 0;
    for (int star = 0; star < 3; ++star) earned += Pig().CoinsEarnedInLevel(star, ABTestUtils::GetLevelLabeling(7));
    win();
    EXPECT_EQ(Pig().Coins(), earned);
    Pig().Data().SetCoins(kCap - 1);
    win();
    EXPECT_EQ(Pig().Coins(), kCap);
    EXPECT_EQ(Pig().Data().CoinsLost(), earned - 1);

    Pig().Data().SetCoins(kFloor);
    Pig().UpdateState();
    ServiceLocator::GetService<ScreenFactorySystem>()->LevelWonScreen({}, 7, /*starsCount=*/3, [](bool) {});
    game.PassSeconds(1.5);
    Click(game, "Bank");
    EXPECT_EQ(Pig().Coins(), kFloor + earned);
    Click(game, "CloseButton");
    game.PassSeconds(10);
    EXPECT_EQ(Pig().Coins(), kFloor + earned);
}

TEST_F(PiggyBankTest, GetsThemAlsoIfTheGameIsKilledBeforeTheyHaveFallen) {
    Prepare(0);
    int earned = 0;
    for (const double seconds : {0.1, 2.2, 9.0}) {
        {
            RunningGame game(folder.path);
            if (earned == 0) SeePresentation(game);
            game.PassSeconds(6);  // by then it saves what changes
            ServiceLocator::GetService<ScreenFactorySystem>()->LevelWonScreen({}, 7, /*starsCount=*/2, [](bool) {});
            for (int star = 0; star < 2; ++star)
                earned += Pig().CoinsEarnedInLevel(star, ABTestUtils::GetLevelLabeling(7));
            game.PassSeconds(seconds);
        }
        RunningGame game(folder.path);
        game.PassSeconds(6);
        EXPECT_EQ(Pig().Coins(), earned);
    }
}

TEST_F(PiggyBankTest, IsPaidOnceThoughTheGameIsKilledAndTheNextComesADayLater) {
    Prepare(320);
    int coins = 0;
    {
        RunningGame game(folder.path);
        SeePresentation(game);
        coins = game.Player().CoinsData().Coins();
        Click(game, "Events");
        Click(game, "PiggyBankEventsButton");
        BreakIt(game);
    }
    RunningGame game(folder.path);
    StopDuels();
    EXPECT_EQ(game.Player().CoinsData().Coins(), coins + 320);
    EXPECT_EQ(Pig().Coins(), 0);
    game.PassSeconds(5);

    Pig().Data().SetTimeNextSecs(GameTime::CurrentGameTimeTimestamp() + 365 * kDay);  // the clock was ahead
    Pig().UpdateState();
    game.SkipSeconds(kDay - 30);
    VisitMainScreen(game);
    EXPECT_TRUE(Pig().IsWaitingNext());
    EXPECT_FALSE(UiSystem::GetStackedUiScreen<PiggyBankPresentationScreen>());
    game.SkipSeconds(30);
    VisitMainScreen(game);
    SeePresentation(game);
    EXPECT_EQ(Pig().State(), AlmostEmpty);
}

// The new pig and the reminder are due at once. Then the reminder comes again, and is answered in every way.
TEST_F(PiggyBankTest, NeverHoldsTheMainScreen) {
    Prepare(kCap, /*hasVideos=*/true);
    RunningGame game(folder.path);
    ASSERT_TRUE(Pig().RVEnabled());
    SeePresentation(game);
    const auto isReminded = [] { return UiSystem::GetStackedUiScreen<PiggyBankBuyScreen>(); };
    const auto isFree = [] { return UiSystem::GetTopScreen() == &Main() && UiSystem::Instance()->IsAtRest(); };
    const auto remindAgain = [&](int coinsInPig) {
        game.PassUntil(isFree);
        game.PassSeconds(1);
        Pig().Data().SetCoins(coinsInPig);
        Pig().Data().SetGamesPlayed(100);
        VisitMainScreen(game);
        game.PassUntil(isReminded);
    };

    game.PassUntil(isReminded);
    Click(game, "CloseButton");

    remindAgain(kCap - 10);
    Click(game, "MoreCoins");
    game.PassUntil([] { return Pig().Coins() == kCap; });
    game.PassSeconds(2);
    LocalStore::Find()->nextFailure = TamberPurchaseFailureReason::PaymentDeclined;
    Click(game, "Buy");
    game.PassSeconds(2);
    Click(game, "Ok");  // read the bad news

    remindAgain(kCap);
    auto& features = *ServiceLocator::GetService<FeaturesSystem>();
    features.DisableFeature(Pig());  // and comes back while its screen would still be there
    features.EnableFeature(Pig(), 1);

    remindAgain(kCap);
    BreakIt(game);
    game.PassSeconds(1);
    Input::Press(0, Input::ScreenSize() / 2.f);
    game.PassSeconds(0.1);
    Input::Release(0);
    game.PassSeconds(1.5);
    Click(game, "Take");
    game.PassUntil(isFree);
    game.PassSeconds(2);
    EXPECT_EQ(Interface::Click("Shop"), "");  // its panels are back
}
