#include "city/buildings/BuildingAnimatorController.h"

#include "engine/base/Random.h"
#include "engine/particles/ParticleSystem.h"
#include "presentation/animation/AnimatorAutoPlay.h"

REGISTER_COMPONENT(BuildingAnimatorController);

void BuildingAnimatorController::Init() {
    _animatorAutoPlay = Owner().GetComponent<AnimatorAutoPlay>();
    _otherAnimators.clear();
    _particleSystems.clear();
    for (AnimatorAutoPlay* other : Owner().GetComponentsWithin<AnimatorAutoPlay>())
        if (other != _animatorAutoPlay) _otherAnimators.emplace_back(*other);
    for (ParticleSystem* particles : Owner().GetComponentsWithin<ParticleSystem>())
        _particleSystems.emplace_back(*particles);
    PlayIdle();
}

void BuildingAnimatorController::PlayIdle() {
    const float offset = Random::Value();
    if (_animatorAutoPlay) _animatorAutoPlay->PlayAutoAnimFromBuilding(offset);
    ShowFxNAnimations(true);
    for (const auto& other : _otherAnimators)
        if (other) other->PlayAutoAnimFromBuilding(offset);
}

void BuildingAnimatorController::ShowFxNAnimations(bool active) {
    for (const auto& other : _otherAnimators) {
        if (!other) continue;
        other->SetEnabled(active);
        if (other->Owner().Name().find(kCharacterKey) != std::string::npos) other->Owner().SetActive(active);
    }
    for (const auto& particles : _particleSystems) {
        if (!particles) continue;
        if (active) {
            particles->Play();
        } else {
            particles->Clear();
            particles->Stop();
        }
    }
}

void BuildingAnimatorController::Highlight(bool isOn) {
    static const ShaderProperty HighlightProperty("_Highlight");
    for (const auto& renderer : _renders)
        if (renderer) renderer->Properties().SetFloat(HighlightProperty, isOn);
}

void BuildingAnimatorController::Spawn() {
    Highlight(true);
    ShowFxNAnimations(false);
    PlayAnim(BuildingParameters::Spawn);
}

void BuildingAnimatorController::Place(const Template* spawnFx) { PlaceThenIdle(spawnFx); }

Routine BuildingAnimatorController::PlaceThenIdle(const Template* spawnFx) {
    constexpr double kEffectLasts = 3;
    Highlight(false);
    PlayAnim(BuildingParameters::Place);
    if (const Template* effect = _spawnFxOverride ? _spawnFxOverride.Get() : spawnFx) {
        SceneObject& shown = Instantiate(effect->Original(), Owner().Position(), kNoRotation);
        shown.DestroyAfter(kEffectLasts);
    }
    co_await NextFrame();
    PlayIdle();
}

void BuildingAnimatorController::PlayAnim(AnimatorName trigger) {
    if (!_animator) return;
    _animator->SetEnabled(true);
    _animator->SetTrigger(trigger);
}
