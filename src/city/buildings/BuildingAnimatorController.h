#pragma once
#include "engine/assets/Template.h"

// Moves a building: as it is carried about, put down, and day by day.
class BuildingAnimatorController : public Component {
public:
    void Init();
    void PlayIdle();
    void Spawn();
    void Place(const Template* spawnFx);  // with that effect, unless it has its own
};
