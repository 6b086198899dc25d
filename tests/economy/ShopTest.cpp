#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <list>
#include <random>

#include "boosters/BoosterInventory.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/EconomyMessages.h"
#include "economy/currencies/LivesSystem.h"
#include "economy/shop/ShopData.h"
#include "economy/shop/promotions/PromotionsSystem.h"
#include "economy/shop/purchases/PurchaseHistory.h"
#include "economy/shop/purchases/PurchaseSystem.h"
#include "economy/shop/screen/ShopScreen.h"
#include "engine/assets/Preferences.h"
#include "engine/assets/Terms.h"
#include "engine/assets/Web.h"
#include "engine/input/Input.h"
#include "engine/streams/Broker.h"
#include "engine/ui/Interface.h"
#include "engine/ui/controls/Button.h"
#include "hud/Hud.h"
#include "level/data/PlayerProgressionData.h"
#include "services/sdk/Tamberkit.h"
#include "tests/RunningGame.h"
#include "ui/screens/CloseButtonPopup.h"
#include "ui/screens/UiSystem.h"

using namespace Purchases;
using testing::ElementsAre;

namespace {
const TransactionInfo kHere{.location = TransactionLocation::Store, .placement = Tracking::TransactionPlacement::egp};

// A running game in which something is bought, and what came of it.
struct ShopTest : testing::Test {
    SharedProduct Product(std::string_view packageId) const { return promotions.GetProductByPackageId(packageId); }
    int Coins() const { return game.Player().CoinsData().Coins(); }
    const Offer& CurrentOffer() const { return *game.Player().ShopData().CurrentOffer(); }

    void Buy(std::string_view packageId) {
        outcomes.push_back("waits");
        std::string& outcome = outcomes.back();
        listening += purchases.Buy(kHere, Product(packageId))
                         ->Subscribe([&outcome](const SharedProduct& product) { outcome = product->PackageId(); },
                                     [&outcome](const PurchaseException* error) {
                                         outcome = error ? std::string(error->what()) + "!" : "silence";
                                     });
    }
    std::vector<std::string> Outcomes() {
        game.PassSeconds(0.1);
        const std::vector<std::string> all(outcomes.begin(), outcomes.end());
        return outcomes.clear(), all;
    }

    RunningGame game;
    PurchaseSystem& purchases = *ServiceLocator::GetService<PurchaseSystem>();
    PromotionsSystem& promotions = *ServiceLocator::GetService<PromotionsSystem>();
    std::list<std::string> outcomes;
    Subscriptions listening;
};
}  // namespace

// --- products

TEST_F(ShopTest, AnOfferOfAProductIsSoldInItsPlace) {
    ProductPackageDefinition& product = *Product("payer_pack");
    product.ActivateOffer(1);
    EXPECT_FALSE(product.IsOfferActive());
    product.ActivateOffer(0);
    product.Setup(5);
    EXPECT_EQ(product.ProductId(), "mergeball.payer_pack.discount");
    EXPECT_EQ(product.GetLocalizedProductPrice(), "$7.99");
    EXPECT_EQ(product.GetOriginalLocalizedPrice(), "$9.99");
    EXPECT_TRUE(product.IsTimeLimited() && product.IsInAppPurchase());
    product.DeactivateOffer();
    EXPECT_EQ(product.ProductId(), "mergeball.payer_pack");
    EXPECT_FALSE(product.IsTimeLimited());

    Product("FullLives")->ActivateOffer(0);
    EXPECT_FALSE(Product("FullLives")->IsOfferActive());
}

// --- money

