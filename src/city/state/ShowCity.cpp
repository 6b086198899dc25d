#include "city/CityController.h"
#include "city/buildings/BuildMode.h"
#include "city/state/CityState.h"
#include "driver/Script.h"
#include "engine/scene/World.h"

// For scripts: the city as it is now, which may be ahead of its document.
static json::value DescribeCity() {
    const auto* city = World::FindFirst<CityController>();
    if (!city || !city->HasState()) return nullptr;
    json::object described{{"mode", EnumText(city->Mode())}, {"isOnLevelUp", city->IsOnLevelUp()}};
    const json::value state = WriteFields(city->State());
    described.insert(state.get_object().begin(), state.get_object().end());
    return described;
}
SHOW("city", DescribeCity);

// "Idle": the player is free to look around; "Build": he may place the building that he holds.
static bool IsCityAt(const std::string& name) {
    const auto* city = World::FindFirst<CityController>();
    if (!city || !city->HasState()) return false;
    if (name == "Build") return city->BuildMode() && city->BuildMode()->State() == BuildMode::States::Editing;
    if (name == "Idle") return city->IsWelcomeOver() && city->Mode() == CityMode::Idle;
    throw ScriptError("a city is at Idle or Build");
}
UNTIL("city", IsCityAt);
