/*
 * Passes the name hash of a state that is left to the AnimatorWrapper, which must sit on the
 * animator's object.
 */
#include "presentation/animation/states/AnimatorWrapperStateMachineBehavior.h"

#include "presentation/animation/AnimatorWrapper.h"

REGISTER_ANIMATOR_BEHAVIOUR(AnimatorWrapperStateMachineBehavior);

void AnimatorWrapperStateMachineBehavior::OnStateExit(Animator& animator, const AnimatorStateInfo& state) {
    animator.Owner().GetComponent<AnimatorWrapper>()->OnAnimationEnd(state.nameHash);
}
