#include "economy/rewards/RewardDefinition.h"
#include "engine/ui/Interface.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"
#include "features/season/SeasonPassUiController.h"
#include "features/season/popups/SeasonPassPopups.h"
#include "features/season/screen/SeasonPassScreen.h"
#include "level/data/PlayerProgressionData.h"
#include "tests/RunningGame.h"
#include "tests/city/KnownCity.h"
#include "tests/features/events/StopDuels.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

namespace {
// A player of level 18 is in his city, and his first season runs.
struct SeasonPassScreensTest : testing::Test {
    static std::filesystem::path InTheCity(const std::filesystem::path& data) {
        RunningGame game(data);
        game.Player().PlayerProgressionData().SetCurrentLevel(18);
        KnowCity();
        game.Quit();
        return data;
    }

    void SetUp() override {
        StopDuels();
        game.PassSeconds(2);
        season.StartSeasonPassIfPossible();
        season.ShowWelcomeScreen({});
        Click("Start");
    }
    void Click(const char* button) {
        game.PassSeconds(1.5);
        EXPECT_EQ(Interface::Click(button), "");
        game.PassSeconds(1.5);
    }
    template <class Screen>
    void Await() {
        game.PassUntil([] { return UiSystem::GetStackedUiScreen<Screen>(); });
    }

    TemporaryFolder folder;
    RunningGame game{InTheCity(folder.path)};
    SeasonPassSystem& season = *ServiceLocator::GetService<SeasonPassSystem>();
    SeasonPassData& data = season.Data();
};
}  // namespace

TEST_F(SeasonPassScreensTest, WhoWaitsForTheScreenGoesOnWhenTheSeasonEndsMeanwhile) {
    std::vector<std::string> heard;
    season.ShowMainScreen(
        [&](const RewardDefinition* building) { heard.push_back(building ? "building" : "nothing"); });
    game.PassSeconds(1);
    season.ForceSeasonPassEnd();
    game.PassSeconds(0.5);
    season.EndCurrentSeasonPass([&] { heard.push_back("asked as well"); });  // it ends once for both
    Await<SeasonPassComingSoonScreen>();
    EXPECT_TRUE(heard.empty());
    Click("Continue");
    EXPECT_EQ(heard, (std::vector<std::string>{"nothing", "asked as well"}));
    EXPECT_EQ(data.SeasonPassCompletedCount(), 1);
    EXPECT_EQ(UiSystem::GetTopScreen(), UiSystem::GetStackedUiScreen<MainScreen>());
    Click("Play");  // its panels are there again
}

TEST_F(SeasonPassScreensTest, CountsWhatThePremiumTrackWouldStillGive) {
    struct Case {
        int tier, infiniteTime, coins, preBoosters, boosters, buildings, chests;
    };
    const auto& ui = *season.UiController();
    for (const Case& c : {Case{0, 0, 0, 0, 0, 0, 0}, Case{4, 3600, 0, 2, 3, 1, 0}, Case{5, 7200, 400, 2, 4, 1, 1},
                          Case{99, 21600, 2000, 8, 8, 3, 2}}) {
        const SeasonPassPremiumRewards sum = ui.GetPremiumRewardsNotClaimed(c.tier);
        EXPECT_EQ(sum.infiniteTime, c.infiniteTime) << c.tier;
        EXPECT_EQ(sum.coins, c.coins) << c.tier;
        EXPECT_EQ(sum.preBoosters, c.preBoosters) << c.tier;
        EXPECT_EQ(sum.boosters, c.boosters) << c.tier;
        EXPECT_EQ(sum.specialBuildings, c.buildings) << c.tier;
        EXPECT_EQ(sum.chests, c.chests) << c.tier;
    }
    data.ClaimMilestoneReward(4, /*premium=*/true, season.GetAmountOfRewards());
    EXPECT_EQ(ui.GetPremiumRewardsNotClaimed(4).boosters, 0);
}

TEST_F(SeasonPassScreensTest, OpensAtTheLowestGiftThatCanBeTaken) {
    const auto middle = [&] {
        season.ShowMainScreen({});
        game.PassSeconds(1);
        const auto height = [](int tier) {
            const auto* track =
                UiSystem::GetStackedUiScreen<SeasonPassScreen>()->Owner().Find("SafeArea/Track/Content");
            auto& row = *track->Find(fmt::format("SeasonPassTier_{}", tier));
            return std::abs(Interface::WorldToScreen(row.Position()).y / Input::ScreenSize().y - 0.4f);
        };
        int nearest = 0;
        for (int i = 1; i < season.GetAmountOfRewards(); ++i)
            if (height(i) < height(nearest)) nearest = i;
        Click("CloseButton");
        return nearest;
    };
    season.ForceRewardMilestone(9);
    for (int i = 0; i < 6; ++i) data.ClaimMilestoneReward(i, /*premium=*/false, season.GetAmountOfRewards());
    EXPECT_EQ(middle(), 6);
    for (int i = 6; i < 10; ++i) data.ClaimMilestoneReward(i, /*premium=*/false, season.GetAmountOfRewards());
    EXPECT_EQ(middle(), 9);
}
