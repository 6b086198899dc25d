#pragma once
#include <functional>

#include "engine/particles/ParticleSystem.h"
#include "engine/tasks/Routine.h"

// What effects are often asked for.
class ParticlesExtensions {
public:
    static void SetColor(ParticleSystem& particles, const Color& color) { particles.settings.startColor = color; }

    // Ends its object with its last particle, and then calls.
    static Routine PlayAndDestroyOnFinish(ParticleSystem& effect, std::function<void()> onFinish = {});
};
