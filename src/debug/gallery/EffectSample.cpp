#include "debug/gallery/EffectSample.h"

#include "engine/ui/Canvas.h"

REGISTER_COMPONENT(EffectSample);

void EffectSample::Awake() {
    const Canvas* canvas = Owner().GetComponentInParents<Canvas>();
    SceneObject& effect = Instantiate(*_effect, &Owner());
    for (ParticleSystem* system : effect.GetComponentsWithin<ParticleSystem>()) {
        system->sortingOrder += canvas->sortingOrder + 2;
        system->playsAtStart = false;
        system->Stop();
    }
    _sample = effect.GetComponent<ParticleSystem>();
}

void EffectSample::OnEnable() {
    constexpr double kFirst = 1;
    _due = Clock::Now() + kFirst - _bestMoment;
}

void EffectSample::Update() {
    constexpr double kPeriod = 2;
    if (Clock::Now() < _due) return;
    _due += kPeriod;
    _sample->Play();
}
