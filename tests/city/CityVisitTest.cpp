#include "city/CityController.h"
#include "city/buildings/BuildMode.h"
#include "city/buildings/BuildingSettings.h"
#include "city/settings/CitySettings.h"
#include "economy/currencies/CoinsData.h"
#include "engine/input/Input.h"
#include "engine/ui/Interface.h"
#include "engine/ui/controls/TextInput.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "level/flow/GameplayStateVariable.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/goals/GoalsSystem.h"
#include "tests/RunningGame.h"
#include "tests/city/KnownCity.h"

namespace {
// A player who builds whatever he is offered, wherever it stands.
struct CityVisitTest : testing::Test {
    static CityController& City() { return *World::FindFirst<CityController>(); }
    static CityState& State() { return City().State(); }
    static int Buildings() { return int(State().Buildings().size()); }

    static void OfferWhatBringsCoins() {
        auto& chances = City().BuildingSettings().BuildingChancesByType();
        chances.clear();
        chances[EBuildingType::Special] = 100;
    }

    static void Live(RunningGame& game, double seconds) {
        for (const double end = Clock::Now() + seconds; Clock::Now() < end;) {
            game.PassSeconds(std::min(0.25, end - Clock::Now()));
            if (City().IsOnTutorial.Get()) TapAnotherPlace(game);
            Interface::Click("Build");
        }
    }
    static bool IsPlaying() {
        return Assets::Get<GameplayStateVariable>("level/GameplayState")->State.Get() == GameplayState::Playing;
    }
    static void TapAnotherPlace(RunningGame& game) {
        const BuildMode* building = City().BuildMode();
        if (!building || building->State() != BuildMode::States::Editing || building->SpaceChanged()) return;
        Input::Press(0, Input::ScreenSize() / 2.f);  // to which it leads the player
        game.PassSeconds(0.1);
        Input::Release(0);
    }
    static void LiveUntilIdle(RunningGame& game) {
        for (int second = 0; second < 60 && !City().IsWelcomeOver(); ++second) Live(game, 1);
        EXPECT_EQ(State().GetCurrentChoices(City().BuildingSettings()), nullptr);
        EXPECT_EQ(State().GameLevel(), game.Player().PlayerProgressionData().CurrentLevel());
        game.PassUntil([] {
            return std::ranges::any_of(std::array{"Play", "Close", "CloseButton"},
                                       [](const char* button) { return Interface::Click(button).empty(); });
        });
    }
    // A city that has grown for long, with a house on all cells but these.
    void FillBoard(int free, int gameLevel) const {
        RunningGame game(folder.path);
        game.Player().PlayerProgressionData().SetCurrentLevel(50);
        const CitySettings& settings = *Assets::Get<CitySettings>("city/CitySettings");
        const int house =
            settings.BuildingSettings().GetRandomSelectableBuildingsByType(EBuildingType::Basic, 1)[0]->ID();
        CityState full;
        full.SetGameLevel(gameLevel);
        for (int x = 0; x < settings.size; ++x)
            for (int z = 0; z < settings.size; ++z)
                if (std::max(std::abs(2 * x + 1 - settings.size), std::abs(2 * z + 1 - settings.size)) > 4 &&
                    free-- <= 0)
                    full.AddBuilding(house, x, z);
        full.Save(false);
        game.Quit();
    }

    // The next visit begins with a won level, and nothing but its building to give.
    static void WinLevel(RunningGame& game) {
        auto& progression = game.Player().PlayerProgressionData();
        progression.SetCurrentLevel(progression.CurrentLevel() + 1);
        game.Quit();
    }

    void WinFirstLevelOfKnownCity() const {
        {
            RunningGame game(folder.path);
            game.Player().PlayerProgressionData().SetCurrentLevel(3);
            KnowCity();
            game.Quit();
        }
        RunningGame game(folder.path);
        LiveUntilIdle(game);
        WinLevel(game);
    }

    TemporaryFolder folder;
};
}  // namespace

TEST_F(CityVisitTest, AKillAtAnyMomentLosesNothingAndGivesNothingTwice) {
    WinFirstLevelOfKnownCity();
    int buildings = 0;
    constexpr double kThinks = 5.5;  // by then the game saves what changes
    for (const double moment : {0.1, 0.5, 1., 1.5, 3., 5.6, 5.8, 6., 6.2, 6.5, 7., 8., 9., 12.}) {
        SCOPED_TRACE(moment);
        const TemporaryFolder disk;  // as the kill leaves it
        int coinsBefore, coinsAtKill, people;
        {
            RunningGame game(folder.path);
            coinsBefore = game.Player().CoinsData().Coins();
            OfferWhatBringsCoins();
            people = State().People() + State().TotalHousedPeople();
            game.PassSeconds(std::min(moment, kThinks));
            Live(game, std::max(0., moment - kThinks));
            coinsAtKill = game.Player().CoinsData().Coins();
            std::filesystem::copy(folder.path, disk.path, std::filesystem::copy_options::recursive);
        }
        RunningGame game(disk.path);
        OfferWhatBringsCoins();
        const bool wasBuilt = Buildings() > buildings;
        EXPECT_EQ(game.Player().CoinsData().Coins(), wasBuilt ? coinsAtKill : coinsBefore);
        LiveUntilIdle(game);
        EXPECT_EQ(Buildings(), ++buildings);
        EXPECT_LT(State().People() + State().TotalHousedPeople(), people + 20);
        WinLevel(game);
        std::filesystem::remove_all(folder.path);
        std::filesystem::copy(disk.path, folder.path, std::filesystem::copy_options::recursive);
    }
}

