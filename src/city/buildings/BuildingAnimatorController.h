#pragma once
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/assets/Template.h"
#include "engine/render/Drawable.h"
#include "engine/tasks/Routine.h"

class AnimatorAutoPlay;
class ParticleSystem;

// Moves a building: as it is carried about, put down, and day by day.
class BuildingAnimatorController : public Component {
public:
    static constexpr std::string_view kCharacterKey = "character";  // in the names of people who live in it
    struct BuildingParameters {
        static constexpr AnimatorName Place = "Place", Spawn = "Spawn", CycleOffsetRandom = "CycleOffsetRandom";
    };

    void Init();
    void PlayIdle();                      // all its parts in step
    void Spawn();                         // shines, and nobody is at home
    void Place(const Template* spawnFx);  // with that effect, unless it has its own
    void ShowFxNAnimations(bool active);
    void PlayAnim(AnimatorName trigger);

    FIELDS(_animator, _spawnFxOverride, _renders)

private:
    void Highlight(bool isOn);
    Routine PlaceThenIdle(const Template* spawnFx);

    Link<Animator> _animator;
    Link<Template> _spawnFxOverride;
    std::vector<Link<Drawable>> _renders;  // that shine while it is carried
    AnimatorAutoPlay* _animatorAutoPlay = nullptr;
    std::vector<Ref<AnimatorAutoPlay>> _otherAnimators;
    std::vector<Ref<ParticleSystem>> _particleSystems;
};
