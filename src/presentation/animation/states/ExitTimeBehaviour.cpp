/*
 * Fires a trigger once per visit of a state, when its normalized time reaches 1.
 */
#include "presentation/animation/states/ExitTimeBehaviour.h"

REGISTER_ANIMATOR_BEHAVIOUR(ExitTimeBehaviour);

void ExitTimeBehaviour::OnStateEnter(Animator& animator, const AnimatorStateInfo&) {
    exitTime = false;
    animator.ResetTrigger(ExitTime);
}

void ExitTimeBehaviour::OnStateUpdate(Animator& animator, const AnimatorStateInfo& state) {
    // The exchange runs only from time 1 on, so earlier updates leave the flag false.
    if (state.normalizedTime < 1 || std::exchange(exitTime, true)) return;
    animator.SetTrigger(ExitTime);
}
