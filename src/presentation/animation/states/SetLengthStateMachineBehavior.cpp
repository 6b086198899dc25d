/*
 * Sets a speed multiplier on entry, length over desired length: 2 over 0.5 gives 4.
 */
#include "presentation/animation/states/SetLengthStateMachineBehavior.h"

REGISTER_ANIMATOR_BEHAVIOUR(SetLengthStateMachineBehavior);

void SetLengthStateMachineBehavior::OnStateEnter(Animator& animator, const AnimatorStateInfo& state) {
    if (_desiredAnimLength > 0) animator.SetNumber(SpeedMultiplier, state.length / _desiredAnimLength);
}
