#pragma once
#include "presentation/animation/states/AnimatorWrapperStateMachineBehavior.h"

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
