#include "city/buildings/BuildingFactory.h"

#include "city/buildings/BuildingDefinition.h"
#include "city/buildings/BuildingVisuals.h"
#include "core/util/ListExtensions.h"

// --- one kind

Task<BuildingVisuals*> BuildingPool::GetBuilding() {
    std::erase(freeBuildings, nullptr);
    if (!freeBuildings.empty()) {
        BuildingVisuals* building = ListExtensions::Pop(freeBuildings).Get();
        building->SetVisible(true);
        co_return building;
    }
    const BuildingVisuals* original = co_await LoadTemplate();
    if (!original) co_return nullptr;
    BuildingVisuals& building = Instantiate(*original, &root);
    building.Init();
    buildings.emplace_back(building);
    co_return &building;
}

// Whoever comes while it is loading waits for the same load.
Task<const BuildingVisuals*> BuildingPool::LoadTemplate() {
    if (loadedTemplate) co_return loadedTemplate;
    if (!buildingHandle.IsValid()) buildingHandle = definition.BuildingAsset().LoadAsync();
    const Template* loaded = co_await buildingHandle.Wait();
    loadedTemplate = loaded ? loaded->Original().GetComponent<BuildingVisuals>() : nullptr;
    if (!loadedTemplate) Log::Error(fmt::format("Building {} can't be shown", definition.ID()));
    co_return loadedTemplate;
}

// Out of everybody's sight: that is cheaper than to switch it off and on.
void BuildingPool::FreeBuilding(BuildingVisuals& building) {
    constexpr Vec3 kFarAway(100000, 0, 100000);
    if (std::ranges::find(freeBuildings, &building, &Ref<BuildingVisuals>::Get) != freeBuildings.end()) return;
    freeBuildings.emplace_back(building);
    building.Owner().SetPosition(kFarAway);
    building.SetVisible(false);
}

void BuildingPool::Dispose() {
    buildingHandle.Release();
    loadedTemplate = nullptr;
    freeBuildings.clear();
    for (const auto& building : std::exchange(buildings, {}))
        if (building) building->Destroy();
}

// --- all of them

Task<BuildingVisuals*> BuildingFactory::GetBuilding(const BuildingDefinition& definition) {
    auto& pool = pools[definition.ID()];
    if (!pool) pool = std::make_unique<BuildingPool>(definition, root);
    return pool->GetBuilding();
}

void BuildingFactory::FreeBuilding(int id, BuildingVisuals& buildingVisuals) {
    if (const auto pool = pools.find(id); pool != pools.end()) pool->second->FreeBuilding(buildingVisuals);
}

void BuildingFactory::DeInit() {
    for (const auto& [id, pool] : pools) pool->Dispose();
    pools.clear();
}
