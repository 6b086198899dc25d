#pragma once
#include "engine/scene/SceneObject.h"

// Shows an effect as it is in this level: plain, or made of fruit.
class ParticleFxSkinSelector : public Component {
public:
    FIELDS(originalRoot, fruitsRoot)

protected:
    void OnEnable() override;

private:
    Link<SceneObject> originalRoot, fruitsRoot;
};
