#pragma once
#include <vector>

#include "city/grid/CityEntity.h"

class MapReward;

// One cell of the city and all that stands on it.
class Place {
public:
    Place(int x, int z) : X(x), Z(z) {}

    const int X, Z;

    bool IsFree() const { return _objects.empty(); }
    bool CanBuild() const { return !_building; }
    bool CanAddReward() const { return !_mapReward && !_building; }

    const std::vector<ICityEntity*>& Objects() const { return _objects; }
    IBuilding* Building() const { return _building; }
    ::MapReward* MapReward() const { return _mapReward; }

    void Add(ICityEntity& entity);
    void Remove(const std::vector<ICityEntity*>& toRemove);
    void DestroyAll();

private:
    std::vector<ICityEntity*> _objects;  // in the order they came; one may stand here twice
    IBuilding* _building = nullptr;
    ::MapReward* _mapReward = nullptr;
};

// A rectangle of cells by its lowest corner.
struct Space {
    Vec3Int start{0}, size{0};
};
