#pragma once
#include "core/fsm/FsmState.h"
#include "core/util/EngineSerializedDictionary.h"

namespace SceneFSM {

// Decides which of the states below it the game is in.
class Fsm : public Component {
public:
    using StateDictionary = EngineSerializedDictionary<int, Link<FsmState>>;

    void StartFsm(int initialStateId);
    void StopFsm() { _running = false; }  // the current state stays as it is, but isn't asked any more

    void Transition(const FsmTransition& transition);
    void CheckTransition(std::string_view event);
    void ChangeState(FsmState& next);

    FsmState* CurrentState() const { return _currentState.Get(); }

    FIELDS(_initialStates)

protected:
    void Awake() override;
    void Update() override;

private:
    StateDictionary _initialStates;
    Ref<FsmState> _currentState;
    bool _running = false;
};

}  // namespace SceneFSM
