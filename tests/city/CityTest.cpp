#include "city/grid/City.h"

#include <gmock/gmock.h>

#include "city/CityController.h"
#include "city/buildings/BuildingSettings.h"
#include "city/grid/CityCamera.h"
#include "city/grid/RoadBuilder.h"
#include "city/scenery/Tree.h"
#include "city/settings/CitySettings.h"
#include "city/state/CityState.h"
#include "city/walking/NavigationSystem.h"
#include "core/messages/GlobalGameMessages.h"
#include "engine/navigation/NavMesh.h"
#include "engine/streams/Broker.h"
#include "tests/city/VisitedCity.h"

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {
// The board of the city, cleared, on which each test builds what it needs.
struct CityTest : testing::Test {
    void SetUp() override {
        World::FindFirst<CityController>()->CleanUp();
        city.Init(settings);
        visit.game.PassSeconds(0.1);
    }
    const BuildingDefinition& Kind(int size, EBuildingType type) const {
        return *settings.GetSelectableBuildingsFromSizeAndType({size, 0, size}, type).at(0);
    }
    IBuilding& Build(const BuildingDefinition& kind, int x, int z) {
        const auto task = city.PlaceBuildingUnchecked(kind, {x, 0, z}, false);
        return *task.Result();
    }
    // "10,9 10,11"
    template <class Cells>
    static std::string Written(const Cells& cells) {
        std::string text;
        for (const auto& [x, z] : cells) text += fmt::format("{}{},{}", text.empty() ? "" : " ", x, z);
        return text;
    }
    std::string Spaces(int size) const {
        City::Places places;
        std::vector<std::shared_ptr<Space>> spaces;
        EXPECT_EQ(city.GetBuildSpaces({size, 0, size}, places, spaces), int(spaces.size()));
        std::vector<std::pair<int, int>> starts;
        for (const auto& space : spaces) starts.emplace_back(space->start.x, space->start.z);
        return Written(starts);
    }
    static std::string Cells(const City::Places& places) {
        std::vector<std::pair<int, int>> cells;
        for (const Place* place : places) cells.emplace_back(place->X, place->Z);
        return Written(cells);
    }
    // What lies where, in a stable order, and which of its arms are paths.
    std::string Roads() const {
        std::vector<std::string> pieces;
        for (const auto& road : roads.Roads()) {
            const Vec3 at = road->Owner().Position(), way = road->Owner().Right();
            const Vec4 arms = road->Owner().GetComponent<Drawable>()->Properties().GetVector("_Arms");
            std::string paths;
            for (int arm = 0; arm < 4; ++arm)
                if (arms[arm] > 0 && arms[arm] < 0.5f) paths += fmt::format(" {}", arm);
            pieces.push_back(fmt::format("{} {},{} to {:.0f},{:.0f}{}", road->Owner().Name(), at.x, at.z, way.x, way.z,
                                         paths.empty() ? "" : " paths" + paths));
        }
        std::ranges::sort(pieces);
        return fmt::format("{}", fmt::join(pieces, "\n"));
    }

    VisitedCity visit;
    City& city = *World::FindFirst<City>();
    RoadBuilder& roads = *World::FindFirst<RoadBuilder>();
    const BuildingSettings& settings = city.Settings().BuildingSettings();
    const BuildingDefinition &house = Kind(1, EBuildingType::Basic), &large = Kind(2, EBuildingType::Special);
};

struct Reward : ICityEntity {
    void Destroy() override { ++destroyed; }
    void SetActive(bool) override {}
    bool isActive() const override { return true; }
    int destroyed = 0;
};
}  // namespace

TEST_F(CityTest, CellsLieAroundTheMiddleOfTheWorld) {
    EXPECT_EQ(city.GetWorldPosition(0, 19), Vec3(-19, 0, 19));
    EXPECT_EQ(city.GetCenter({4, 0, 4}, {2, 0, 2}), Vec3(-10, 0, -10));
    for (const auto& [point, cell] : {std::pair(Vec3(-20.5f, 3, 0), Vec3Int(0, 0, 10)), {{20.5f, 0, 0}, {20, 0, 10}}})
        EXPECT_EQ(city.GetGrid(point), cell);
    EXPECT_EQ(city.GetPlace(Vec3(20.5f, 0, 0)), nullptr);
    EXPECT_TRUE(city.IsValidSpace({18, 0, 18}, {2, 0, 2}));
    for (const Vec3Int& start : {Vec3Int(-1, 0, 3), {19, 0, 3}, {3, 0, 2147483647}})
        EXPECT_FALSE(city.IsValidSpace(start, {2, 0, 2}));
}

