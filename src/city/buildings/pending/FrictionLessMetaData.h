#pragma once
#include "core/persistence/JsonComposedPersistentData.h"
#include "engine/streams/Subject.h"

// The buildings that the player has won and not placed yet, the oldest first. 0 stands for one that is still to be
// chosen.
class FrictionLessMetaData : public JsonComposedPersistentData {
public:
    static Subject<bool>& OnBuildingsPendingChanged() { return _onBuildingsPendingChanged; }

    FrictionLessMetaData() : JsonComposedPersistentData("frictionlessmeta_data") {}

    const std::vector<int>& BuildingsPending() const { return _buildingsPending; }
    int SpecialBuildingsPendingCount() const { return _specialBuildingsCount; }

    void AddPendingBuilding(int id, bool isSpecial);
    void RemovePendingBuilding(bool isSpecial);  // the oldest
    void ClearPendingBuildings();
    void InternalReset() override;

    FIELDS_OF(JsonComposedPersistentData, _buildingsPending, _specialBuildingsCount)

protected:
    const FieldTable& SavedFields() override { return FieldsOf(*this); }

private:
    void SetInternalDirty();

    static inline Subject<bool> _onBuildingsPendingChanged;

    std::vector<int> _buildingsPending;
    int _specialBuildingsCount = 0;
};
