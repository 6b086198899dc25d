#pragma once
#include "engine/animation/AnimatedField.h"
#include "engine/animation/AnimatorBehaviour.h"
#include "engine/animation/AnimatorController.h"

// The name of a state or a parameter, or its hash.
struct AnimatorName {
    constexpr AnimatorName(int hash) : hash(hash) {}
    constexpr AnimatorName(std::string_view name) : hash(AnimatorHash(name)), text(name) {}
    constexpr AnimatorName(const char* name) : AnimatorName(std::string_view(name)) {}
    AnimatorName(const std::string& name) : AnimatorName(std::string_view(name)) {}

    int hash;
    std::string_view text;  // for the log; none of a hash
};

struct AnimatorStateInfo {
    int nameHash = 0;
    float normalizedTime = 0;  // 1 at the end of its length, 2 after the second lap
    float length = 0;          // in seconds, at speed 1
    bool isLooping = false;

    bool Is(AnimatorName name) const { return nameHash == name.hash; }
};

// Plays the authored animations of an object: where it stands, how it looks, and what happens when. Rules of the game
// wait for its events, so each event that a state's time passes calls its method exactly once, in the order of time,
// however long the frame. Leaving a state, even early, tells the behaviours of that state.
//
// Disabled it freezes. When its object is deactivated it stops without a word and takes back what it changed; it begins
// anew when the object is active again.
class Animator : public Component {
public:
    AnimatorController* Controller() const { return _controller.Get(); }
    void SetController(AnimatorController* controller);

    // A trigger waits until a transition takes it or it is reset.
    void SetTrigger(AnimatorName name) { Set(name, 1); }
    void ResetTrigger(AnimatorName name) { Set(name, 0); }
    void SetFlag(AnimatorName name, bool value) { Set(name, value); }
    void SetNumber(AnimatorName name, float value) { Set(name, value); }
    bool IsSet(AnimatorName name) const { return Number(name) != 0; }
    float Number(AnimatorName name) const;
    bool HasParameter(AnimatorName name) const { return _controller && _controller->FindParameter(name.hash) >= 0; }

    // From its start, or from a share of its length. The state that it leaves hears of it before the call returns;
    // playing the running state again isn't leaving it. False when there is no such state.
    bool Play(AnimatorName state, float from = 0);

    AnimatorStateInfo CurrentState() const;  // empty while nothing plays
    bool IsInTransition() const;             // still taking over from the state before
    float Speed() const { return _speed; }
    void SetSpeed(float speed) { _speed = speed; }

    // Finds what its tracks change anew, puts it back as it was, and begins in the first state with fresh parameters.
    void Rebind();
    // Lets time pass for this animator alone; 0 shows at once what its parameters ask for.
    void Advance(float seconds);

    static void AdvanceAll();  // by the frame loop

    FIELDS((_controller, "controller"), (_speed, "speed"))

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    // Something that its tracks change, and what they made of it.
    struct Target {
        AnimatedField field;
        Vec4 original{0}, written{0};
        json::value originalValue;
        const json::value* writtenValue = nullptr;
        bool isChanged = false;
        bool isOwnSwitch = false;  // an animation that ends by switching its object off must not switch it on again
    };
    struct StateBehaviour {
        int state;
        std::unique_ptr<AnimatorBehaviour> behaviour;
    };
    using Tell = void (AnimatorBehaviour::*)(Animator&, const AnimatorStateInfo&);

    void Set(AnimatorName name, float value);
    void Warn(std::string_view what, AnimatorName name) const;
    void Bind();
    void Stop();
    void Enter(int state, float from, bool isReplay);
    const AnimatorState& State() const { return _controller->States()[_state]; }
    float TimeInState() const { return float(_laps) * State().length + _time; }

    float StateSpeed() const;
    float NextStop() const;
    void Step(float& left);
    bool CallDueEvent();
    void Call(const AnimatorEvent& event);
    bool IsDue(const AnimatorTransition& transition) const;
    const AnimatorTransition* DueTransition() const;
    void Take(const AnimatorTransition& transition);
    void BeginNextLap();
    void TellBehaviours(int state, Tell tell, const AnimatorStateInfo& info);
    void Write(const AnimatorTrack& track, Target& target, const Vec4& blendFrom, float blend);

    void RememberForBlend();
    void WriteTracks();
    void TakeBackChanges();

    Link<AnimatorController> _controller;
    float _speed = 1;

    AnimatorController* _bound = nullptr;
    std::vector<float> _parameters;
    std::vector<Target> _targets;
    std::vector<StateBehaviour> _behaviours;
    std::vector<Vec4> _blendFrom;

    int _state = -1;
    int _visit = 0;   // raised whenever a state begins
    float _time = 0;  // within the lap
    int _laps = 0;
    std::size_t _nextEvent = 0;
    bool _isAtRest = false;  // its last pose is written
    std::int64_t _startFrame = -1;
};
