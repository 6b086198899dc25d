#include "city/walking/DestinationSources.h"

#include "city/buildings/BuildingDefinition.h"
#include "city/grid/CityEntity.h"
#include "city/grid/RoadBuilder.h"
#include "core/util/ListExtensions.h"
#include "engine/base/Random.h"
#include "engine/navigation/NavMesh.h"

Vec3 RoadDestinationSource::NextPosition(const Vec3& spawnOffset, float) {
    const Ref<Road> road = ListExtensions::GetRandomObject(roadBuilder.Roads());
    return road ? road->Owner().Position() + spawnOffset : spawnOffset;
}

Vec3 BuildingDestinationSource::NextPosition(const Vec3& spawnOffset, float forceGridSize) {
    constexpr float kNear = 0.75f;
    const Vec3 reach = Vec3(building.Definition().Size()) * (forceGridSize > 0 ? forceGridSize : gridSize) * 0.5f;
    const float x = Random::Range(-reach.x, reach.x);
    const Vec3 point = building.Position() + spawnOffset + Vec3(x, 0, Random::Range(-reach.z, reach.z));
    return NavMesh::Nearest(point, kNear).value_or(point);
}

WanderingPlaceSource::WanderingPlaceSource(const Vec3& origin, const Vec3Int& size, float gridSize) {
    const Vec3 half = Vec3(size.x, 0, size.z) * gridSize * 0.5f;
    _origin = origin - half;
    _maxPosition = origin + half;
}

Vec3 WanderingPlaceSource::NextPosition(const Vec3& spawnOffset, float) {
    const float x = Random::Range(_origin.x, _maxPosition.x);
    return Vec3(x, 0, Random::Range(_origin.z, _maxPosition.z)) + spawnOffset;
}