TEST_F(ShopTest, MoneyBuysOneProductAfterTheOther) {
    std::vector<std::string> events;
    listening +=
        Broker::On<GlobalGameMessages::EconomyMessages::CoinsReceivedMessage>().Subscribe([&](const auto& got) {
            events.push_back(fmt::format("{} coins for {:.3f} {}", got.amount, got.source.purchaseInfo->localizedPrice,
                                         got.source.purchaseInfo->isoCurrencyCode));
        });
    listening += purchases.ProductPurchased().Subscribe(
        [&](const SharedProduct& product) { events.push_back(product->PackageId() + " is the player's"); });
    listening += purchases.Buy(kHere, Product("bundle_small"))->Subscribe([&](const SharedProduct&) {
        events.push_back(fmt::format("bought with {} coins", Coins()));
    });
    Buy("coins_1000");
    EXPECT_FALSE(purchases.InAppPurchaseInProcess().Get());
    EXPECT_THAT(Outcomes(), ElementsAre("!"));
    // By what they are worth: coins 2, lives 1.8, hammers 0.5, fireworks 0.4.
    EXPECT_THAT(events, ElementsAre("bought with 0 coins", "2000 coins for 2.123 USD", "bundle_small is the player's"));
    EXPECT_FALSE(purchases.InAppPurchaseInProcess().Get());

    Buy("coins_1000");
    EXPECT_THAT(Outcomes(), ElementsAre("coins_1000"));
    EXPECT_EQ(events.at(3), "1000 coins for 1.990 USD");
}

TEST_F(ShopTest, EveryWayToFailGivesNothingAndEnds) {
    using enum TamberPurchaseFailureReason;
    const std::pair<TamberPurchaseFailureReason, const char*> reasons[] = {
        {PurchasingUnavailable, "ID_SHOP_UNAVAILABLE!"},
        {ExistingPurchasePending, "ID_SHOP_PURCHASE_PENDING!"},
        {ProductUnavailable, "ID_SHOP_PRODUCT_UNAVAILABLE!"},
        {SignatureInvalid, "ID_SHOP_INVALID_SIGNATURE!"},
        {UserCancelled, "ID_SHOP_PURCHASE_CANCELLED!"},
        {PaymentDeclined, "ID_SHOP_PAYMENT_DECLINED!"},
        {DuplicateTransaction, "ID_SHOP_DUPLICATED_TRANSACTION!"},
        {IAPValidationFailed, "IAPValidationFailed!"},
        {IAPValidationAbortedEmptyReceipt, "IAPValidationAbortedEmptyReceipt!"},
        {Unknown, "ID_SHOP_UNKNOWN_ISSUE!"}};
    for (const auto& [reason, text] : reasons) {
        LocalStore::Find()->nextFailure = reason;
        Buy("coins_1000");
        EXPECT_THAT(Outcomes(), ElementsAre(text));
        EXPECT_TRUE(Terms::Has(std::string_view(text, strlen(text) - 1))) << text;
        EXPECT_FALSE(purchases.InAppPurchaseInProcess().Get());
    }
    Web::SetOffline(true);
    Buy("coins_1000");
    EXPECT_THAT(Outcomes(), ElementsAre("silence"));
    EXPECT_TRUE(UiSystem::GetStackedUiScreen<NoConnectionPopup>());
    EXPECT_EQ(Coins(), 0);
}

TEST_F(ShopTest, NoTillStandsBeforeThePlayerWithoutANetwork) {
    Web::SetOffline(true);
    EXPECT_FALSE(ShopScreen::OpenTill(kHere));
    EXPECT_TRUE(UiSystem::GetStackedUiScreen<NoConnectionPopup>());
}

TEST_F(ShopTest, WhoHasJustPaidIsKnown) {
    EXPECT_FALSE(PurchaseHistory::IsPayerBonusApply(0));
    Buy("coins_1000");
    Outcomes();
    EXPECT_TRUE(PurchaseHistory::IsPayerBonusApply(0) && PurchaseHistory::IsPayerBonusApply(1));
    EXPECT_FALSE(PurchaseHistory::IsPayerBonusApply(-1));
    game.SkipSeconds(2 * 3600);
    EXPECT_TRUE(PurchaseHistory::IsPayerBonusApply(0));
    EXPECT_FALSE(PurchaseHistory::IsPayerBonusApply(1));
    game.SkipSeconds(-365 * 86400);
    EXPECT_FALSE(PurchaseHistory::IsPayerBonusApply(1));

    for (const char* text : {"{", "5", R"({"productId":"a","date":"yesterday"})"}) {
        Preferences::SetText("LastPurchaseKey", text);
        EXPECT_FALSE(PurchaseHistory::IsPayerBonusApply(0)) << text;
    }
}

// --- coins

