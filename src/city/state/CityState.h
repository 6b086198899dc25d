#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "city/buildings/BuildingPlacementInfo.h"
#include "city/buildings/BuildingSettings.h"
#include "engine/streams/Subject.h"

// A building that stands in the city, by the lowest corner of its rectangle.
struct BuildingState {
    int id = 0, x = 0, z = 0;
    FIELDS(id, x, z)
};

// One of the buildings that are offered now, with what it brings.
struct BuildingSelectionInfo {
    int _id = 0;
    std::optional<RewardDefinition> _reward;

    int Id() const { return _id; }
    const std::optional<RewardDefinition>& Reward() const { return _reward; }
    FIELDS(_id, _reward)
};

// All that is remembered of the player's city. It is kept apart from his other records, as one document, and written
// every few seconds while it changes.
class CityState {
public:
    static const std::string CITY_SAVE_KEY;
    using Choices = std::vector<BuildingPlacementInfo>;

    static std::unique_ptr<CityState> Load();                             // none when there is none that can be read
    static std::unique_ptr<CityState> FromText(const std::string& text);  // none for an empty one; throws what is wrong
    void Note() const;  // goes to the disk with whatever is saved next
    void Save(bool fireEvent);
    static void Delete();
    void StartSavingCycle();
    void StopSavingCycle() { _saveDisposable.End(); }
    void Dispose();
    void SetDirty() { isDirty = true; }
    void ResetDirtyState() { isDirty = false; }
    bool IsDirty() const { return isDirty; }
    void ForceNewState(const CityState& newState);
    Subject<const CityState&>& OnStateSaved() { return onStateSaved; }

    const std::vector<BuildingState>& Buildings() const { return buildings; }
    void AddBuilding(int id, int x, int z);
    void AddBuildingDebug(int id, int x, int z);  // who builds many saves once

    int TotalHousedPeople() const { return totalHousedPeople; }
    void SetTotalHousedPeople(int newPeople) { SetCount(totalHousedPeople, newPeople); }
    int People() const { return people; }  // who wait at the town hall
    void SetPeople(int newPeople) { SetCount(people, newPeople); }
    int GameLevel() const { return gameLevel; }  // in which the city last looked for new levels; 0: never visited
    void SetGameLevel(int newLevel) { SetCount(gameLevel, newLevel); }
    std::string Name() const { return name.value_or(""); }
    void SetName(const std::string& newName) { Set(name, std::optional(newName)); }
    int Seed() const { return seed; }
    void SetSeed(int newSeed) { Set(seed, newSeed); }
    int IsBuildModeBuildingId() const { return isBuildModeBuildingId; }
    int BuildingsBySelection() const { return buildingsBySelection; }
    void SetBuildingsBySelection(int count) { Set(buildingsBySelection, count); }

    // --- the offer that the player hasn't answered yet: none or a list
    void SetCurrentChoices(const Choices* choices);
    void ResetChoices() { SetCurrentChoices(nullptr); }
    void TakeGift(const CityState& former);  // which waits there for its place; a gift is offered alone
    const Choices* GetCurrentChoices(const BuildingSettings& settings);

    // The form of the document.
    FIELDS(buildings, totalHousedPeople, people, level, gameLevel, dataVersion, name, seed, isBuildModeBuildingId,
           buildingsBySelection, currentSelection)

private:
    template <class T>
    void Set(T& member, T value) {
        member = std::move(value);
        SetDirty();
    }
    void SetCount(int& member, int value) {
        if (member != value) Set(member, std::max(0, value));
    }

    std::vector<BuildingState> buildings;  // in the order in which they were placed, without the town hall
    int totalHousedPeople = 0, people = 0, level = 0, gameLevel = 0;
    std::optional<std::string> dataVersion, name;
    int seed = 0, isBuildModeBuildingId = 0, buildingsBySelection = 0;
    std::optional<std::vector<BuildingSelectionInfo>> currentSelection;

    Subject<const CityState&> onStateSaved;
    Subscription _saveDisposable;
    bool isDirty = false;
    std::optional<Choices> currentChoices;  // the offer, once its buildings were looked up
};

inline const CityState::Choices* CityState::GetCurrentChoices(const BuildingSettings& settings) {
    if (!currentChoices && currentSelection) {
        currentChoices.emplace();
        for (const auto& [id, reward] : *currentSelection)
            currentChoices->emplace_back(settings.FindBuilding(id), reward);
    }
    return currentChoices ? &*currentChoices : nullptr;
}
