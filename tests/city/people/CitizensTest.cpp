#include "city/people/CharactersController.h"
#include "city/people/CitizenSettings.h"
#include "city/people/CitizensManager.h"
#include "city/settings/CityMetaSettings.h"
#include "core/messages/GlobalGameMessages.h"
#include "engine/streams/Broker.h"
#include "features/season/SeasonPassSystem.h"
#include "tests/city/SettledCity.h"

namespace {
constexpr int kMostShown = 15, kStranded = 8;

SettledCity::Change With(int people, int housed) {
    return [=](CityState& state, RescueStickMenData&) {
        state.SetPeople(people);
        state.SetTotalHousedPeople(housed);
    };
}

struct Citizens {
    Citizens(int people, int housed) : city(With(people, housed)) {}

    CharactersController& Characters() const { return city.Controller().CharactersController(); }
    CityState& State() const { return city.Controller().State(); }
    int Walking() const { return Characters().WalkingCharactersCount() - kStranded; }
    void Run(const Routine& routine) {
        city.Game().PassUntil([&] { return !routine.IsRunning(); });
    }

    SettledCity city;
    const CityMetaSettings& meta = city.Controller().CityMeta();
    CitizensManager manager{city.Board(), State(), meta, Characters()};
};
}  // namespace

TEST(CitizensTest, AReturningPlayerFindsHisPeople) {
    const struct { int people, housed, waiting, walking; } visits[] = {{4, 10, 4, 6}, {40, 1000, kMostShown, 300}};
    for (const auto& [people, housed, waiting, walking] : visits) {
        const Citizens citizens(people, housed);
        EXPECT_EQ(citizens.Characters().TownhallCharactersCount(), waiting);
        EXPECT_EQ(citizens.Walking(), walking);
    }
}

TEST(CitizensTest, ANewHouseTakesThoseWhoWaitedLongestAndTheyWalkTheStreets) {
    Citizens citizens(5, 10);
    std::vector<int> housed;
    const auto listening = Broker::On<GlobalGameMessages::AddCitizensMessage>().Subscribe(
        [&](const auto& message) { housed.push_back(message.Amount); });
    citizens.Run(citizens.manager.MoveCharactersToHouse(citizens.city.Controller(), citizens.city.Build({12, 0, 9})));
    citizens.city.Pass(0.1);
    EXPECT_EQ(housed, std::vector<int>{citizens.meta.buildingHousedPeople});
    EXPECT_EQ(citizens.State().People(), 3);
    EXPECT_EQ(citizens.State().TotalHousedPeople(), 12);
    EXPECT_EQ(citizens.Characters().TownhallCharactersCount(), 3);
    EXPECT_EQ(citizens.Walking(), 12);
}

// Thirty levels: people come whenever the town hall empties, and nobody is lost on his way into a house.
TEST(CitizensTest, OverManyLevelsEverybodyWhoCameWaitsOrLivesInAHouse) {
    Citizens citizens(4, 6);
    int arrivals = 0;
    for (int level = 0; level < 30; ++level) {
        const int before = citizens.State().People();
        citizens.Run(citizens.manager.AddPeopleIntoTown(citizens.city.Controller(), /*endLevel=*/true));
        const int came = citizens.State().People() - before;
        arrivals += came > 0;
        EXPECT_TRUE(came == 0 || came == 1 || (came >= 15 && came < 20)) << came;
        IBuilding& house = citizens.city.Build({level % 15 + (level < 15 ? 1 : 2), 0, level < 15 ? 4 : 15});
        const int all = citizens.State().People() + citizens.State().TotalHousedPeople();
        citizens.Run(citizens.manager.MoveCharactersToHouse(citizens.city.Controller(), house));
        EXPECT_EQ(citizens.State().People() + citizens.State().TotalHousedPeople(), all);
        EXPECT_LE(citizens.Characters().TownhallCharactersCount(), citizens.State().People());
    }
    EXPECT_GT(arrivals, 2);
    EXPECT_GT(citizens.State().TotalHousedPeople(), 50);
}

TEST(CitizensTest, AFullTownHallTakesOneMoreWhoIsNotShown) {
    Citizens citizens(kMostShown, 6);
    citizens.Run(citizens.manager.AddPeopleIntoTown(citizens.city.Controller(), /*endLevel=*/true));
    EXPECT_EQ(citizens.State().People(), kMostShown + 1);
    EXPECT_EQ(citizens.Characters().TownhallCharactersCount(), kMostShown);
}
