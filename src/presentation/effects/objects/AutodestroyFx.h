#pragma once
#include "engine/particles/ParticleSystem.h"

// Ends its object with the last of its particles.
class AutodestroyFx : public Component {
protected:
    void Awake() override { allSystems = Owner().GetComponentsWithin<ParticleSystem>(SceneObject::Inactive); }
    void Update() override;

private:
    std::vector<ParticleSystem*> allSystems;
};
