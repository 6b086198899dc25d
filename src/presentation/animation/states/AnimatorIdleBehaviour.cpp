/*
 * Switches an animator off on the first update in which no transition is running.
 */
#include "presentation/animation/states/AnimatorIdleBehaviour.h"

REGISTER_ANIMATOR_BEHAVIOUR(AnimatorIdleBehaviour);

void AnimatorIdleBehaviour::OnStateUpdate(Animator& animator, const AnimatorStateInfo&) {
    if (isOnIdle || animator.IsInTransition()) return;
    isOnIdle = true;
    animator.SetEnabled(false);
}
