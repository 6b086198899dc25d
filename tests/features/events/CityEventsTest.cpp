/*
 * Runs the events that happen over the city: balloons with a chest, the thief, and the moves
 * earned by resting. The tests wait until the event's object appears in the world, tap it directly
 * or through real input, and compare coins and saved data before and after. Time is moved in two
 * ways: PassSeconds lets the game play, while SkipSeconds moves the clock, also backwards, to see
 * that a wrong clock neither pays twice nor makes the player wait too long. Several tests end by
 * switching the feature off in the middle and checking that the main screen can still be used.
 */
#include "city/CityController.h"
#include "city/grid/CityCamera.h"
#include "core/messages/GlobalGameMessages.h"
#include "economy/currencies/CoinsData.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/drawables/SpriteRenderer.h"
#include "engine/streams/Broker.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Interface.h"
#include "features/events/balloon_reward/BalloonReward.h"
#include "features/events/balloon_reward/BalloonRewardFeature.h"
#include "features/events/catch_the_thief/CatchTheThiefFeature.h"
#include "features/events/catch_the_thief/Thief.h"
#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"
#include "features/events/fruit_levels/FruitBuilding.h"
#include "features/events/resting_bonus/RestingBonusFeature.h"
#include "game/features/FeaturesSystem.h"
#include "tests/city/VisitedCity.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

namespace {
struct CityEventsTest : testing::Test {
    using RestingBonusFeature = RestingBonus::RestingBonusFeature;

    static FeaturesSystem& Features() { return *ServiceLocator::GetService<FeaturesSystem>(); }
    static BalloonRewardFeature& Balloons() { return *Features().GetFeature<BalloonRewardFeature>(); }
    static CatchTheThiefFeature& Thieves() { return *Features().GetFeature<CatchTheThiefFeature>(); }
    static RestingBonusFeature& Resting() { return *Features().GetFeature<RestingBonusFeature>(); }
    static int Coins(const RunningGame& game) { return game.Player().CoinsData().Coins(); }

    // The player can leave for the events and come back.
    static std::string WhatStandsBeforeTheCity(RunningGame& game) {
        // An empty answer means the city is free. Otherwise it names the type of the screen on
        // top, or gives the reason why the Events button refused, so a failed check tells what was
        // in the way.
        if (!dynamic_cast<MainScreen*>(UiSystem::GetTopScreen())) return TypeNameOf(*UiSystem::GetTopScreen());
        const std::string refusal = Interface::Click("Events");
        game.PassSeconds(1);
        Interface::Click("Play");
        game.PassSeconds(1);
        return refusal;
    }

    // A chest may hold other rewards as well; they count as 0 here because the tests compare coins
    // alone.
    static int CoinsIn(const std::vector<RewardDefinition>& rewards) {
        int coins = 0;
        for (const RewardDefinition& reward : rewards) coins += reward.Type == ERewardType::Coins ? reward.Amount : 0;
        return coins;
    }

    static SceneObject& HoldBunch() {
        // Without its movement the bunch stays where a test puts it. The balloons must have
        // appeared before this is called, since both lookups are dereferenced at once.
        World::FindFirst<BallonMovement>()->SetEnabled(false);
        return *World::FindFirst<BalloonReward>()->Owner().Find("Bunch");
    }

    static void Pop(RunningGame& game) {
        // The additional tap falls on a bunch that is already popped and must do no harm.
        for (int tap = 0; tap < 4; ++tap) {  // one more than there are
            World::FindFirst<BalloonReward>()->OnClick();
            game.PassSeconds(0.2);
        }
        EXPECT_FALSE(UiSystem::GetStackedUiScreen<MainScreen>()->IsPlayerFree());  // no pop-up comes while it falls
        game.PassSeconds(4);
    }
};
}  // namespace

