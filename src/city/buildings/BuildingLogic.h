#pragma once
#include <memory>
#include <optional>

#include "city/grid/CityEntity.h"
#include "engine/streams/Subscription.h"
#include "engine/tasks/Task.h"

class BuildingFactory;
class CullingGroup;

// A building that stands in the city, whether it is seen or not. It borrows its looks while the camera sees its place.
class BuildingLogic : public Object, public IBuilding {
public:
    static constexpr int TownHallId = 999;  // it is always seen
    static constexpr float ContentMultiplier = 0.8f;

    BuildingLogic(BuildingFactory& factory, const BuildingDefinition& definition, const Vec3& position, float gridSize);
    ~BuildingLogic() override;

    Task<::BuildingVisuals*> SpawnBuilding();
    void SpawnBuildingSync() { SpawnBuilding(); }

    const BuildingDefinition& Definition() const override { return _definition; }
    Vec3 Position() const override { return _position; }
    ::BuildingVisuals* BuildingVisuals() const override { return _buildingVisuals.Get(); }
    void Destroy() override;
    void SetActive(bool active) override;
    bool isActive() const override { return BuildingVisuals() != nullptr; }

private:
    void WatchCamera(float radius);
    void OnSeen(bool isSeen);
    Task<::BuildingVisuals*> Borrow();

    const BuildingDefinition& _definition;
    BuildingFactory& factory;
    const Vec3 _position;
    Ref<::BuildingVisuals> _buildingVisuals;
    std::unique_ptr<CullingGroup> culling;
    Subscription _watch;
    std::optional<Task<::BuildingVisuals*>> spawn;  // the last one that began
    bool _isDestroyed = false;
};