TEST_F(ShopTest, CoinsBuyWhatTheyCover) {
    game.Player().CoinsData().SetCoins(900);
    Buy("BoosterHammer");
    EXPECT_THAT(Outcomes(), ElementsAre("BoosterHammer"));
    EXPECT_EQ(Coins(), 0);
    EXPECT_EQ(game.Player().ShopData().GetPurchasedAmount("BoosterHammer"), 1);
}

TEST_F(ShopTest, MissingCoinsCanBeBoughtInTheShop) {
    game.Player().CoinsData().SetCoins(899);
    Buy("BoosterHammer");
    Buy("PreLevelStar");
    game.PassSeconds(0.5);
    ASSERT_TRUE(UiSystem::GetStackedUiScreen<ShopScreen>());
    EXPECT_EQ(outcomes.front(), "waits");
    game.Player().CoinsData().SetCoins(950);
    UiSystem::CloseScreen<ShopScreen>();
    EXPECT_THAT(Outcomes(), ElementsAre("BoosterHammer", "!"));
    EXPECT_EQ(Coins(), 50);

    Buy("BoosterHammer");
    game.PassSeconds(0.5);
    UiSystem::RemoveAllScreens();
    EXPECT_THAT(Outcomes(), ElementsAre("!")) << "whatever becomes of the shop";
}

