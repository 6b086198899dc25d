/*
 * Follows buildings that wait in a queue until the player places them. The first test works on the
 * queue alone and listens to the counts it sends out; the second switches the feature on, reloads
 * the game and plays through two placements with a break between them. The start button on the
 * main screen shows whether something is waiting, and the city's build mode shows how far a
 * placement has come.
 */
#include "city/CityController.h"
#include "city/buildings/BuildMode.h"
#include "city/buildings/choice/BuildingSelectionButton.h"
#include "city/buildings/pending/FrictionLessMetaBuildButton.h"
#include "city/buildings/pending/FrictionLessMetaFeature.h"
#include "city/state/CityState.h"
#include "core/messages/FrictionlessMetaMessages.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/City.h"
#include "engine/streams/Broker.h"
#include "engine/ui/Interface.h"
#include "engine/ui/controls/Button.h"
#include "game/boot/GameLoadingSystem.h"
#include "game/features/FeaturesSystem.h"
#include "tests/city/VisitedCity.h"

namespace {
using Tamber::Data::Remote::Config::Model::RCM_FrictionLessMeta;

// Looked up anew on each call, so that no reference is carried across the reload in the second
// test.
FrictionLessMetaFeature& Queue() {
    return *ServiceLocator::GetService<FeaturesSystem>()->GetFeature<FrictionLessMetaFeature>();
}

// The button on the main screen; none while nothing waits.
SceneObject* StartButton() {
    for (auto* button : World::FindAll<FrictionLessMetaBuildButton>())
        if (button->Owner().Name() == "WaitingBuildings") return &button->Owner();
    return nullptr;
}
}  // namespace

TEST(FrictionLessMetaTest, TheQueueIsKeptAndCountsItsSpecialBuildings) {
    VisitedCity visit;
    std::vector<int> counts;
    const auto listening = Broker::On<FrictionlessMetaMessages::BuildingCountUpdated>().Subscribe(
        [&](const auto& message) { counts.push_back(message.count); });
    for (const int id : {0, 12, 54321}) Queue().AddPendingBuilding(id);
    EXPECT_EQ(Queue().BuildingsPending(), (std::vector{0, 12, 54321}));
    // All three are kept, even 54321, but only 12 counts as special.
    EXPECT_EQ(Queue().SpecialBuildingsPendingCount(), 1);
    visit.game.PassSeconds(6);
    EXPECT_FALSE(StartButton());  // it isn't available

    Queue().RemovePendingBuilding();
    // The queue is emptied from the front: 0 has gone and 12 is still waiting.
    EXPECT_EQ(Queue().SpecialBuildingsPendingCount(), 1);
    // One removal more than there are buildings. The last finds the queue empty, does no harm and
    // still sends a count, hence the two zeros at the end of the list below.
    for (int i = 0; i < 3; ++i) Queue().RemovePendingBuilding();
    EXPECT_EQ(Queue().SpecialBuildingsPendingCount(), 0);
    EXPECT_EQ(counts, (std::vector{1, 2, 3, 2, 1, 0, 0}));
}

// From afar it is switched on; then each building waits until the player has time.
TEST(FrictionLessMetaTest, WaitingBuildingsArePlacedOneAfterTheOther) {
    VisitedCity visit;
    auto* settings = ServiceLocator::GetService<RemoteSettingsSystem>()->GetConfigModel<RCM_FrictionLessMeta>();
    // The model is handed out as const, so the cast is the way to change it here. It must happen
    // before the reload, after which the feature counts as enabled.
    ReadFields(const_cast<RCM_FrictionLessMeta&>(*settings), json::object{{"isAvailable", true}});
    ServiceLocator::GetService<GameLoadingSystem>()->ReloadGame(EInitialState::City);
    visit.game.PassSeconds(8);
    // Fetched after the reload, because the city from before it is no longer the one being played.
    auto& city = *World::FindFirst<CityController>();
    ASSERT_TRUE(Queue().Enabled());
    EXPECT_FALSE(StartButton());
    Queue().AddPendingBuilding(12);
    Queue().AddPendingBuilding(0);
    ASSERT_TRUE(StartButton());

    // Waits for the state, not for a fixed time. The null check is needed while there is no build
    // mode yet.
    const auto untilEditing = [&] {
        visit.game.PassUntil(
            [&] { return city.BuildMode() && city.BuildMode()->State() == BuildMode::States::Editing; });
    };
    StartButton()->GetComponent<Button>()->Click();
    for (const std::size_t placed : {1, 2}) {
        untilEditing();
        city.FinishBuildMode();
        visit.game.PassUntil([&] { return city.State().Buildings().size() == placed; });
        if (placed == 2) break;
        // Nobody has clicked here: after the first placement the next waiting building opens build
        // mode by itself.
        untilEditing();
        visit.game.PassSeconds(1);
        EXPECT_EQ(Interface::Click("QuitBuilding"), "");  // to go on later
        visit.game.PassSeconds(2);
        EXPECT_EQ(city.Mode(), CityMode::Idle);
        EXPECT_FALSE(World::FindFirst<BuildingSelectionButton>()) << "nothing is left to choose";
        // Quitting has kept the building in the queue, so the button is still there and takes it
        // up again for the second round.
        StartButton()->GetComponent<Button>()->Click();
    }
    visit.game.PassSeconds(10);
    // The one that was added first was also placed first.
    EXPECT_EQ(city.State().Buildings()[0].id, 12);
    EXPECT_TRUE(Queue().BuildingsPending().empty());
    EXPECT_FALSE(StartButton());
    EXPECT_EQ(city.Mode(), CityMode::Idle);
}
