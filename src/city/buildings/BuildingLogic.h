#pragma once
#include "city/grid/CityEntity.h"
#include "engine/tasks/Task.h"

class BuildingFactory;

// A building that stands in the city, whether it is seen or not.
class BuildingLogic : public Object, public IBuilding {
public:
    BuildingLogic(BuildingFactory& factory, const BuildingDefinition& definition, const Vec3& position, float gridSize);

    Task<::BuildingVisuals*> SpawnBuilding();

    const BuildingDefinition& Definition() const override;
    Vec3 Position() const override;
    ::BuildingVisuals* BuildingVisuals() const override;
    void Destroy() override;
    void SetActive(bool active) override;
    bool isActive() const override;
};
