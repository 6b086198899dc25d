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

// Tells the AnimatorWrapper beside the animator that a state has ended.
class AnimatorWrapperStateMachineBehavior : public AnimatorBehaviour {
public:
    void OnStateExit(Animator& animator, const AnimatorStateInfo& state) override;
};

// Sets the trigger "ExitTime" when a state has played once.
class ExitTimeBehaviour : public AnimatorBehaviour {
public:
    static constexpr AnimatorName ExitTime = "ExitTime";

    void OnStateEnter(Animator& animator, const AnimatorStateInfo& state) override;
    void OnStateUpdate(Animator& animator, const AnimatorStateInfo& state) override;

private:
    bool exitTime = false;  // set in this visit of the state
};

// Plays a state within the seconds that it is given, however long its animation was drawn. The state's speed must
// follow the parameter "speedMultiplier".
class SetLengthStateMachineBehavior : public AnimatorWrapperStateMachineBehavior {
public:
    static constexpr AnimatorName SpeedMultiplier = "speedMultiplier";

    void OnStateEnter(Animator& animator, const AnimatorStateInfo& state) override;

    FIELDS(_desiredAnimLength)

private:
    float _desiredAnimLength = 1;
};
