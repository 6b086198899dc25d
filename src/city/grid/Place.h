#pragma once
#include <vector>

#include "city/grid/CityEntity.h"

class MapReward;

// One cell of the city and all that stands on it.
class Place {
public:
    Place(int x, int z) : X(x), Z(z) {}
    Place(const Place&) = delete;
    ~Place();

    const int X, Z;

    bool IsFree() const { return objects.empty(); }
    bool CanBuild() const { return !building; }
    bool CanAddReward() const { return !mapReward && !building; }

    const std::vector<ICityEntity*>& Objects() const { return objects; }
    IBuilding* Building() const { return building; }
    ::MapReward* MapReward() const { return mapReward; }

    void Add(ICityEntity& entity);
    void Remove(const std::vector<ICityEntity*>& toRemove);  // each once
    void DestroyAll();

private:
    friend class ICityEntity;
    void Forget(ICityEntity& entity);
    void FindFirst();

    std::vector<ICityEntity*> objects;  // in the order they came; one may stand here twice
    IBuilding* building = nullptr;      // the first of them
    ::MapReward* mapReward = nullptr;
};

// A rectangle of cells by its lowest corner.
struct Space {
    Vec3Int start{0}, size{0};
};
