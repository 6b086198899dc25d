/*
 * Fires an animator's trigger, either when the object starts or when a building asks for it. All
 * ways end in PlayAutoAnimOffset, which sets the offset before the trigger so that the animation
 * begins with it.
 */
#include "presentation/animation/AnimatorAutoPlay.h"

#include "engine/base/Random.h"

REGISTER_COMPONENT(AnimatorAutoPlay);

void AnimatorAutoPlay::Start() {
    if (onStart) PlayAutoAnim();
}

void AnimatorAutoPlay::PlayAutoAnim() { PlayAutoAnimOffset(randomDelay ? Random::Range(0.f, 1.f) : 0); }

void AnimatorAutoPlay::PlayAutoAnimOffset(float offset) {
    Animator* animator = Owner().GetComponent<Animator>();
    if (!animator) return;
    // A controller without this parameter still gets its trigger, just no offset.
    if (animator->HasParameter(CycleOffsetRandom)) animator->SetNumber(CycleOffsetRandom, offset);
    if (!trigger.empty()) animator->SetTrigger(trigger);
}

void AnimatorAutoPlay::PlayAutoAnimFromBuilding(float offset) {
    if (randomDelay && onStart) return;
    // Keeps Start from firing the trigger a second time if it has yet to run.
    onStart = false;
    PlayAutoAnimOffset(offset);
}

std::vector<std::string> AnimatorAutoPlay::ListParameters() const {
    std::vector<std::string> names;
    const Animator* animator = Owner().GetComponent<Animator>();
    if (!animator || !animator->Controller()) return names;
    for (const AnimatorParameter& parameter : animator->Controller()->Parameters()) names.push_back(parameter.name);
    return names;
}
