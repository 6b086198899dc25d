#include "city/buildings/BuildMode.h"

#include "city/CityController.h"
#include "city/buildings/BuildingSettings.h"
#include "city/buildings/BuildingVisuals.h"
#include "city/grid/City.h"
#include "city/grid/CityCamera.h"
#include "city/grid/Tile.h"
#include "city/rewards/MapRewardDef.h"
#include "city/rewards/MapRewards.h"
#include "city/settings/CitySettings.h"
#include "city/state/CityState.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/drawables/StandingPicture.h"
#include "features/events/catch_the_thief/CatchTheThiefFeature.h"
#include "game/features/FeaturesSystem.h"
#include "shooter/touches/TouchManager.h"
#include "tests/city/VisitedCity.h"

namespace {
// A player with a building in his hand.
struct BuildModeTest : testing::Test {
    void SetUp() override {
        visit.game.PassSeconds(2);
        // The city itself rests in these tests: who taps a tile would catch a thief that runs across it.
        auto& features = *ServiceLocator::GetService<FeaturesSystem>();
        features.DisableFeature(*features.GetFeature<CatchTheThiefFeature>());
    }

    std::unique_ptr<BuildMode> Begin(int id = 1) {
        return std::make_unique<BuildMode>(controller, city, *settings.FindBuilding(id), false, [this](IBuilding* one) {
            ++answers;
            placed = one;
        });
    }
    std::unique_ptr<BuildMode> BeginEditing(int id = 1) {
        auto mode = Begin(id);
        mode->InitBuild();
        visit.game.PassUntil([&] { return mode->State() == BuildMode::States::Editing; }, 2);
        visit.game.PassSeconds(1.5);  // until the view rests
        return mode;
    }
    void Frame() { visit.game.PassSeconds(1 / 120.0); }

    static Vec3 PreviewPlace() {
        for (auto* visuals : World::FindAll<BuildingVisuals>())
            if (visuals->IsInBuildMode().Get()) return visuals->Owner().Position();
        ADD_FAILURE() << "nothing is carried";
        return Vec3(0);
    }
    static std::vector<Vec3> Tiles(Tile::TileStates state) {
        std::vector<Vec3> places;
        for (const auto* tile : World::FindAll<Tile>())
            if (tile->TileState() == state) places.push_back(tile->Owner().Position());
        return places;
    }
    static int Left() {  // of what build mode brought along
        int left = int(World::FindAll<Tile>().size());
        for (auto* visuals : World::FindAll<BuildingVisuals>()) left += visuals->IsInBuildMode().Get();
        for (const auto* picture : World::FindAll<StandingPicture>())
            left += picture->GetSprite() && picture->GetSprite()->AssetName() == "Arrow";
        return left;
    }
    Vec2 OnScreen(const Vec3& place) const { return Vec2(city.CameraController().Camera().WorldToScreenPoint(place)); }
    // The free tile whose middle is nearest to the one that is carried.
    Vec3 NextTile() const {
        const Vec3 here = PreviewPlace();
        const auto tiles = Tiles(Tile::TileStates::Normal);
        return *std::ranges::min_element(tiles, {}, [&](const Vec3& tile) { return glm::distance(tile, here); });
    }
    void Tap(const Vec3& place) {
        Input::Press(0, OnScreen(place));
        Frame();
        Input::Release(0);
        Frame();
    }

    VisitedCity visit;
    CityController& controller = *World::FindFirst<CityController>();
    City& city = controller.City();
    BuildingSettings& settings = controller.BuildingSettings();
    int answers = 0;
    IBuilding* placed = nullptr;
};
}  // namespace

TEST_F(BuildModeTest, OneBuildingStandsHoweverOftenTheButtonIsPressed) {
    const std::size_t before = controller.State().Buildings().size();
    auto mode = Begin();
    mode->FinishBuild();
    mode->InitBuild();
    mode->FinishBuild();  // the building isn't there yet
    EXPECT_EQ(mode->State(), BuildMode::States::Loading);
    visit.game.PassUntil([&] { return mode->State() == BuildMode::States::Editing; }, 2);
    EXPECT_EQ(Tiles(Tile::TileStates::Selected).size(), 1);
    EXPECT_EQ(answers, 0);

    mode->FinishBuild();
    mode->FinishBuild();
    mode->StopBuild();
    visit.game.PassSeconds(1);
    mode->FinishBuild();
    mode->StopBuild();
    visit.game.PassSeconds(1);
    EXPECT_EQ(answers, 1);
    ASSERT_TRUE(placed);
    EXPECT_EQ(mode->State(), BuildMode::States::Done);
    EXPECT_EQ(controller.State().Buildings().size(), before + 1);
    EXPECT_EQ(Left(), 0);
}

// The player taps one choice after the other, faster than they load.
TEST_F(BuildModeTest, WhatIsPutAwayLeavesNothingBehindAtAnyMoment) {
    const std::size_t before = city.Buildings().size(), seen = World::FindAll<BuildingVisuals>().size();
    for (int frames = 0; frames < 5; ++frames)
        for (const bool isStopped : {true, false}) {
            auto mode = Begin(5 + frames);
            mode->InitBuild();
            for (int i = 0; i < frames; ++i) Frame();
            isStopped ? mode->StopBuild() : mode->Dispose();
            mode->Dispose();
            mode.reset();
            visit.game.PassSeconds(0.5);
            EXPECT_EQ(Left(), 0) << frames;
            EXPECT_EQ(World::FindAll<BuildingVisuals>().size(), seen) << frames;
        }
    EXPECT_EQ(answers, 0);
    EXPECT_EQ(city.Buildings().size(), before);
    EXPECT_EQ(Touches::TouchManager::TouchMoveEvent.HasSubscribers(), true);  // the view's own
}

