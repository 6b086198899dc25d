#include "city/people/CharacterAnimationController.h"

#include "engine/base/Random.h"

REGISTER_COMPONENT(CharacterAnimationController);

namespace {
constexpr AnimatorName kIdle("Idle"), kWalk("Walk"), kDance("Dance"), kWait("Wait"), kBlend("Blend"), kSpawn("Spawn"),
    kWalkHappy("Happy_Run");
}  // namespace

void CharacterAnimationController::Awake() {
    if (!animator) animator = Owner().GetComponentWithin<::Animator>(SceneObject::Inactive);
}

void CharacterAnimationController::Idle() { animator->SetTrigger(kIdle); }

void CharacterAnimationController::Walk() {
    animator->ResetTrigger(kSpawn);
    animator->SetTrigger(kWalk);
}

void CharacterAnimationController::Spawn() {
    if (animator->HasParameter(kBlend)) animator->SetNumber(kBlend, float(Random::Range(0, 3)));
    animator->SetTrigger(kSpawn);
}

void CharacterAnimationController::WalkHappy() {
    if (animator->HasParameter(kWalkHappy)) animator->SetTrigger(kWalkHappy);
}

void CharacterAnimationController::Dance() { animator->SetTrigger(kDance); }
void CharacterAnimationController::Wait() { animator->SetTrigger(kWait); }
