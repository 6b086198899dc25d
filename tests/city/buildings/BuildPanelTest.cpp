/*
 * Puts a real build panel into a running game and checks what the player sees of it. The fixture
 * hands over three choices and lets 0.2 seconds pass; the tests then find the panel's parts by
 * their path and read whether they are active, their text or their sprite. Clicks come back
 * through the two callbacks given in SetUp, which leave their traces in `built` and `picked`.
 */
#include "city/buildings/BuildPanel.h"

#include "city/buildings/BuildingSettings.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "tests/RunningGame.h"

namespace {
struct BuildPanelTest : testing::Test {
    void SetUp() override {
        panel.Init([this] { ++built; }, false);
        // A click notes the building's ID and then hands the building back to SelectBuilding, so a
        // test can follow the Chosen mark from card to card.
        panel.InitBuildingChoices(choices, [this](const BuildingPlacementInfo& chosen) {
            picked = chosen.Definition()->ID();
            panel.SelectBuilding(*chosen.Definition(), false);
        });
        game.PassSeconds(0.2);
    }
    // The result of Find is dereferenced at once, so the path must exist in the template even
    // where a test expects the part to be hidden.
    SceneObject& Part(const char* path) { return *panel.Owner().Find(path); }
    bool IsShown(const char* path) { return Part(path).IsActiveSelf(); }

    // Members are initialised from top to bottom: the game has to come first because the assets
    // are loaded below it, and the choices already call `settings`.
    RunningGame game;
    const BuildingSettings& settings = *Assets::Get<BuildingSettings>("city/BuildingSettings");
    BuildPanel& panel = *Assets::Get<Template>("screens/city/BuildPanel")->Instantiate().GetComponent<BuildPanel>();
    // One choice of each kind: a reward measured in time, none at all, and a counted one. The
    // tests rely on this order for First, Second and Third.
    const BuildPanel::Choices choices = {
        {settings.FindBuilding(60), RewardDefinition(ERewardType::InfinitePreLevelBoosterStar, 3600)},
        {settings.FindBuilding(1), std::nullopt},
        {settings.FindBuilding(9), RewardDefinition(ERewardType::Coins, 50)}};
    int built = 0, picked = 0;
};
}  // namespace

TEST_F(BuildPanelTest, ShowsWhatEachBuildingBringsAndWhichIsChosen) {
    for (const char* choice : {"Choices/First", "Choices/Second", "Choices/Third"}) EXPECT_TRUE(IsShown(choice));
    EXPECT_TRUE(IsShown("Choices/First/Shine"));
    EXPECT_FALSE(IsShown("Choices/Third/Shine"));
    // 3600 seconds become one hour; the blank after it belongs to the text. A counted reward gets
    // a plus sign instead.
    EXPECT_EQ(Part("Choices/First/Amount").GetComponent<Label>()->ShownText(), "1h ");
    EXPECT_FALSE(IsShown("Choices/Second/Amount"));
    EXPECT_EQ(Part("Choices/Third/Amount").GetComponent<Label>()->ShownText(), "+50");

    panel.SelectBuilding(*settings.FindBuilding(1), true);
    EXPECT_TRUE(IsShown("Choices/Second/Chosen"));
    Part("Choices/Third").GetComponent<Button>()->Click();
    EXPECT_EQ(picked, 9);
    EXPECT_FALSE(IsShown("Choices/Second/Chosen"));
    EXPECT_TRUE(IsShown("Choices/Third/Chosen"));

    panel.DeInitBuildingButtons();
    EXPECT_FALSE(IsShown("Choices/Third"));
}

TEST_F(BuildPanelTest, NoCardWearsThePictureOfAnEarlierOffer) {
    const Picture& picture = *Part("Choices/First/Building").GetComponent<Picture>();
    const Sprite* const earlier = picture.sprite.Get();
    // The same choices backwards, so the first card changes from building 60 to building 9.
    panel.InitBuildingChoices({choices[2], choices[1], choices[0]}, {});
    // Checked before another frame runs: the old picture must be off at once, not only when the
    // new sprite has arrived.
    EXPECT_FALSE(picture.IsEnabled());
    game.PassSeconds(0.2);
    EXPECT_TRUE(picture.IsEnabled());
    EXPECT_NE(picture.sprite.Get(), earlier);
}

// The plain button can't confirm what a video stands before.
TEST_F(BuildPanelTest, HasOneButtonAtATime) {
    EXPECT_FALSE(IsShown("Place"));
    panel.PlayBuildAnimation(true, false);
    EXPECT_TRUE(IsShown("Place"));
    Part("Place/Build").GetComponent<Button>()->Click();
    EXPECT_EQ(built, 1);
    panel.SetBuildingIcon(true);
    EXPECT_TRUE(IsShown("Place/Video"));
    EXPECT_FALSE(IsShown("Place/Build"));
    // The hidden button is clicked on purpose, and the count has to stay at 1.
    Part("Place/Build").GetComponent<Button>()->Click();
    EXPECT_EQ(built, 1);
}

// A single building goes without saying; one that there is no room for isn't shown.
TEST_F(BuildPanelTest, ShowsOnlyARowThatIsFull) {
    panel.HideBuildingButtons();
    panel.InitBuildingChoices({choices[0]}, {});
    panel.InitBuildingChoices({choices[0], choices[1]}, {});
    game.PassSeconds(0.2);
    EXPECT_FALSE(IsShown("Choices/First"));
    // An entry without a building still counts towards the three. Its own card stays hidden while
    // its neighbours appear.
    panel.InitBuildingChoices({choices[0], {nullptr, std::nullopt}, choices[2]}, {});
    game.PassSeconds(0.2);
    EXPECT_TRUE(IsShown("Choices/First"));
    EXPECT_FALSE(IsShown("Choices/Second"));
    // No expectation follows: the call only has to get through a row that has an entry without a
    // definition.
    panel.SelectBuilding(*settings.FindBuilding(9), true);
}
