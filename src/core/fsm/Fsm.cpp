#include "core/fsm/Fsm.h"

namespace SceneFSM {

REGISTER_COMPONENT(Fsm);

void Fsm::Awake() {
    for (FsmState* state : Owner().GetComponentsWithin<FsmState>()) state->SetEnabled(false);
}

void Fsm::StartFsm(int initialStateId) {
    _running = true;
    const auto initial = _initialStates.find(initialStateId);
    if (initial == _initialStates.end() || !initial->second)
        Log::Error(fmt::format("there is no initial state {}", initialStateId));
    else
        ChangeState(*initial->second);
}

void Fsm::Update() {
    if (_running && _currentState) CheckTransition(_currentState->OnUpdate());
}

void Fsm::CheckTransition(std::string_view event) {
    if (event.empty() || !_currentState) return;
    if (const FsmTransition* transition = _currentState->GetTransitionState(event)) Transition(*transition);
}

void Fsm::Transition(const FsmTransition& transition) {
    if (FsmState* next = transition.ToState())
        ChangeState(*next);
    else
        Log::Error(fmt::format("\"{}\" leads to no state", transition.TransitionEvent()));
}

void Fsm::ChangeState(FsmState& next) {
    if (_currentState) _currentState->OnStateExit();
    _currentState = next;
    next.OnStateEnter();
}

}  // namespace SceneFSM