// And the game has its own speed again, whatever that is.
TEST_F(CityVisitTest, ATapHurriesTheWelcome) {
    WinFirstLevelOfKnownCity();
    RunningGame game(folder.path);
    Clock::SetScale(1.5f);
    game.PassUntil([] { return City().Mode() == CityMode::Build && Interface::Click("Build").empty(); });
    game.PassUntil([] { return City().Mode() == CityMode::Idle; });
    Input::Press(0, Input::ScreenSize() / 2.f);
    game.PassSeconds(0.1);
    Input::Release(0);
    EXPECT_EQ(Clock::Scale(), 4.5f);
    LiveUntilIdle(game);
    EXPECT_EQ(Clock::Scale(), 1.5f);
}

// The first visit after an update: one lesson, one building for all levels up to now.
TEST_F(CityVisitTest, WhoHasPlayedWithoutACityGetsOne) {
    for (const int level : {2, 20}) {
        SCOPED_TRACE(level);
        const TemporaryFolder data;
        {
            RunningGame game(data.path);
            game.Player().PlayerProgressionData().SetCurrentLevel(level);
            game.Quit();
        }
        RunningGame game(data.path);
        EXPECT_TRUE(City().IsOnTutorial.Get());
        LiveUntilIdle(game);
        EXPECT_EQ(Buildings(), 1);
    }
}

// His city stays as it was, and grows again with the next level that he wins.
TEST_F(CityVisitTest, WhoBeginsAnewBuildsOn) {
    {
        RunningGame game(folder.path);
        game.Player().PlayerProgressionData().SetCurrentLevel(5);
        KnowCity();
        game.Quit();
    }
    RunningGame game(folder.path);
    ServiceLocator::GetService<SeasonPassSystem>()->AddStar(2, {.location = TransactionLocation::Cheat});
    LiveUntilIdle(game);
}

TEST_F(CityVisitTest, AFullBoardStopsNobody) {
    for (const int gameLevel : {48, 0}) {  // the first visit's lesson comes with 0
        SCOPED_TRACE(gameLevel);
        FillBoard(/*free=*/0, gameLevel);
        RunningGame game(folder.path);
        EXPECT_EQ(Buildings(), 384);
        LiveUntilIdle(game);
        EXPECT_EQ(Buildings(), 384);
    }
}

// The large building that the player has earned becomes what still fits. No pop-up that waits comes between.
TEST_F(CityVisitTest, TheLastFreeCellIsBuiltOnToo) {
    FillBoard(/*free=*/1, /*gameLevel=*/50);
    RunningGame game(folder.path);
    game.PassUntil([] { return City().IsWelcomeOver(); });
    bool isBuilt = false;
    City().StartSpecialBuilding({ERewardType::SpecialBuilding, 1}, true, true, [&isBuilt] { isBuilt = true; });
    game.PassSeconds(2);
    EXPECT_EQ(Interface::Click("Close"), "");
    Live(game, 15);
    EXPECT_TRUE(isBuilt);
    EXPECT_EQ(Buildings(), 384);
}

// Level, city, level: whoever taps what leads on is never left waiting.
TEST_F(CityVisitTest, TenLevelsFollowEachOther) {
    RunningGame game(folder.path);
    const auto& progression = game.Player().PlayerProgressionData();
    const double start = Clock::Now();
    constexpr int kLast = 11, kMostSecondsALevel = 30;
    while (progression.CurrentLevel() < kLast && Clock::Now() < start + kLast * kMostSecondsALevel) {
        game.PassSeconds(0.5);
        if (World::FindFirst<CityController>() && City().IsOnTutorial.Get()) TapAnotherPlace(game);
        if (IsPlaying()) World::FindFirst<LevelsBasedGameplay>()->GoalsSystem().DEBUG_ForceGameWin();
        for (const char* button :
             {"Build", "Close", "Continue", "TapToContinue", "GotIt", "Take", "Play", "Firework", "Ready"})
            if (Interface::Click(button).empty()) break;
    }
    EXPECT_EQ(progression.CurrentLevel(), kLast);
}

TEST_F(CityVisitTest, ItsNameIsThePlayers) {
    {
        RunningGame game(folder.path);
        game.Player().PlayerProgressionData().SetCurrentLevel(3);
        KnowCity();
        game.Quit();
    }
    const auto name = [](RunningGame& game, std::string_view written) {
        TextInput& field = *World::FindFirst<TextInput>();
        field.Select();
        game.PassSeconds(0.1);
        field.SetText(written);
        field.Deselect();
        return field.Text();
    };
    {
        RunningGame game(folder.path);
        EXPECT_EQ(name(game, "Ballville"), "Ballville");
        EXPECT_EQ(name(game, "  "), "Ballville");
        game.PassSeconds(6);
    }
    RunningGame game(folder.path);
    EXPECT_EQ(State().Name(), "Ballville");
    EXPECT_EQ(World::FindFirst<TextInput>()->Text(), "Ballville");
}
