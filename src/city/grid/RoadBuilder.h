#pragma once
#include <vector>

#include "city/grid/Place.h"
#include "engine/tasks/Task.h"

class Road;

// Lays roads along the borders of buildings, and lays them anew around each one that is added.
class RoadBuilder : public Component {
public:
    const std::vector<Ref<Road>>& Roads() const;

    Task<> Init();
    void Build();
    void BuildAroundBuilding(const std::vector<Place*>& buildPlaces);
    void CleanUp();
};
