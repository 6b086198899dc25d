#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Routine.h"

class Template;

// Lets balls rain, for scenes that only show them.
class SpawnConceptBalls : public Component {
public:
    std::vector<Link<Template>> spawnObjects;
    float spawnTime = 1;

    FIELDS(spawnObjects, spawnTime)

protected:
    void Start() override { Spawn(); }

private:
    Routine Spawn();
};
