#include "city/state/CityState.h"

#include "city/buildings/BuildingDefinition.h"
#include "core/messages/GlobalGameMessages.h"
#include "core/services/BreadcrumbsLogger.h"
#include "engine/assets/Preferences.h"
#include "engine/streams/Broker.h"
#include "engine/streams/Timers.h"

const std::string CityState::CITY_SAVE_KEY = "CITY_SAVE";

// --- the document

std::unique_ptr<CityState> CityState::Load() {
    const std::string text = Preferences::GetText(CITY_SAVE_KEY);
    try {
        return FromText(text);
    } catch (const std::runtime_error& error) {
        Log::Error(std::string("CityState ERROR:") + error.what());
        BreadcrumbsLogger::Log(std::string("CityState ERROR: ") + error.what());
        Broker::Publish(GlobalGameMessages::BrokenDataMessage{CITY_SAVE_KEY, text});
        return nullptr;
    }
}

std::unique_ptr<CityState> CityState::FromText(const std::string& text) {
    if (text.empty()) return nullptr;
    std::string problem;
    std::optional<json::value> document = ParseJson(text, &problem);
    if (!document) throw std::runtime_error(problem);
    if (document->is_null()) return nullptr;
    if (!document->is_object()) throw std::runtime_error("this is no city");
    json::object& members = document->get_object();
    if (const json::value* placed = members.if_contains("buildings"); placed && placed->is_null())
        members.erase("buildings");
    auto state = std::make_unique<CityState>();
    ReadFields(*state, *document);
    return state;
}

void CityState::Note() const { Preferences::SetText(CITY_SAVE_KEY, ToText(WriteFields(*this))); }

void CityState::Save(bool fireEvent) {
    Note();
    Preferences::Flush();
    if (fireEvent) onStateSaved.Emit(*this);
    ResetDirtyState();
}

void CityState::Delete() { Preferences::Delete(CITY_SAVE_KEY); }

void CityState::StartSavingCycle() {
    constexpr double kPeriod = 5;
    _saveDisposable = Timers::Every(kPeriod, [this] {
        if (isDirty) Save(true);
    });
}

void CityState::Dispose() {
    Save(true);
    StopSavingCycle();
}

void CityState::ForceNewState(const CityState& newState) {
    buildings = newState.buildings;
    totalHousedPeople = newState.totalHousedPeople;
    people = newState.people;
    gameLevel = newState.gameLevel;
    dataVersion = newState.dataVersion;
    name = newState.name;
    seed = newState.seed;
    isBuildModeBuildingId = newState.isBuildModeBuildingId;
    buildingsBySelection = newState.buildingsBySelection;
    currentSelection = newState.currentSelection;
    currentChoices.reset();
    SetDirty();
    Save(true);
}

// --- buildings

void CityState::AddBuilding(int id, int x, int z) {
    AddBuildingDebug(id, x, z);
    SetDirty();
}

void CityState::AddBuildingDebug(int id, int x, int z) { buildings.push_back({id, x, z}); }

// --- the offer

void CityState::TakeGift(const CityState& former) {
    const auto& waiting = former.currentSelection;
    if (!currentSelection && waiting && waiting->size() == 1) Set(currentSelection, waiting);
}

void CityState::SetCurrentChoices(const Choices* choices) {
    std::optional<std::vector<BuildingSelectionInfo>> selection;
    if (choices) {
        selection.emplace();
        for (const BuildingPlacementInfo& choice : *choices)
            if (choice.Definition()) selection->push_back({choice.Definition()->ID(), choice.Reward()});
    }
    currentChoices.reset();
    Set(currentSelection, std::move(selection));
}