TEST(PurchasesTest, NothingIsLostOrGivenTwiceHoweverOftenTheGameIsKilled) {
    const TemporaryFolder folder;
    const auto buy = [](const char* packageId) {
        const SharedProduct product = ServiceLocator::GetService<PromotionsSystem>()->GetProductByPackageId(packageId);
        ServiceLocator::GetService<PurchaseSystem>()->Buy(kHere, product);
    };
    for (int round = 0; round < 12; ++round) {
        int fromRun[2];
        ASSERT_EQ(pipe(fromRun), 0);
        const pid_t run = fork();
        ASSERT_GE(run, 0);
        if (run == 0)
            [&]() noexcept {
                for (RunningGame game(folder.path);; game.PassSeconds(0.05)) {
                    buy("coins_1000");
                    if (game.Player().CoinsData().CanSpendCoins(900)) buy("BoosterHammer");
                    if (write(fromRun[1], "!", 1) < 0) return;
                }
            }();
        char bought = 0;
        for (int i = 0; i < 3; ++i) ASSERT_EQ(read(fromRun[0], &bought, 1), 1);
        usleep(useconds_t(1'371 * round));
        kill(run, SIGKILL);
        waitpid(run, nullptr, 0);
        for (const int end : fromRun) close(end);
    }
    const RunningGame game(folder.path);
    const int paid = int(StoreBook::Open().Count());
    const int hammers = game.Player().ShopData().GetPurchasedAmount("BoosterHammer");
    EXPECT_GT(paid, 12);
    EXPECT_GT(hammers, 0);
    EXPECT_TRUE(StoreBook::Open().OpenReceipts().empty());
    EXPECT_EQ(game.Player().ShopData().GetPurchasedAmount("coins_1000"), paid);
    EXPECT_EQ(game.Player().CoinsData().Coins(), 1000 * paid - 900 * hammers);
    EXPECT_EQ(game.Player().BoosterInventory().GetBoosterQuantity(Boosters::BoosterTypes::HAMMER), 3 * hammers);
}

// Whatever is tapped, however hastily, and whatever the store answers: the player finds out of the shop again.
TEST_F(ShopTest, NobodyIsStuckInTheShop) {
    game.Player().PlayerProgressionData().SetCurrentLevel(8);
    std::mt19937 random(1);
    const auto tapSomewhere = [&] {
        const auto buttons = UiSystem::GetTopScreen()->Owner().GetComponentsWithin<Button>();
        if (!buttons.empty())
            Input::Press(0, Interface::ScreenRect(buttons[random() % buttons.size()]->Area()).Center());
        game.PassSeconds(0.02);
        Input::Release(0);
        game.PassSeconds(double(random() % 60) / 100);
    };
    for (int round = 0; round < 6; ++round) {
        ShopScreen::Open(kHere, false);
        for (int tap = 0; tap < 40; ++tap) {
            if (tap == 20) LocalStore::Find()->nextFailure = TamberPurchaseFailureReason::PaymentDeclined;
            tapSomewhere();
        }
        LocalStore::Find()->nextFailure.reset();
        const auto isOut = [] { return dynamic_cast<Hud*>(UiSystem::GetTopScreen()) != nullptr; };
        for (int tries = 0; tries < 10 && !isOut(); ++tries) {
            game.PassSeconds(4);
            for (const char* button : {"Claim", "Take", "CloseButton", "Open"})
                if (Interface::Click(button).empty()) break;
        }
        game.PassSeconds(4);
        EXPECT_TRUE(isOut()) << "round " << round << ": " << TypeNameOf(*UiSystem::GetTopScreen());
    }
    EXPECT_GT(StoreBook::Open().Count(), 2u);
}

// --- special offers

TEST_F(ShopTest, OffersFollowOneAnother) {
    std::vector<std::string> events;
    listening += promotions.OfferExpired().Subscribe(
        [&](const SharedProduct& product) { events.push_back("no " + product->PackageId()); });
    listening += promotions.OfferGenerated().Subscribe([&](const SharedProduct& product) {
        EXPECT_TRUE(product->IsTimeLimited());
        events.push_back(product->PackageId());
    });
    const auto takeEvents = [&] {
        game.PassSeconds(1.1);
        return std::exchange(events, {});
    };
    EXPECT_EQ(CurrentOffer().packageId, "starter_pack");
    EXPECT_THAT(takeEvents(), ElementsAre());
    game.SkipSeconds(2 * 86400);
    EXPECT_THAT(takeEvents(), ElementsAre("no starter_pack", "conversion_pack"));
    game.SkipSeconds(86400);
    EXPECT_THAT(takeEvents(), ElementsAre("no conversion_pack", "payer_pack"));
    Buy("coins_1000");
    EXPECT_THAT(takeEvents(), ElementsAre());
    Buy("payer_pack");
    EXPECT_THAT(takeEvents(), ElementsAre("no payer_pack", "payer_pack"));

    promotions.DebugResetData();
    EXPECT_THAT(takeEvents(), ElementsAre("starter_pack"));
    Buy("starter_pack");
    EXPECT_THAT(takeEvents(), ElementsAre("no starter_pack", "payer_pack")) << "to who has bought the first one";
}

TEST_F(ShopTest, OverALevelItSellsNoLivesAndShowsANewOfferBelowTheChests) {
    game.Player().PlayerProgressionData().SetCurrentLevel(8);
    ServiceLocator::GetService<LivesSystem>()->SpendLive();
    ShopScreen& shop = *ShopScreen::Open(kHere, false);
    game.PassSeconds(2);
    EXPECT_NE(Interface::Click("AddLive"), "") << "over a level the shop sells no lives";
    game.SkipSeconds(2 * 86400);
    game.PassSeconds(1.1);
    const auto shelves = shop.Owner().GetComponentsWithin<ShopShelf>();
    EXPECT_FALSE(shelves.at(0)->Product());  // that of the chests
    EXPECT_EQ(shelves.at(1)->Product()->PackageId(), "conversion_pack");
}

TEST(OffersTest, OutliveRestartsAndChangedClocks) {
    constexpr double kNow = 1700000000, kDay = 86400;
    const TemporaryFolder folder;
    const auto playAt = [&](double time) {
        RunningGame game(folder.path, time);
        const Offer offer = *game.Player().ShopData().CurrentOffer();
        const SharedProduct product = ServiceLocator::GetService<PromotionsSystem>()->GetTimeLimitedOffers().at(0);
        EXPECT_EQ(product->PackageId(), offer.packageId);
        EXPECT_EQ(product->CurrentExpirationTimeSecs(), offer.time.end);
        game.Quit();
        return fmt::format("{} {:.0f}h", offer.packageId, (double(offer.time.end) - time) / 3600);
    };
    EXPECT_EQ(playAt(kNow), "starter_pack 48h");
    EXPECT_EQ(playAt(kNow + kDay), "starter_pack 24h");
    EXPECT_EQ(playAt(kNow - 300 * kDay), "starter_pack 48h") << "a clock set back gives no year of it";
    EXPECT_EQ(playAt(kNow + 1.5 * kDay), "starter_pack 12h") << "it is right again";
    EXPECT_EQ(playAt(kNow + 2 * kDay), "conversion_pack 24h");
}
