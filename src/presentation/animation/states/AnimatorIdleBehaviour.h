#pragma once
#include "engine/animation/Animator.h"

// Lets the whole animator sleep while nothing moves, until somebody plays something on it.
class AnimatorIdleBehaviour : public AnimatorBehaviour {
public:
    void OnStateEnter(Animator& animator, const AnimatorStateInfo& state) override { isOnIdle = false; }
    void OnStateUpdate(Animator& animator, const AnimatorStateInfo& state) override;

private:
    bool isOnIdle = false;
};
