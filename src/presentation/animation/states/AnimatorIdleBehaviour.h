#pragma once
#include "engine/animation/Animator.h"

// Lets the whole animator sleep while nothing moves, until somebody plays something on it.
class AnimatorIdleBehaviour : public AnimatorBehaviour {
public:
    void OnStateUpdate(Animator& animator, const AnimatorStateInfo& state) override;
    void OnStateExit(Animator& animator, const AnimatorStateInfo& state) override { isOnIdle = false; }

private:
    bool isOnIdle = false;
};
