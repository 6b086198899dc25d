#pragma once
#include "engine/animation/AnimationCurve.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/DataAsset.h"

// States and parameters are found by the hash of their name. Code that asks often keeps the hash.
constexpr int AnimatorHash(std::string_view name) {
    std::uint32_t hash = 2166136261u;
    for (const char letter : name) hash = (hash ^ std::uint8_t(letter)) * 16777619u;
    return int(hash);
}

// A trigger stays set until a transition takes it. In files {"open": "trigger", "visible": false, "speed": 1}.
struct AnimatorParameter {
    enum class Kind { Trigger, Flag, Number };

    std::string name;
    Kind kind = Kind::Trigger;
    float start = 0;
    int hash = 0;
};

// In files, several joined by "&": "open", "!visible", "count >= 3 & visible".
struct AnimatorCondition {
    enum class Test { IsSet, IsNotSet, Less, Greater, AtMost, AtLeast, Equals, Differs };

    std::string parameter;
    Test test = Test::IsSet;
    float number = 0;
    int index = -1;  // of the parameter

    bool Holds(float value) const;
};

// Taken once all conditions hold, but not before the state has played that share of its length. Without conditions it
// is taken at the end.
struct AnimatorTransition {
    std::string to;
    std::vector<AnimatorCondition> when;
    std::optional<float> at;
    int state = -1;

    FIELDS(to, when, at)
};

// Changes one thing over the state's time; AnimatedField tells how it is named. Keys are like those of a curve: [0,
// 0.8], [0.3, [1, 1.2, 1], "OutBack"], [0.5, "#FF8040"]; flags, texts and pictures stay until the next key.
struct AnimatorTrack {
    std::string name;
    std::vector<AnimationCurve> parts;                  // one for all parts, or one for each
    std::vector<std::pair<float, json::value>> values;  // of what isn't a number
    int target = -1;

    Vec4 Evaluate(float time) const;
    const json::value* ValueAt(float time) const;
};

// Calls a method of the animated object's components: [0.4, "OnCardFlip"], [0.4, "OnAnimationEvent",
// "rotation_finish"].
struct AnimatorEvent {
    float time = 0;
    std::string method;
    EventArgument argument;
};

// Code that follows a state: "ExitTimeBehaviour" or {"class": "SetLength", "_length": 0.5}.
struct AnimatorBehaviourData {
    std::string className;
    json::object fields;
};

// One animation and where it leads.
struct AnimatorState {
    std::string name;
    float length = 0;  // in seconds; none is a pose
    bool isLooping = false;
    float speed = 1;
    std::string speedParameter;   // multiplies the speed
    std::string offsetParameter;  // the share of its length at which it begins
    float blend = 0;              // seconds in which it takes over from what it finds
    std::vector<AnimatorTrack> tracks;
    std::vector<AnimatorEvent> events;
    std::vector<AnimatorBehaviourData> behaviours;
    std::vector<AnimatorTransition> transitions;
    int hash = 0, speedIndex = -1, offsetIndex = -1;

    FIELDS(length, isLooping, speed, speedParameter, offsetParameter, blend, tracks, events, behaviours, transitions)
};

// How an object moves from one animation to the next: shared by all animators that play it. It begins in the first
// state.
//
//     {"class": "AnimatorController", "parameters": {"visible": true}, "states": {
//         "Show": {"length": 0.3, "tracks": {"Card:scale": [[0, 0.6], [0.3, 1, "OutBack"]]},
//                  "events": [[0.3, "OnShown"]], "transitions": [{"to": "Hide", "when": "!visible"}]},
//         "Hide": …}, "fromAny": [{"to": "Hit", "when": "hit"}]}
class AnimatorController : public DataAsset {
public:
    const std::vector<AnimatorParameter>& Parameters() const { return _parameters; }
    const std::vector<AnimatorState>& States() const { return _states; }
    const std::vector<AnimatorTransition>& FromAny() const { return _fromAny; }
    const std::vector<std::string>& Targets() const { return _targets; }  // all that its tracks change

    int FindParameter(int hash) const;  // -1 for none
    int FindState(int hash) const;

    // The states that take time, in their order, are its clips.
    std::vector<const AnimatorState*> Clips() const;
    float ClipLength(std::string_view name) const;  // 0 for none

    FIELDS((_parameters, "parameters"), (_states, "states"), (_fromAny, "fromAny"))
    void AfterRead();

protected:
    void OnEnable() override { AfterRead(); }

private:
    void Resolve(AnimatorState& state);
    void Resolve(std::vector<AnimatorTransition>& transitions, const std::string& from);
    int Need(const std::string& parameter, const std::string& user);
    void Complain(const std::string& problem) const;

    std::vector<AnimatorParameter> _parameters;
    std::vector<AnimatorState> _states;
    std::vector<AnimatorTransition> _fromAny;
    std::vector<std::string> _targets;
};

#include "engine/animation/AnimatorCodecs.inl"