TEST_F(CityTest, ItGrowsAlongTheSidesOfItsBuildings) {
    EXPECT_EQ(Spaces(1), "");
    EXPECT_THAT(city.GetRewardPlaces(3), IsEmpty());

    Build(house, 10, 10);
    EXPECT_EQ(Spaces(1), "9,10 10,9 10,11 11,10");
    EXPECT_EQ(Cells(city.GetPlacesAroundBuildings()), "9,9 9,10 9,11 10,9 10,11 11,9 11,10 11,11");
    Build(house, 10, 12);
    EXPECT_EQ(Spaces(1), "9,10 10,9 10,11 11,10 9,12 10,11 10,13 11,12");  // between them twice
    for (const Place* place : city.GetRewardPlaces(3))
        EXPECT_GE(city.GetClosestSpace({place->X, 0, place->Z}, city.GetPlacesAroundBuildings()), 2);

    const auto refused = city.PlaceBuilding(house, {10, 0, 12}, false),
               off = city.PlaceBuilding(large, {19, 0, 0}, false);
    EXPECT_EQ(refused.Result(), nullptr);
    EXPECT_EQ(off.Result(), nullptr);
    EXPECT_EQ(city.Buildings().size(), 2u);
}

TEST_F(CityTest, LargeBuildingsFindTheirPlace) {
    const IBuilding& building = Build(large, 4, 4);
    EXPECT_EQ(Spaces(2), "2,3 2,4 2,5 3,2 3,6 4,2 4,6 5,2 5,6 6,3 6,4 6,5");
    EXPECT_EQ(Cells(city.GetPlacesAroundBuilding(building)).size(), std::string_view("3,3 ").size() * 16 - 1);
    EXPECT_EQ(city.GetPlace(5, 5)->Building(), &building);
    EXPECT_EQ(city.SpecialBuildingsCount(), 1);
    city.CleanUp();
    EXPECT_EQ(city.SpecialBuildingsCount(), 0);
    EXPECT_TRUE(city.IsFreeSpace({0, 0, 0}, {20, 0, 20}));
}

// A saved city may come from another version.
TEST_F(CityTest, SavedBuildingsThatDontFitAreLeftOut) {
    std::vector<std::string> said;
    const Subscription listening = Log::Lines().Subscribe([&](const LogLine& line) { said.emplace_back(line.text); });
    city.GenerateBuildings(
        {{house.ID(), 3, 3}, {-7, 4, 4}, {house.ID(), 20, 0}, {large.ID(), 2147483647, 5}, {house.ID(), 0, 0}});
    EXPECT_EQ(city.Buildings().size(), 2u);
    EXPECT_THAT(said, Contains("GenerateBuildings: Can't place building at 20:0"));
}

TEST_F(CityTest, ClearedCellsLetGoOfWhatStoodThere) {
    {
        Reward reward;
        city.PlaceObject(reward, city.GetCenter({0, 0, 0}, {2, 0, 2}), {2, 0, 2});
        EXPECT_FALSE(city.IsFreeSpace(1, 1));
        EXPECT_FALSE(city.IsSpaceUnlock({10, 0, 10}, {20, 0, 20}));  // nothing but the border around it
        EXPECT_TRUE(city.IsSpaceUnlock({1, 0, 1}, {2, 0, 2}));
        city.ClearSpace({0, 0, 0}, {1, 0, 2});
        EXPECT_EQ(reward.destroyed, 1);
        EXPECT_TRUE(city.IsFreeSpace(0, 0));
        EXPECT_FALSE(city.IsFreeSpace(1, 0));
    }
    EXPECT_TRUE(city.IsFreeSpace(1, 0));  // it is gone
}

// --- roads

TEST_F(CityTest, RoadsGoRoundEachBuilding) {
    roads.Build();
    EXPECT_THAT(roads.Roads(), IsEmpty());
    Build(house, 10, 10);
    roads.Build();
    EXPECT_EQ(Roads(),
              "Bend 0,0 to 1,0\nBend 0,2 to 0,-1\nBend 2,0 to 0,1\nBend 2,2 to -1,0\n"
              "Straight 0,1 to 0,-1\nStraight 1,0 to 1,0\nStraight 1,2 to 1,0\nStraight 2,1 to 0,-1");
}

TEST_F(CityTest, BetweenHousesFewWaysAreStreets) {
    for (const int x : {10, 11, 12}) Build(house, x, 10);
    roads.Build();
    EXPECT_THAT(Roads(), AllOf(HasSubstr("Straight 2,1 to 0,-1 paths 0 2\n"), HasSubstr("Straight 4,1 to 0,-1\n"),
                               HasSubstr("Fork 2,0 to 1,0 paths 3"), HasSubstr("Fork 2,2 to -1,0 paths 3"),
                               Not(HasSubstr("Bend 0,0 to 1,0 paths"))));
}

