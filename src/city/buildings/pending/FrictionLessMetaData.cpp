#include "city/buildings/pending/FrictionLessMetaData.h"

void FrictionLessMetaData::AddPendingBuilding(int id, bool isSpecial) {
    _specialBuildingsCount += isSpecial;
    _buildingsPending.push_back(id);
    SetInternalDirty();
}

void FrictionLessMetaData::RemovePendingBuilding(bool isSpecial) {
    if (_buildingsPending.empty()) return;
    _specialBuildingsCount = std::max(0, _specialBuildingsCount - isSpecial);
    _buildingsPending.erase(_buildingsPending.begin());
    SetInternalDirty();
}

void FrictionLessMetaData::ClearPendingBuildings() {
    InternalReset();
    SetInternalDirty();
}

void FrictionLessMetaData::InternalReset() {
    _buildingsPending.clear();
    _specialBuildingsCount = 0;
}

// Marked first: a listener may throw.
void FrictionLessMetaData::SetInternalDirty() {
    SetDirty();
    _onBuildingsPendingChanged.Emit(true);
}
