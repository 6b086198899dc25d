#pragma once
#include "engine/animation/Animator.h"

// Tells the AnimatorWrapper beside the animator that a state has ended.
class AnimatorWrapperStateMachineBehavior : public AnimatorBehaviour {
public:
    void OnStateExit(Animator& animator, const AnimatorStateInfo& state) override;
};