TEST_F(CityEventsTest, BalloonsGiveTheirFirstChestAndLaterOnesForAVideo) {
    VisitedCity city(11);
    auto& game = city.game;
    game.PassUntil([] { return World::FindFirst<BalloonReward>(); });
    // The reward is read before the pop, because a later bunch carries a different one.
    const int before = Coins(game), first = CoinsIn(Balloons().Data().Rewards());
    Pop(game);
    EXPECT_EQ(Coins(game), before + first);  // before it is opened
    EXPECT_EQ(Interface::Click("Open"), "");
    game.PassSeconds(8);
    EXPECT_EQ(Interface::Click("Claim"), "");
    game.PassSeconds(6);
    // Claiming shows what was already paid when the chest fell, so the sum must not grow again.
    EXPECT_EQ(Coins(game), before + first);
    EXPECT_FALSE(World::FindFirst<BalloonReward>());

    // Left closed, it is lost, and the next ones carry another.
    const auto waitForNext = [&] {
        game.SkipSeconds(10800);
        game.PassUntil([] { return World::FindFirst<BalloonReward>(); });
        game.PassSeconds(1);
    };
    waitForNext();
    Pop(game);
    EXPECT_EQ(Interface::Click("CloseButton"), "");
    game.PassSeconds(2);
    EXPECT_EQ(Coins(game), before + first);
    // The chest that was closed unopened isn't counted, so this stays at 1 from the first one, and
    // no current balloon is left over.
    EXPECT_EQ(Balloons().Data().CollectedBalloons(), 1);
    EXPECT_FALSE(Balloons().Data().CurrentBalloon());

    waitForNext();
    const int later = CoinsIn(Balloons().Data().Rewards());
    Pop(game);
    // The chest needs time to land before it offers the video, so the click is repeated until it
    // is taken.
    game.PassUntil([] { return Interface::Click("OpenByVideo").empty(); });
    game.PassSeconds(16);
    EXPECT_EQ(Coins(game), before + first + later);  // whatever happens to the game now
    game.SkipSeconds(10800);                         // the next ones wait until he has looked at it
    game.PassSeconds(1);
    EXPECT_FALSE(World::FindFirst<BalloonReward>());
    EXPECT_EQ(Interface::Click("Claim"), "");
    game.PassSeconds(6);
    EXPECT_EQ(Coins(game), before + first + later);
    EXPECT_EQ(Balloons().Data().CollectedBalloons(), 2);
    // Their wait ran out while the chest was open, so the next balloons come as soon as it has
    // been claimed.
    EXPECT_TRUE(World::FindFirst<BalloonReward>());

    game.SkipSeconds(-86400);  // that clock was ahead
    waitForNext();
    // Switched off with balloons in the air: they have to vanish and leave nothing that blocks the
    // main screen.
    Features().DisableFeature(Balloons());
    game.PassSeconds(0.1);
    EXPECT_FALSE(World::FindFirst<BalloonReward>());
    EXPECT_EQ(WhatStandsBeforeTheCity(game), "");
}

TEST_F(CityEventsTest, BalloonsBeforeTheMarketsSignGetTheTap) {
    VisitedCity visit(11);
    auto& game = visit.game;
    auto& fruits = *Features().GetFeature<BonusFruitLevelsFeature>();
    // A running cooldown is what gives the market's sign its Refresh button.
    fruits.StartCooldown();
    Features().DisableFeature(Thieves());  // he may run past
    auto& city = *World::FindFirst<CityController>();
    city.BuildDebug(*fruits.FruitBuildingDefinition());
    game.PassUntil([] { return World::FindFirst<BalloonReward>() && World::FindFirst<FruitBuildingTooltipUI>(); });
    const Vec3 market = World::FindFirst<FruitBuildingInteractions>()->Owner().Position();
    city.Camera().SetFocus(market, CityCamera::kDefaultZoom, false);
    SceneObject& bunch = HoldBunch();
    const auto tapSign = [&game] {
        const SceneObject& sign = World::FindFirst<FruitBuildingTooltipUI>()->Owner();
        // Presses the point on the screen instead of clicking the button by name, so that whatever
        // lies in front there receives the tap.
        Input::Press(0, Interface::ScreenRect(RectTransform::Of(*sign.Find("CooldownRV/Refresh"))).Center());
        Input::Release(0);
        game.PassSeconds(0.5);
    };

    // Straight above the market the balloons cover the sign: the tap bursts one, and the cooldown
    // goes on.
    bunch.SetPosition(market + Vec3(0, 2, 0));
    game.PassSeconds(0.5);
    tapSign();
    EXPECT_EQ(Balloons().Data().ExplodedBalloons(), 1);
    EXPECT_FALSE(fruits.IsBonusLevelReady());

    // Six units to the side the sign is uncovered. The same tap now starts the video, which makes
    // the level ready, and the number of burst balloons stays 1.
    bunch.SetPosition(market + Vec3(6, 2, 0));
    game.PassSeconds(0.5);
    tapSign();
    game.PassSeconds(16);  // a video
    EXPECT_EQ(Balloons().Data().ExplodedBalloons(), 1);
    EXPECT_TRUE(fruits.IsBonusLevelReady());
}

TEST_F(CityEventsTest, TheChestThatFallsStaysInView) {
    VisitedCity visit(11);
    auto& game = visit.game;
    game.PassUntil([] { return World::FindFirst<BalloonReward>(); });
    const SceneObject& bunch = HoldBunch();
    const int clouds = Assets::Get<Material>("city/land/CloudLook")->queue;  // drift below it
    // A higher queue is drawn later, so the chest has to be above that of the clouds to be seen in
    // front of them.
    EXPECT_GT(bunch.Find("Look/Chest")->GetComponent<SpriteRenderer>()->Queue(), clouds);
    CityCamera& view = World::FindFirst<CityController>()->Camera();
    const auto height = [&] {  // on the screen
        return view.Camera().WorldToScreenPoint(bunch.Find("Look/Chest")->Position()).y / Input::ScreenSize().y;
    };
    Vec3 above;
    const Vec2 start(view.Camera().WorldToScreenPoint(bunch.Position()));
    // Finds the ground 0.35 of the screen's height above the bunch. With the view centred there,
    // the bunch sits at roughly 0.5 - 0.35 = 0.15 of the height, low enough for a falling chest to
    // leave the view.
    ASSERT_TRUE(view.GroundCast(start + Input::ScreenSize() * Vec2(0, 0.35f), above));
    view.SetFocus(above, CityCamera::kDefaultZoom, false);
    EXPECT_LT(height(), 0.2f);
    // Three taps burst the whole bunch at once; a second later the chest must still be higher than
    // 0.15, though it began below 0.2.
    for (int tap = 0; tap < 3; ++tap) World::FindFirst<BalloonReward>()->OnClick();
    game.PassSeconds(1);
    EXPECT_GT(height(), 0.15f);  // above the buttons
}

