#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace SceneFSM {

class FsmState;

// The way from one state to another, and the event that opens it.
class FsmTransition {
public:
    const std::string& TransitionEvent() const { return _transitionEvent; }
    FsmState* ToState() const { return _toState.Get(); }

    FIELDS(_transitionEvent, _toState)

private:
    std::string _transitionEvent;
    Link<FsmState> _toState;
};

// All ways out of a state; of two with the same event the first is taken.
class FSMTransitions {
public:
    const FsmTransition* GetTransitionState(std::string_view event) const;

    FIELDS(_transitions)

private:
    std::vector<FsmTransition> _transitions;
};

// What the game is doing as a whole: showing the city, playing a level, showing that it is lost. Its component is
// enabled only while it is the current one.
class FsmState : public Component {
public:
    void OnStateEnter();
    void OnStateExit();
    std::string_view OnStateUpdate() { return OnUpdate(); }
    const FsmTransition* GetTransitionState(std::string_view event) const {
        return _transitions.GetTransitionState(event);
    }

    FIELDS(_transitions)

protected:
    friend class Fsm;
    virtual void OnEnter() = 0;
    virtual void OnExit() = 0;
    virtual std::string_view OnUpdate() = 0;  // the event to go on with; empty to stay

private:
    FSMTransitions _transitions;
};

}  // namespace SceneFSM
