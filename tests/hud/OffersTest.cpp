#include "engine/ui/Interface.h"
#include "hud/Hud.h"
#include "hud/HudController.h"
#include "hud/offers/RvOffers.h"
#include "shooter/input/GameplayInput.h"
#include "tests/level/PlayedLevel.h"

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