// Whether the roads are laid at once or building by building, they are the same; also along the border.
TEST_F(CityTest, RoadsGrowWithTheCity) {
    for (const auto& [kind, x, z] :
         {std::tuple(&house, 0, 0), {&house, 1, 0}, {&large, 0, 1}, {&large, 18, 18}, {&house, 17, 19}}) {
        IBuilding& building = Build(*kind, x, z);
        roads.BuildAroundBuilding(city.GetPlacesAroundBuilding(building));
    }
    const std::string grown = Roads();
    roads.Build();
    EXPECT_EQ(Roads(), grown);
    roads.CleanUp();
    roads.Build();
    EXPECT_EQ(Roads(), grown);
}

TEST_F(CityTest, PeopleKeepToTheRoads) {
    Build(house, 14, 14);
    roads.Build();
    World::FindFirst<NavigationSystem>()->UpdateNavMesh(true);
    visit.game.PassSeconds(0.1);
    for (const auto& [point, isRoad] :
         {std::pair(Vec3(9, 0, 8), true), {{8, 0, 9.9f}, true}, {{9, 0, 9}, false}, {{13, 0, 13}, false}})
        EXPECT_EQ(NavMesh::Nearest(point, 0.15f).has_value(), isRoad) << point.x << " " << point.z;
}

// --- woods

TEST_F(CityTest, TreesGiveWayToBuildings) {
    Build(house, 10, 10);
    Place& kept = *city.GetPlace(5, 5);
    Reward reward;
    kept.Add(reward);
    city.GenerateTrees(city.GetPlacesAroundBuildings());
    const auto trees = [this](int x, int z) {
        return std::ranges::count_if(city.GetPlace(x, z)->Objects(),
                                     [](ICityEntity* entity) { return dynamic_cast<ITree*>(entity); });
    };
    EXPECT_EQ(trees(9, 9), 0);
    EXPECT_EQ(trees(5, 5), 0);
    EXPECT_EQ(trees(8, 9), 1);

    const City::Places around = city.GetBuildPlaces({11, 0, 10}, {1, 0, 1});
    const std::vector<ITree*> doomed = city.GetTreePlacesAroundBuildings(around);
    EXPECT_EQ(doomed.size(), 3u);  // to the right of it
    city.ClearPlaces(city.GetPlacesAroundPlace(around), true);
    for (ITree* tree : doomed) tree->IsGonnaBeRemoved({});  // whoever held them may still say so
    EXPECT_EQ(trees(12, 10), 0);
    visit.game.PassSeconds(1);
}

TEST_F(CityTest, LikeTreesStandTogether) {
    city.GenerateTrees({});
    const auto kind = [this](int x, int z) {
        return dynamic_cast<FakeTree&>(*city.GetPlace(x, z)->Objects().at(0)).material.Get();
    };
    int alike = 0, apart = 0;
    for (int x = 0; x < 10; ++x)
        for (int z = 0; z < 20; ++z) {
            alike += kind(x, z) == kind(x + 1, z);
            apart += kind(x, z) == kind(x + 10, 19 - z);
        }
    EXPECT_GT(alike, apart * 3 / 2);
}

TEST_F(CityTest, TheSeasonDressesTheLand) {
    using GlobalGameMessages::SeasonPassStartMessage;
    Build(house, 10, 10);
    roads.Build();
    city.GenerateTrees(city.GetPlacesAroundBuildings());
    const auto looks = [this] {
        std::set<std::string> names;
        for (ICityEntity* tree : city.GetPlace(2, 2)->Objects())
            names.insert(dynamic_cast<FakeTree&>(*tree).material->AssetName());
        names.insert(roads.Roads()[0]->Owner().GetComponent<Drawable>()->SharedMaterial()->AssetName());
        return fmt::format("{}", fmt::join(names, " "));
    };
    EXPECT_THAT(looks(), Not(HasSubstr("Xmas")));
    for (const auto& [style, isStyled] : {std::pair("Xmas", true), {"Unheard", true}, {"Normal", false}}) {
        Broker::Publish(SeasonPassStartMessage{style, isStyled});
        visit.game.PassSeconds(0.2);
        if (style == std::string_view("Xmas"))
            EXPECT_THAT(looks(), AllOf(HasSubstr("Road_Xmas"), HasSubstr("Look_Xmas")));
        else
            EXPECT_THAT(looks(), Not(HasSubstr("_")));
    }
}
