/*
 * Reacts to the entry, progress and end of animator states: it puts an idle animator to sleep,
 * reports endings, and sets a trigger or a speed. The flags count for one visit and are cleared on
 * entry.
 */
#include "presentation/animation/AnimatorStates.h"

#include "presentation/animation/AnimatorWrapper.h"

REGISTER_ANIMATOR_BEHAVIOUR(AnimatorIdleBehaviour);

void AnimatorIdleBehaviour::OnStateUpdate(Animator& animator, const AnimatorStateInfo&) {
    // Sleeps once a visit: an animator woken by a trigger would otherwise be disabled again before
    // it could leave the state.
    if (isOnIdle || animator.IsInTransition()) return;
    isOnIdle = true;
    animator.SetEnabled(false);
}

REGISTER_ANIMATOR_BEHAVIOUR(AnimatorWrapperStateMachineBehavior);

void AnimatorWrapperStateMachineBehavior::OnStateExit(Animator& animator, const AnimatorStateInfo& state) {
    // The wrapper must sit on the animator's own object, as the result is used untested.
    animator.Owner().GetComponent<AnimatorWrapper>()->OnAnimationEnd(state.nameHash);
}

REGISTER_ANIMATOR_BEHAVIOUR(ExitTimeBehaviour);

void ExitTimeBehaviour::OnStateEnter(Animator& animator, const AnimatorStateInfo&) {
    exitTime = false;
    // A trigger left over from an earlier visit could end this one at once.
    animator.ResetTrigger(ExitTime);
}

void ExitTimeBehaviour::OnStateUpdate(Animator& animator, const AnimatorStateInfo& state) {
    // The flag is touched only from 1 on: 0.9 returns, 1.02 sets the trigger, 1.1 returns again.
    if (state.normalizedTime < 1 || std::exchange(exitTime, true)) return;
    animator.SetTrigger(ExitTime);
}

REGISTER_ANIMATOR_BEHAVIOUR(SetLengthStateMachineBehavior);

void SetLengthStateMachineBehavior::OnStateEnter(Animator& animator, const AnimatorStateInfo& state) {
    // A length of 3 with 1.5 desired gives a speed of 2. Zero or less leaves the parameter alone.
    if (_desiredAnimLength > 0) animator.SetNumber(SpeedMultiplier, state.length / _desiredAnimLength);
}
