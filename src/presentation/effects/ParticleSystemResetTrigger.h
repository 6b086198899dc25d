#pragma once
#include "engine/particles/ParticleSystem.h"

// Lets an animation throw particles again.
class ParticleSystemResetTrigger : public Component {
public:
    void ResetParticles() { fx->Play(); }

    FIELDS(fx)
    METHODS(ResetParticles)

private:
    Link<ParticleSystem> fx;
};
