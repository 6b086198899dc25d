#pragma once
#include "city/walking/DestinationSource.h"

class IBuilding;
class RoadBuilder;

// To any piece of road.
class RoadDestinationSource : public IDestinationSource {
public:
    explicit RoadDestinationSource(const RoadBuilder& roadBuilder) : roadBuilder(roadBuilder) {}
    Vec3 NextPosition(const Vec3& spawnOffset, float forceGridSize) override;

private:
    const RoadBuilder& roadBuilder;
};

// Around a building.
class BuildingDestinationSource : public IDestinationSource {
public:
    BuildingDestinationSource(const IBuilding& building, float gridSize) : building(building), gridSize(gridSize) {}
    Vec3 NextPosition(const Vec3& spawnOffset, float forceGridSize) override;

private:
    const IBuilding& building;
    float gridSize;
};

// Anywhere within a rectangle of cells around a point.
class WanderingPlaceSource : public IDestinationSource {
public:
    WanderingPlaceSource(const Vec3& origin, const Vec3Int& size, float gridSize);
    Vec3 NextPosition(const Vec3& spawnOffset, float forceGridSize) override;

private:
    Vec3 _origin, _maxPosition;  // its corners
};
