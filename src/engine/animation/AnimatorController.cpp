/*
 * Holds the authored states, parameters and transitions of an animator and answers questions about
 * them. After reading, AfterRead hashes the names and then resolves each reference to an index, so
 * that playing needs no text lookups. What can't be resolved is logged and loading goes on; a
 * transition with a broken reference is removed. Conditions and tracks are evaluated here too,
 * from values that the caller passes in.
 */
#include "engine/animation/AnimatorController.h"

#include "engine/animation/AnimatorBehaviour.h"
#include "engine/assets/Assets.h"

REGISTER_ASSET(AnimatorController);

// Flags and triggers are numbers as well, with 0 for not set, so one float serves every test.
bool AnimatorCondition::Holds(float value) const {
    switch (test) {
        case Test::IsSet: return value != 0;
        case Test::IsNotSet: return value == 0;
        case Test::Less: return value < number;
        case Test::Greater: return value > number;
        case Test::AtMost: return value <= number;
        case Test::AtLeast: return value >= number;
        case Test::Equals: return Approximately(value, number);
        case Test::Differs: return !Approximately(value, number);
    }
    return false;
}

Vec4 AnimatorTrack::Evaluate(float time) const {
    if (parts.size() == 1) return Vec4(parts[0].Evaluate(time));
    // Parts that the track lacks stay 0. The index fits because the track codec makes no more than
    // four parts.
    Vec4 result(0);
    for (std::size_t i = 0; i < parts.size(); ++i) result[int(i)] = parts[i].Evaluate(time);
    return result;
}

// The last key at or before the time wins, which needs keys in ascending order. Before the first
// key its value holds already: with keys at 1 and 2, time 0 gives the one at 1. Null means that
// there are no keys.
const json::value* AnimatorTrack::ValueAt(float time) const {
    const json::value* found = nullptr;
    for (const auto& [start, value] : values)
        if (start <= time || !found) found = &value;
    return found;
}

// Compares the hashes that AfterRead fills in. Of two equal ones the first is found; -1 means
// none.
int AnimatorController::FindParameter(int hash) const {
    for (std::size_t i = 0; i < _parameters.size(); ++i)
        if (_parameters[i].hash == hash) return int(i);
    return -1;
}

int AnimatorController::FindState(int hash) const {
    for (std::size_t i = 0; i < _states.size(); ++i)
        if (_states[i].hash == hash) return int(i);
    return -1;
}

// The pointers lead into _states and last only as long as that vector isn't changed.
std::vector<const AnimatorState*> AnimatorController::Clips() const {
    std::vector<const AnimatorState*> clips;
    for (const AnimatorState& state : _states)
        if (state.length > 0) clips.push_back(&state);
    return clips;
}

// An unknown name gives 0, just like a state without length.
float AnimatorController::ClipLength(std::string_view name) const {
    const int state = FindState(AnimatorHash(name));
    return state < 0 ? 0 : _states[state].length;
}

// --- from names to numbers, once

void AnimatorController::AfterRead() {
    _targets.clear();
    // All hashes must be in place before the first Resolve, since a transition may lead to a state
    // further down the list.
    for (AnimatorParameter& parameter : _parameters) parameter.hash = AnimatorHash(parameter.name);
    for (AnimatorState& state : _states) state.hash = AnimatorHash(state.name);
    for (AnimatorState& state : _states) Resolve(state);
    Resolve(_fromAny, "");
}

void AnimatorController::Resolve(AnimatorState& state) {
    if (!state.speedParameter.empty()) state.speedIndex = Need(state.speedParameter, state.name);
    if (!state.offsetParameter.empty()) state.offsetIndex = Need(state.offsetParameter, state.name);
    Resolve(state.transitions, state.name);

    for (AnimatorEvent& event : state.events) {
        if (event.time > state.length || event.time < 0)
            Complain(fmt::format("{} of \"{}\" lies outside its length", event.method, state.name));
        // An event at 1.2 in a state of length 1 moves to 1, so it is still reached.
        event.time = std::clamp(event.time, 0.f, state.length);
    }
    const auto isEarlier = [](const AnimatorEvent& a, const AnimatorEvent& b) { return a.time < b.time; };
    // An insertion sort, run after clamping since that changes times. With 0.2, 0.8, 0.5 the last
    // is rotated in before 0.8. upper_bound places an event behind those of equal time, so they
    // keep their authored order.
    for (auto event = state.events.begin(); event != state.events.end(); ++event)
        std::rotate(std::upper_bound(state.events.begin(), event, *event, isEarlier), event, event + 1);

    for (AnimatorTrack& track : state.tracks) {
        const auto known = std::find(_targets.begin(), _targets.end(), track.name);
        // States that animate the same name share one target. For a new name the distance to the
        // end is the index that push_back is about to fill; it must be taken first, as push_back
        // may invalidate the iterator.
        track.target = int(known - _targets.begin());
        if (known == _targets.end()) _targets.push_back(track.name);
    }
    // The entry stays in the list despite the complaint, and AnimatorBehaviour::Make returns null
    // for it.
    for (const AnimatorBehaviourData& behaviour : state.behaviours)
        if (!AnimatorBehaviour::Exists(behaviour.className))
            Complain(fmt::format("there is no behaviour class \"{}\"", behaviour.className));
}

void AnimatorController::Resolve(std::vector<AnimatorTransition>& transitions, const std::string& from) {
    for (AnimatorTransition& transition : transitions) {
        transition.state = FindState(AnimatorHash(transition.to));
        if (transition.state < 0)
            Complain(fmt::format("\"{}\" leads to \"{}\", which isn't there", from, transition.to));
        for (AnimatorCondition& condition : transition.when) condition.index = Need(condition.parameter, from);
        // With no condition and no time there would be nothing to wait for, so such a transition
        // gets the time 1.
        if (transition.when.empty() && !transition.at) transition.at = 1.f;
    }
    // Removed after the loop, so each broken reference is reported first. Those that remain have a
    // valid state and valid condition indices.
    std::erase_if(transitions, [](const AnimatorTransition& transition) {
        return transition.state < 0 ||
               std::ranges::any_of(transition.when, [](const AnimatorCondition& c) { return c.index < 0; });
    });
}

// Returns -1 after complaining. For a condition that removes the transition; for a state's speed
// or offset the index simply stays -1.
int AnimatorController::Need(const std::string& parameter, const std::string& user) {
    const int index = FindParameter(AnimatorHash(parameter));
    if (index < 0) Complain(fmt::format("\"{}\" asks for the parameter \"{}\", which isn't there", user, parameter));
    return index;
}

void AnimatorController::Complain(const std::string& problem) const {
    Log::Error(fmt::format("animator {}: {}", AssetPath(), problem));
}
