#include "economy/currencies/CoinsData.h"
#include "economy/shop/screen/ShopScreen.h"
#include "engine/input/Input.h"
#include "engine/ui/Interface.h"
#include "hud/Hud.h"
#include "hud/HudController.h"
#include "hud/level_end/offers/EGPScreenRV.h"
#include "hud/level_end/offers/EgpSettings.h"
#include "hud/offers/RvOffers.h"
#include "shooter/input/GameplayInput.h"
#include "tests/RunningGame.h"
#include "tests/level/PlayedLevel.h"
#include "ui/screens/UiSystem.h"

// The menu may open while a power-up is on its way to the launcher: it comes all the same, once, and play goes on.
TEST(VideoOffers, GiveWhatWasWatchedForAlsoWhenTheyAreHidden) {
    TemporaryFolder folder;
    PlayedLevel game(folder.path);
    GoalDefinition far{GoalType::Reach, PlayedLevel::Ball(1024), 1};
    LevelsBasedGameplay& gameplay = game.Play(PlayedLevel::MakeLevel(15, {{far}}));
    RvShooterUi& offer = gameplay.HudController().GetHud()->RvShooterUi();
    const auto powerUps = [&] {
        return std::ranges::count_if(gameplay.Shooter().CurrentPieces(),
                                     [](const Ref<Piece>& piece) { return piece && piece->IsPowerUp(); });
    };
    offer.Show(true);
    game.PassSeconds(1);
    EXPECT_EQ(Interface::Click("Offer"), "");
    game.PassSeconds(0.5);
    EXPECT_TRUE(gameplay.GameplayInput().IsBlocked());
    offer.Show(false);
    offer.Show(true);
    EXPECT_NE(Interface::Click("Offer"), "");
    game.PassSeconds(3);
    EXPECT_EQ(powerUps(), 1);
    EXPECT_FALSE(gameplay.GameplayInput().IsBlocked());
}

// Two fingers lie on "Buy" and on the X, and are lifted together.
TEST(ContinueOffer, IsTakenOrLeftButNeverBoth) {
    struct Case {
        int coins;
        std::vector<const char*> buttons;
        std::string outcome;
    };
    constexpr const char *kBuy = "Card/Content/Paid/Buy", *kClose = "Card/CloseButton";
    for (const Case& test : {Case{3000, {kBuy, kClose}, "bought, 2100 left"},
                             Case{3000, {kClose, kBuy}, "left, 3000 left"},
                             Case{100, {kBuy, kClose}, "bought, 2200 left"}}) {
        RunningGame game;
        CoinsData& coins = game.Player().CoinsData();
        coins.SetCoins(test.coins);
        std::string outcome;
        const auto* screen = UiSystem::ShowScreen<EGPScreenRV>([&](EGPScreenRV& offer) {
            offer.SetProductPackageDefinition(Assets::Get<EgpSettings>("settings/EgpSettings")->GetPackageByEGP(1));
            offer.SetupCallbacks([&](bool) { outcome += "bought"; }, [&] { outcome += "left"; });
        });
        game.PassSeconds(1);
        for (int finger = 0; finger < 2; ++finger) {
            SceneObject* button = screen->Owner().Find(test.buttons[finger]);
            Input::Press(finger, Interface::ScreenRect(RectTransform::Of(*button)).Center());
        }
        game.PassSeconds(0.1);
        Input::Release(0);
        Input::Release(1);
        game.PassSeconds(1);
        if (UiSystem::GetStackedUiScreen<ShopScreen>()) {  // who has too few coins buys some there
            coins.AddCoins(3000, {});
            UiSystem::CloseScreen<ShopScreen>();
            game.PassSeconds(1);
        }
        EXPECT_EQ(fmt::format("{}, {} left", outcome, coins.Coins()), test.outcome);
    }
}
