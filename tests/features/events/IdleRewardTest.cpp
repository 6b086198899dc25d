/*
 * Collects the idle reward by its button, again after its cooldown, and through clock changes,
 * then switches the feature off. Two more tests interrupt its first presentation, by a reload of
 * the city and by switching the feature off and on, and check that it still appears or at least
 * doesn't lock the main screen. They reset the saved data first, since the presentation is meant
 * for a player who hasn't had it.
 */
#include "economy/currencies/CoinsData.h"
#include "engine/ui/Interface.h"
#include "features/events/idle_reward/IdleReward.h"
#include "features/events/idle_reward/IdleRewardFeature.h"
#include "game/boot/GameLoadingSystem.h"
#include "game/features/FeaturesSystem.h"
#include "tests/city/VisitedCity.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

namespace {
IdleRewardFeature& Idle() { return *ServiceLocator::GetService<FeaturesSystem>()->GetFeature<IdleRewardFeature>(); }
}  // namespace

TEST(IdleReward, PaysOnceForEachWait) {
    VisitedCity city(10);
    auto& game = city.game;
    const auto coins = [&] { return game.Player().CoinsData().Coins(); };
    const int before = coins(), each = Idle().GetRewardedCoins();
    Idle().ShowIdleReward();
    game.PassSeconds(0.5);
    // The button can still be pressed while the coins fly, but three taps must pay a single
    // reward.
    for (int tap = 0; tap < 3; ++tap) {  // while they fly
        Interface::Click("Ready");
        game.PassSeconds(0.2);
    }
    EXPECT_EQ(coins(), before + each);
    game.PassSeconds(3);
    // Any answer but an empty one is a refusal: the next wait has just begun.
    EXPECT_NE(Interface::Click("Ready"), "");

    game.SkipSeconds(double(Idle().CurrentCooldown()));
    EXPECT_FALSE(Idle().CanCollectIdleReward());  // exactly as long isn't long enough
    game.SkipSeconds(1);
    game.PassSeconds(1.5);
    EXPECT_EQ(Interface::Click("Ready"), "");
    game.PassSeconds(0.1);
    EXPECT_EQ(coins(), before + 2 * each);

    // A clock that was ahead costs one wait, a video saves it, and the next video takes its time.
    game.SkipSeconds(-30 * 86400);
    // The clock fell back 30 days, yet what remains is one full cooldown and not 30 days more.
    EXPECT_EQ(Idle().CurrentCooldown(), Idle().Cooldown());
    Idle().ResetCooldown();
    EXPECT_TRUE(Idle().CanCollectIdleReward());
    // Collecting begins a new wait, and the video that skipped the last one has its own cooldown,
    // which must run out first.
    Idle().RewardCollected();
    EXPECT_FALSE(Idle().CanCooldownBeRefreshed());
    game.SkipSeconds(double(Idle().RefreshCooldown() + 1));
    EXPECT_TRUE(Idle().CanCooldownBeRefreshed());

    ServiceLocator::GetService<FeaturesSystem>()->DisableFeature(Idle());
    game.PassSeconds(0.1);
    EXPECT_FALSE(World::FindFirst<IdleReward>());
}

TEST(IdleReward, IsPresentedInTheNextCityToWhoLeftThisOneTooSoon) {
    VisitedCity city(10);
    Idle().Data().Reset();
    Idle().StartTutorial();
    // The city is replaced before the presentation has run, so the new one has to take it up by
    // itself.
    ServiceLocator::GetService<GameLoadingSystem>()->ReloadGame(EInitialState::City);
    city.game.PassSeconds(20);
    EXPECT_TRUE(World::FindFirst<IdleReward>());
}

// A command without a city would hide all buttons and wait for coins that never come.
TEST(IdleReward, LocksNobodyInWhenItIsSwitchedOffAndOnBeforeItIsPresented) {
    VisitedCity city(10);
    Idle().Data().Reset();
    Idle().StartTutorial();
    auto& features = *ServiceLocator::GetService<FeaturesSystem>();
    features.DisableFeature(Idle());
    features.EnableFeature(Idle(), 1);
    // Runs whatever the main screen still has queued from before the switch. The Shop button must
    // answer afterwards, which shows that the buttons weren't left hidden.
    UiSystem::GetStackedUiScreen<MainScreen>()->ExecuteCommandQueue(0);
    city.game.PassSeconds(5);
    EXPECT_EQ(Interface::Click("Shop"), "");
}
