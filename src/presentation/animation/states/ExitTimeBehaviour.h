#pragma once
#include "engine/animation/Animator.h"

// Sets the trigger "ExitTime" when a state has played once.
class ExitTimeBehaviour : public AnimatorBehaviour {
public:
    static constexpr AnimatorName ExitTime = "ExitTime";

    void OnStateEnter(Animator& animator, const AnimatorStateInfo& state) override;
    void OnStateUpdate(Animator& animator, const AnimatorStateInfo& state) override;

private:
    bool exitTime = false;  // set in this visit of the state
};
