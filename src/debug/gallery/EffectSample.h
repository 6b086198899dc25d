#pragma once
#include "engine/particles/ParticleSystem.h"

// Plays an effect in the interface again and again. All that come up together reach their best moment together.
class EffectSample : public Component {
public:
    FIELDS(_effect, _bestMoment)

protected:
    void Awake() override;
    void OnEnable() override;
    void Update() override;

private:
    Link<SceneObject> _effect;
    float _bestMoment = 0.2f;  // seconds after it begins

    Ref<ParticleSystem> _sample;
    double _due = 0;
};
