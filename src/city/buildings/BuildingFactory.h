#pragma once
#include <map>
#include <memory>
#include <vector>

#include "engine/assets/LoadHandle.h"
#include "engine/assets/Template.h"

class BuildingDefinition;
class BuildingVisuals;

// The looks of one kind of building, for as many as are seen at once.
class BuildingPool : public Object {
public:
    BuildingPool(const BuildingDefinition& definition, SceneObject& root) : definition(definition), root(root) {}

    Task<BuildingVisuals*> GetBuilding();  // none: its template can't be read
    void FreeBuilding(BuildingVisuals& building);
    void Dispose();

private:
    Task<const BuildingVisuals*> LoadTemplate();

    std::vector<Ref<BuildingVisuals>> buildings, freeBuildings;  // all; and those that nobody needs now
    const BuildingDefinition& definition;
    SceneObject& root;
    LoadHandle<Template> buildingHandle;
    const BuildingVisuals* loadedTemplate = nullptr;
};

// Keeps the looks of buildings that aren't seen now, for others of their kind.
class BuildingFactory : public Object {
public:
    explicit BuildingFactory(SceneObject& root) : root(root) {}

    Task<BuildingVisuals*> GetBuilding(const BuildingDefinition& definition);
    void FreeBuilding(int id, BuildingVisuals& buildingVisuals);
    void DeInit();

private:
    SceneObject& root;
    std::map<int, std::unique_ptr<BuildingPool>> pools;
};
