// What testers do to the city.
#include "city/CityController.h"
#include "city/buildings/BuildingSettings.h"
#include "city/grid/City.h"
#include "city/grid/RoadBuilder.h"
#include "city/state/CityState.h"
#include "core/messages/GameplayMessages.h"
#include "economy/currencies/TransactionInfo.h"
#include "engine/base/Random.h"
#include "engine/streams/Broker.h"
#include "features/season/SeasonPassSystem.h"

void CityController::ForceLevelUp(int amount) {
    Broker::Publish(GlobalGameMessages::GameplayMessages::DebugAddBuilding{});
    seasonPassSystem->AddStar(amount, {.location = TransactionLocation::Cheat});
    LevelUp(amount, {}, /*skipRegularBuilding=*/false);
}

void CityController::BuildRandom() {
    if (const BuildingDefinition* definition = buildingSettings->GetRandomBuilding()) BuildDebug(*definition);
}

void CityController::BuildDebug(const BuildingDefinition& definition) {
    City::Places places;
    std::vector<std::shared_ptr<Space>> spaces;
    city->GetBuildSpaces(definition.Size(), places, spaces);
    if (!spaces.empty())
        BuildDebugAtPosition(definition, spaces[std::size_t(Random::Range(0, int(spaces.size())))]->start);
}

Task<> CityController::BuildDebugAtPosition(const BuildingDefinition& definition, Vec3Int start) {
    IBuilding* building = co_await city->PlaceBuilding(definition, start, /*animated=*/false);
    if (!building) co_return;
    state->AddBuildingDebug(definition.ID(), start.x, start.z);
    roadBuilder->Build();
    City::Places places = city->GetPlacesAroundBuilding(*building);
    std::ranges::copy(city->GetBuildPlaces(start, definition.Size()), std::back_inserter(places));
    city->ClearPlaces(places, /*excludeBuilding=*/true);
    state->SetDirty();
}

void CityController::ResetProgress(bool withClear) {
    CleanUp();
    state->StopSavingCycle();
    if (withClear) CityState::Delete();
    Init();
}
