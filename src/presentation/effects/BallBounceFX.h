#pragma once
#include "engine/particles/ParticleSystem.h"

// The dust of a bouncing ball, in its colour.
class BallBounceFX : public Component {
public:
    void Setup(const Color& color) { _myParticleSystem->settings.startColor = color; }

    FIELDS(_myParticleSystem)

private:
    Link<ParticleSystem> _myParticleSystem;
};
