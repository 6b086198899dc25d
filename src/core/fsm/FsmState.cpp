#include "core/fsm/FsmState.h"

#include "core/services/BreadcrumbsLogger.h"

namespace SceneFSM {

const FsmTransition* FSMTransitions::GetTransitionState(std::string_view event) const {
    for (const FsmTransition& transition : _transitions)
        if (transition.TransitionEvent() == event) return &transition;
    return nullptr;
}

void FsmState::OnStateEnter() {
    BreadcrumbsLogger::Log("FsmState::OnStateEnter - Entering state " + ShortTypeNameOf(*this));
    SetEnabled(true);
    OnEnter();
}

void FsmState::OnStateExit() {
    BreadcrumbsLogger::Log("FsmState::OnStateExit - Exiting state " + ShortTypeNameOf(*this));
    SetEnabled(false);
    OnExit();
}

}  // namespace SceneFSM
