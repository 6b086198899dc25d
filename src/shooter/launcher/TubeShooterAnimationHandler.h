#pragma once
#include "engine/particles/ParticleSystem.h"
#include "engine/tasks/Routine.h"

// What happens at the launcher's tube when power-ups chosen before the level fly into it.
class TubeShooterAnimationHandler : public Component {
public:
    void PreLevelBoosterPresentation1() {}
    void PreLevelBoosterPresentation2() { PlayEffect(); }

    FIELDS(_preLevelEffect2)

private:
    Routine PlayEffect();

    std::vector<Link<ParticleSystem>> _preLevelEffect2;
};