TEST_F(CityEventsTest, ThiefPaysOnceAndComesAgainAfterAWhile) {
    VisitedCity city(14);
    auto& game = city.game;
    int told = 0;
    const auto counts = Broker::On<GlobalGameMessages::ThiefCaughtMessage>().Subscribe([&told] { ++told; });
    game.PassUntil([] { return World::FindFirst<Thief>(); });
    game.PassSeconds(2);
    const int before = Coins(game);
    World::FindFirst<Thief>()->OnClick();
    game.PassSeconds(1);
    EXPECT_EQ(Interface::Click("Fine"), "");
    // A second verdict after the first: its answer is ignored, and together they must pay 40 once
    // and send one message.
    Interface::Click("Arrest");
    game.PassSeconds(4);
    EXPECT_EQ(Coins(game), before + 40);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(WhatStandsBeforeTheCity(game), "");
    EXPECT_FALSE(Thieves().Data().CanSpawn(7200));
    // With the clock set back a day, the 7200 seconds count from the new time. If the old time
    // were kept, he would stay away for 86400 + 7200 seconds.
    game.SkipSeconds(-86400);
    EXPECT_FALSE(Thieves().Data().CanSpawn(7200));
    game.SkipSeconds(7200);
    EXPECT_TRUE(Thieves().Data().CanSpawn(7200));

    // Switched off while he is being judged.
    Thieves().SpawnThief();
    World::FindFirst<Thief>()->OnClick();
    game.PassSeconds(1);
    // Nobody has judged him yet, so no coins are added, and his screen must not stay in front of
    // the city.
    Features().DisableFeature(Thieves());
    game.PassSeconds(2);
    EXPECT_EQ(Coins(game), before + 40);
    EXPECT_EQ(WhatStandsBeforeTheCity(game), "");
}

TEST_F(CityEventsTest, ThiefIsCaughtOnlyWhereHeIsSeen) {
    VisitedCity city(14);
    city.game.PassUntil([] { return World::FindFirst<Thief>(); });
    SceneObject& thief = World::FindFirst<Thief>()->Owner();
    thief.SetPosition({0, 0, 1.4f});  // before the camera behind the city's, which stands in the middle of the world
    // Aims 0.8 above his position, at his body and not at the ground under him.
    const auto seen = Vec2(Camera::Main()->WorldToScreenPoint(thief.Position() + Vec3(0, 0.8f, 0)));
    EXPECT_EQ(EventSystem::InScene(seen), &thief);
    // A point far to the right of him must hit nothing, so his reach doesn't spread over the
    // screen.
    EXPECT_EQ(EventSystem::InScene(Input::ScreenSize() * Vec2(0.9f, 0.5f)), nullptr);
}

TEST_F(CityEventsTest, RestEarnsMovesForWholePeriodsAway) {
    const TemporaryFolder folder;
    constexpr int kGrace = 3600, kEach = 7200, kMost = 5;
    RunningGame game(folder.path);
    // Switching the feature off and on lets the test begin with fresh data.
    Features().DisableFeature(Resting());
    Features().EnableFeature(Resting(), 1);
    // Losing and regaining the focus marks the absence. The moves add up from one absence to the
    // next until they are given.
    const auto beAway = [&](int seconds) {
        Resting()._OnApplicationFocus(false);
        game.SkipSeconds(seconds);
        Resting()._OnApplicationFocus(true);
        return Resting().Data().MovesToGive();
    };
    // The grace comes off first and then whole periods count: 10795 - 3600 = 7195 is short of 7200
    // and earns 0. The next absence leaves 21595, which is 2 periods and not 3.
    EXPECT_EQ(beAway(kGrace + kEach - 5), 0);
    EXPECT_EQ(beAway(kGrace + 3 * kEach - 5), 2);
    EXPECT_EQ(beAway(-10 * kEach), 2);
    EXPECT_EQ(beAway(10 * kEach), 2);  // that time was counted before
    // Six more periods on top of the 2 make 8.
    EXPECT_EQ(beAway(kGrace + 6 * kEach + 5), 8);
    // Of the 8 saved moves 5 are given, which is the most, and the other 3 are dropped with them.
    Resting().GiveExtraMoves();
    EXPECT_EQ(Resting().ExtraMoves(), kMost);
    EXPECT_EQ(Resting().Data().MovesToGive(), 0);
    beAway(-365 * 86400);  // that clock was ahead
    // After the jump back, a day of this absence isn't paid. What is left is 3600 + 7200 + 5
    // seconds, which is the grace and one period.
    EXPECT_EQ(beAway(86400 + kGrace + kEach + 5), 1);
}
