#pragma once
#include "engine/tasks/Task.h"

class BuildingDefinition;
class BuildingVisuals;
class SceneObject;

// Keeps the looks of buildings that aren't seen now, for others of their kind.
class BuildingFactory : public Object {
public:
    explicit BuildingFactory(SceneObject& root);

    Task<BuildingVisuals*> GetBuilding(const BuildingDefinition& definition);
    void FreeBuilding(int id, BuildingVisuals& buildingVisuals);
    void DeInit();
};
