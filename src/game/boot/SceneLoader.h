#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"

// Leads from a first, nearly empty scene to the one that it names.
class SceneLoader : public Component {
public:
    std::string SceneToLoad;

    FIELDS(SceneToLoad)

protected:
    void Start() override;
};
