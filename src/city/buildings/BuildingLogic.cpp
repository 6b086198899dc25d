#include "city/buildings/BuildingLogic.h"

#include "city/buildings/BuildingDefinition.h"
#include "city/buildings/BuildingFactory.h"
#include "city/buildings/BuildingVisuals.h"
#include "engine/render/drawables/CullingGroup.h"
#include "engine/streams/Timers.h"

BuildingLogic::BuildingLogic(BuildingFactory& factory, const BuildingDefinition& definition, const Vec3& position,
                             float gridSize)
    : _definition(definition), factory(factory), _position(position) {
    const float width = float(std::max(definition.Size().x, definition.Size().z)) * gridSize;
    if (definition.ID() == TownHallId)
        SpawnBuildingSync();
    else
        WatchCamera(width * ContentMultiplier);
}

BuildingLogic::~BuildingLogic() = default;

// --- seen and unseen

void BuildingLogic::WatchCamera(float radius) {
    culling = std::make_unique<CullingGroup>();
    culling->spheres = {{_position, radius}};
    culling->onChange = [this](int, bool isVisible) { OnSeen(isVisible); };
    _watch = Timers::EveryFrame([this] {
        culling->SetCamera(Camera::Main());
        culling->Update();
    });
}

void BuildingLogic::OnSeen(bool isSeen) {
    if (isSeen) return SpawnBuildingSync();
    ::BuildingVisuals* visuals = BuildingVisuals();
    if (!visuals) return;
    visuals->SetVisible(false);
    factory.FreeBuilding(_definition.ID(), *visuals);
    _buildingVisuals = nullptr;
}

// --- its looks

Task<::BuildingVisuals*> BuildingLogic::SpawnBuilding() {
    if (spawn && !spawn->IsFinished()) co_await *spawn;
    if (!_buildingVisuals) {
        spawn = Borrow();
        co_await *spawn;
    }
    co_return BuildingVisuals();
}

Task<::BuildingVisuals*> BuildingLogic::Borrow() {
    ::BuildingVisuals* visuals = co_await factory.GetBuilding(_definition);
    if (!visuals) co_return nullptr;
    if (_isDestroyed) {
        factory.FreeBuilding(_definition.ID(), *visuals);
        co_return nullptr;
    }
    _buildingVisuals = visuals;
    visuals->Owner().SetPosition(_position);
    visuals->SetVisible(true);
    co_return visuals;
}

void BuildingLogic::SetActive(bool active) {
    if (::BuildingVisuals* visuals = BuildingVisuals()) visuals->SetActive(active);
}

void BuildingLogic::Destroy() {
    _isDestroyed = true;
    if (::BuildingVisuals* visuals = BuildingVisuals()) visuals->Destroy();
    _buildingVisuals = nullptr;
    _watch.End();
    culling.reset();
}
