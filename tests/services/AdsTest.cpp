#include <gmock/gmock.h>

#include "economy/currencies/LivesProgressionData.h"
#include "economy/currencies/LivesSystem.h"
#include "economy/currencies/panels/NoMoreLivesScreen.h"
#include "economy/shop/screen/ShopScreen.h"
#include "engine/assets/Web.h"
#include "engine/ui/Interface.h"
#include "services/ads/AdsCommands.h"
#include "services/ads/AdsData.h"
#include "services/ads/AdsSystem.h"
#include "services/ads/NoAdsScreen.h"
#include "services/ads/NoAdsScreenController.h"
#include "services/ads/NoLivesScreenRV.h"
#include "services/sdk/TestAds.h"
#include "services/sdk/store/LocalStore.h"
#include "tests/RunningGame.h"
#include "ui/screens/CloseButtonPopup.h"
#include "ui/screens/UiSystem.h"

using Corvex::AdsSystem;

namespace {
constexpr int kBetween = 241;  // seconds

// A player who may see ads: the first day is over.
struct AdsTest : testing::Test {
    AdsTest() {
        game.SkipSeconds(86401);
        game.PassSeconds(kBetween);
    }
    std::string ShowInterstitial() {
        int completions = 0;
        const bool isShown = ads.ShowInterstitialForType(FSType::BeforeRetry, [&] { ++completions; });
        std::string outcome = isShown ? "shown" : completions ? "none" : "not shown";
        game.PassSeconds(0.1);
        EXPECT_EQ(completions, 1);
        return outcome;
    }
    void Click(const char* button) {
        game.PassSeconds(0.7);
        EXPECT_EQ(Interface::Click(button), "");
        game.PassSeconds(0.7);
    }

    RunningGame game;
    AdsSystem& ads = *ServiceLocator::GetService<AdsSystem>();
    AdsData& data = game.Player().AdsData();
};
}  // namespace

TEST_F(AdsTest, ComeBetweenScreensOnlyNowAndThen) {
    EXPECT_EQ(ShowInterstitial(), "shown");
    EXPECT_EQ(ShowInterstitial(), "none") << "too soon";
    game.PassSeconds(kBetween);
    ads.SetDebugForceDisableIntersticials(true);
    EXPECT_EQ(ShowInterstitial(), "none");
    ads.SetDebugForceDisableIntersticials(false);
    ads.ShowRewardedVideo(RvType::GetLive, {});
    game.PassSeconds(0.1);
    EXPECT_EQ(ShowInterstitial(), "not shown") << "the network wants time after a video";
    EXPECT_EQ(data.AdsShownCount(), 1);
    game.PassSeconds(31);
    EXPECT_EQ(ShowInterstitial(), "shown");
    EXPECT_EQ(data.AdsShownCount(), 2);
    EXPECT_FALSE(ads.AdsShown().Get());
}

TEST(AdsGraceTest, NobodySeesThemOnTheFirstDay) {
    RunningGame game;
    game.PassSeconds(kBetween);
    EXPECT_FALSE(ServiceLocator::GetService<AdsSystem>()->CanShowFs(FSType::BeforeRetry));
}

TEST_F(AdsTest, EndForThoseWhoPayForIt) {
    NoAdsScreenController offer;
    NoAdsCommandPresentation command(ads, offer, data, 2);
    EXPECT_FALSE(command.CanExecute());
    data.AddFSShown();
    data.AddFSShown();
    ASSERT_TRUE(command.CanExecute());
    command.Execute();
    EXPECT_EQ(data.AdsShownCount(), 0);
    Click("CloseButton");
    EXPECT_TRUE(command.HasFinished());

    command.Execute();
    LocalStore::Find()->nextFailure = TamberPurchaseFailureReason::PaymentDeclined;
    Click("Buy");
    EXPECT_FALSE(UiSystem::GetStackedUiScreen<NoAdsScreen>());
    Click("Ok");
    ASSERT_TRUE(UiSystem::GetStackedUiScreen<NoAdsScreen>()) << "the offer comes back";
    Click("Buy");
    EXPECT_FALSE(command.HasFinished());
    Click("Take");
    game.PassSeconds(5);
    EXPECT_TRUE(command.HasFinished());
    EXPECT_FALSE(ads.CanShowInterstitial());
}

TEST_F(AdsTest, AnOfferThatTheEndOfALevelClosesComesAgain) {
    NoAdsScreenController offer;
    int closed = 0;
    offer.ShowScreen([&] { ++closed; });
    game.PassSeconds(1);
    UiSystem::CloseScreen<NoAdsScreen>();
    game.PassSeconds(1);
    EXPECT_EQ(closed, 1);

    // So does one whose till is closed before anything was bought.
    offer.ShowScreen([&] { ++closed; });
    LocalStore::Find()->nextFailure = TamberPurchaseFailureReason::PaymentDeclined;
    Click("Buy");
    UiSystem::CloseScreen<ShopScreen>();
    game.PassSeconds(1);
    EXPECT_EQ(closed, 2);
    offer.ShowScreen({});
    EXPECT_TRUE(UiSystem::GetStackedUiScreen<NoAdsScreen>());
}

TEST_F(AdsTest, WhoCantBuyWithoutANetReadsItOverTheOffer) {
    NoAdsScreenController offer;
    offer.ShowScreen({});
    const Ref shown = UiSystem::GetStackedUiScreen<NoAdsScreen>();
    Web::SetOffline(true);
    Click("Buy");
    EXPECT_TRUE(dynamic_cast<NoConnectionPopup*>(UiSystem::GetTopScreen()));
    EXPECT_TRUE(shown) << "it doesn't go and come again";
}

TEST_F(AdsTest, NobodyIsPromisedLivesThatHeHasNoRoomFor) {
    for (const int had : {4, 3}) {
        game.Player().LivesData().SetLives(had, GameTime::CurrentGameTimeTimestamp());
        UiSystem::ShowScreen<NoMoreLivesScreen>();
        Click("Video");
        EXPECT_FALSE(UiSystem::GetStackedUiScreen<NoMoreLivesScreen>());
        EXPECT_EQ(bool(UiSystem::GetStackedUiScreen<NoLivesScreenRV>()), had == 3);
    }
}

TEST_F(AdsTest, VideosGiveLivesAndThenEndlessOnes) {
    auto& lives = *ServiceLocator::GetService<LivesSystem>();
    game.Player().LivesData().SetLives(0, GameTime::CurrentGameTimeTimestamp());
    int closed = 0;
    UiSystem::ShowScreen<NoLivesScreenRV>([&](NoLivesScreenRV& screen) { screen.Init([&] { ++closed; }); });
    TestAds::Find()->isWatchedToItsEnd = false;
    Click("Watch");
    EXPECT_EQ(lives.UsableLives(), 0);
    TestAds::Find()->isWatchedToItsEnd = true;
    Click("Watch");
    EXPECT_EQ(lives.UsableLives(), 3);
    EXPECT_FALSE(lives.HasInfiniteLives());
    Click("Watch");
    EXPECT_TRUE(lives.HasInfiniteLives());
    EXPECT_NE(Interface::Click("Watch"), "");
    Click("KeepPlaying");
    EXPECT_EQ(closed, 1);
}
