#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "economy/rewards/RewardDefinition.h"
#include "engine/streams/Subject.h"

class BuildingPlacementInfo;
class BuildingSettings;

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

// All that is remembered of the player's city. It is kept apart from his other records, as one document.
class CityState {
public:
    static const std::string CITY_SAVE_KEY;

    static std::unique_ptr<CityState> Load();  // none when there is none that can be read
    void Save(bool fireEvent);
    static void Delete();
    void StartSavingCycle();
    void StopSavingCycle();
    void Dispose();
    void SetDirty();
    void ResetDirtyState();
    void ForceNewState(const CityState& newState);
    Subject<const CityState&>& OnStateSaved();

    const std::vector<BuildingState>& Buildings() const;
    void AddBuilding(int id, int x, int z);
    void AddBuildingDebug(int id, int x, int z);  // who builds many saves once

    int TotalHousedPeople() const;
    void SetTotalHousedPeople(int people);
    int People() const;  // who wait at the town hall
    void SetPeople(int people);
    int GameLevel() const;  // in which the city last looked for new levels; 0: never visited
    void SetGameLevel(int level);
    const std::string& Name() const;
    void SetName(const std::string& name);
    int Seed() const;
    void SetSeed(int seed);
    int BuildingsBySelection() const;
    void SetBuildingsBySelection(int buildings);

    // --- the offer that the player hasn't answered yet: none or a list
    void SetCurrentChoices(const std::vector<BuildingPlacementInfo>* choices);
    void ResetChoices();
    const std::vector<BuildingPlacementInfo>* GetCurrentChoices(const BuildingSettings& settings);
};
