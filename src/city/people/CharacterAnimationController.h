#pragma once
#include "engine/animation/Animator.h"

// Lets a character move as it feels.
class CharacterAnimationController : public Component {
public:
    ::Animator& Animator() const { return *animator; }

    void Idle();
    void Walk();
    void Spawn();  // one of the ways to show oneself
    void WalkHappy();
    void Dance();
    void Wait();

    FIELDS(animator)

protected:
    void Awake() override;

private:
    Link<::Animator> animator;
};