TEST_F(BuildModeTest, ATapSendsTheBuildingToATile) {
    auto mode = BeginEditing();
    Tap(PreviewPlace());
    visit.game.PassSeconds(1.5);
    EXPECT_FALSE(mode->SpaceChanged());
    const Vec3 target = NextTile();
    Tap(target);
    mode->FinishBuild();  // while it is still on its way
    visit.game.PassSeconds(1);
    ASSERT_TRUE(placed);
    EXPECT_EQ(placed->Position(), target);
    EXPECT_TRUE(mode->SpaceChanged());
}

TEST_F(BuildModeTest, AFingerCarriesTheBuildingAndSetsItDownWhereItLastFitted) {
    auto mode = BeginEditing();
    const Vec3 start = PreviewPlace(), target = NextTile();
    Input::Press(0, OnScreen(start));
    Frame();
    const Vec3 view = city.CameraController().Camera().Owner().Position();
    for (int i = 1; i <= 10; ++i) {
        Input::Move(0, OnScreen(Lerp(start, target, float(i) / 10)));
        Frame();
    }
    EXPECT_LT(glm::distance(PreviewPlace(), target), 0.01f);
    EXPECT_EQ(Tiles(Tile::TileStates::Selected), std::vector{target});
    EXPECT_EQ(city.CameraController().Camera().Owner().Position(), view);

    // Over the town hall it floats, and a second finger ends the ride.
    Input::Move(0, OnScreen(Vec3(0)));
    Frame();
    EXPECT_FLOAT_EQ(PreviewPlace().y, BuildMode::kArrowHeight);
    const Vec3 nearest = Tiles(Tile::TileStates::Selected).at(0);
    Input::Press(1, OnScreen(Vec3(0)) + Vec2(80));
    Frame();
    Input::Move(0, OnScreen(Vec3(0)) + Vec2(5));
    Frame();
    Input::Release(0);
    Input::Release(1);
    visit.game.PassSeconds(1.5);
    EXPECT_EQ(PreviewPlace(), nearest);
}

TEST_F(BuildModeTest, OneThatIsFlickedIntoTheSeaComesBack) {
    auto mode = BeginEditing();
    const Vec3 start = PreviewPlace();
    city.CameraController().Camera().orthographicSize = 40;  // all land is seen, and more
    Input::Press(0, OnScreen(start));
    Frame();
    Input::Move(0, OnScreen(Vec3(25, 0, -25)));
    Frame();
    Input::Release(0);
    visit.game.PassSeconds(1.5);
    EXPECT_EQ(PreviewPlace(), start);
}

TEST_F(BuildModeTest, AtTheBorderTheViewGoesOnUnderAFingerThatRests) {
    auto mode = BeginEditing();
    const Vec2 border = Input::ScreenSize() * Vec2(0.97f, 0.5f);
    Input::Press(0, OnScreen(PreviewPlace()));
    Frame();
    Input::Move(0, border);
    Frame();
    const Vec3 before = PreviewPlace();
    visit.game.PassSeconds(0.5);
    EXPECT_GT(glm::distance(PreviewPlace(), before), 1);
    EXPECT_NEAR(OnScreen(PreviewPlace()).x, border.x, 20);  // it follows the view
    Input::Release(0);
}

// What it would collect rises to meet it.
TEST_F(BuildModeTest, RewardsRiseUnderTheBuildingAndLieDownAgain) {
    const Vec3Int cell(7, 0, 9);
    const MapReward& gift = *Assets::Get<Template>("city/rewards/Reward")->Original().GetComponent<MapReward>();
    const SceneObject& lying = controller.MapsRewards().AddReward(MapRewardDef(gift), cell)->Owner();
    auto mode = BeginEditing();
    const Vec3 elsewhere = NextTile();
    for (const bool isOver : {true, false, true}) {
        Tap(isOver ? city.GetWorldPosition(cell) : elsewhere);
        visit.game.PassSeconds(1.5);
        EXPECT_EQ(lying.Position().y, isOver ? settings.FindBuilding(1)->ArrowHeight() - 0.5f : 0);
    }
    mode->StopBuild();
    visit.game.PassSeconds(0.5);
    EXPECT_EQ(lying.Position().y, 0);
}

// Who drags the view along, or lets go of it, meant no tile.
TEST_F(BuildModeTest, MovingTheViewLeavesTheBuildingWhereItIs) {
    auto mode = BeginEditing();
    const Vec3 start = PreviewPlace(), tile = NextTile();
    Input::Press(0, OnScreen(tile) + Vec2(220, 0));
    Frame();
    for (int i = 0; i < 12; ++i) {
        Input::Move(0, OnScreen(tile) + Vec2(220 - i * 3, 0));
        Frame();
    }
    visit.game.PassSeconds(0.5);
    Input::Release(0);
    visit.game.PassSeconds(1);
    EXPECT_EQ(PreviewPlace(), start);
}

TEST_F(BuildModeTest, AFullBoardHasNoRoomAndAsksForNone) {
    const BuildingDefinition& house = *settings.FindBuilding(1);
    ASSERT_TRUE(BuildMode::HasSpace(city, house));
    const int size = city.Settings().size;
    for (int x = 0; x < size; ++x)
        for (int z = 0; z < size; ++z)
            if (city.IsBuildSpace({x, 0, z}, {1, 0, 1})) city.PlaceBuildingUnchecked(house, {x, 0, z}, false);
    EXPECT_FALSE(BuildMode::HasSpace(city, house));
    auto full = Begin();
    full->InitBuild();
    full->FinishBuild();
    visit.game.PassSeconds(1);
    EXPECT_EQ(full->State(), BuildMode::States::Done);
    EXPECT_EQ(Left(), 0);
}
