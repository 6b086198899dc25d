/*
 * Plays the states of a controller on one object: time moves from stop to stop, and at each one
 * events are called, transitions taken or a new lap begun, before the tracks are written to their
 * fields. Bind prepares parameters, targets and behaviours, Enter is the one way into a state, and
 * Stop puts parameters and fields back. Events, behaviours and even field writes can run other
 * code that plays, stops or destroys, so Enter and Stop raise _visit, and whoever calls out
 * compares it or checks goesOn before going on.
 */
#include "engine/animation/Animator.h"

#include <limits>

#include "engine/base/Guard.h"
#include "engine/scene/LiveList.h"
#include "engine/scene/TellComponents.h"

REGISTER_COMPONENT(Animator);

namespace {
// Frames don't add up exactly: what is due this close to the end of one belongs to it.
constexpr float kSlack = 0.00001f;
// Limits the state changes within one Advance, so that states leading to each other without taking
// time can't hold up the frame for good.
constexpr int kMostChanges = 1000;

LiveList<Animator>& LiveAnimators() {
    static LiveList<Animator> live;
    return live;
}
}  // namespace

// What began in this frame has no time behind it yet.
void Animator::AdvanceAll() {
    LiveAnimators().Each([](Animator& animator) {
        // Advance runs even with 0 seconds, so events at the very start and transitions that are
        // due still happen in this frame.
        const bool isNew = animator._startFrame == Clock::Frame();
        Guard("an animator", [&] { animator.Advance(isNew ? 0 : Clock::Delta()); });
    });
}

// --- from outside

void Animator::SetController(AnimatorController* controller) {
    if (_controller.Get() == controller) return;
    // Comes before the change, while _targets still belong to the old controller and can put its
    // fields back.
    Stop();
    _controller = controller;
    if (IsLive() && controller) Rebind();
}

void Animator::Set(AnimatorName name, float value) {
    // Lets a parameter be set before the animator was ever enabled.
    Bind();
    const int index = _bound ? _bound->FindParameter(name.hash) : -1;
    if (index < 0) return Warn("parameter", name);
    _parameters[index] = value;
}

float Animator::Number(AnimatorName name) const {
    const int index = _controller ? _controller->FindParameter(name.hash) : -1;
    if (index < 0) return 0;
    // Being const, this can't bind; until that has happened the start value is the answer.
    return _bound == _controller.Get() ? _parameters[index] : _controller->Parameters()[index].start;
}

bool Animator::Play(AnimatorName name, float from) {
    Bind();
    const int state = _bound ? _bound->FindState(name.hash) : -1;
    if (state < 0) {
        Warn("state", name);
        return false;
    }
    // Playing the current state again restarts it: its behaviours hear OnStateEnter but no
    // OnStateExit.
    Enter(state, from, state == _state);
    return true;
}

void Animator::Warn(std::string_view what, AnimatorName name) const {
    Log::Warning(fmt::format("the animator of {} has no {} \"{}\"", Owner().Path(), what,
                             name.text.empty() ? std::to_string(name.hash) : name.text));
}

AnimatorStateInfo Animator::CurrentState() const {
    if (_state < 0) return {};
    const AnimatorState& state = State();
    // Five seconds into a state of length 2 are 2.5 laps. A state without length counts as one
    // full lap.
    const float laps = state.length > 0 ? TimeInState() / state.length : 1;
    return {state.hash, laps, state.length, state.isLooping};
}

// The new state is current from the start of a transition, and blending is just its first stretch.
bool Animator::IsInTransition() const { return _state >= 0 && TimeInState() < State().blend; }

// --- coming and going

void Animator::OnEnable() {
    LiveAnimators().Add(*this);
    Bind();
    // An animator that kept its state goes on from there; a stopped one begins with the first
    // state.
    if (_bound && _state < 0) Enter(0, 0, false);
}

void Animator::OnDisable() {
    LiveAnimators().Remove(*this);
    // Disabling the component alone keeps the state, while switching off the object resets it. An
    // object on its way out is left as it is.
    if (!Owner().IsActive() && !Owner().IsGone()) Stop();
}

void Animator::Bind() {
    if (_bound == _controller.Get()) return;
    _bound = _controller->States().empty() ? nullptr : _controller.Get();
    _parameters.clear();
    _targets.clear();
    _behaviours.clear();
    if (!_bound) return Log::Error(fmt::format("the animator of {} has no states", Owner().Path()));

    for (const AnimatorParameter& parameter : _bound->Parameters()) _parameters.push_back(parameter.start);
    // Tracks refer to targets by index, so a path that isn't found still takes its place. The
    // originals are read here, before any track writes.
    for (const std::string& path : _bound->Targets()) {
        Target& target = _targets.emplace_back();
        target.field = AnimatedField(Owner(), path);
        target.isOwnSwitch = path == "active";
        if (!target.field.IsBound())
            Log::Error(fmt::format("animator {}: {} has no \"{}\"", _bound->AssetPath(), Owner().Path(), path));
        else if (target.field.IsNumeric())
            target.original = target.field.Get();
        else
            target.originalValue = target.field.GetValue();
    }
    // Each behaviour keeps the index of its state, since a state can have several or none.
    for (std::size_t i = 0; i < _bound->States().size(); ++i)
        for (const AnimatorBehaviourData& data : _bound->States()[i].behaviours)
            if (auto behaviour = AnimatorBehaviour::Make(data.className, data.fields))
                _behaviours.push_back({int(i), std::move(behaviour)});
}

void Animator::Stop() {
    if (!_bound) return;
    // Cleared before the fields are put back, because that can call components, which should find
    // nothing playing. The raised _visit ends any track loop that is still under way.
    _state = -1;
    ++_visit;
    TakeBackChanges();
    for (std::size_t i = 0; i < _parameters.size(); ++i) _parameters[i] = _bound->Parameters()[i].start;
}

void Animator::Rebind() {
    Stop();
    // Makes Bind start over even for the same controller. As Stop has run, the originals it reads
    // are free of this animator's unaltered numbers.
    _bound = nullptr;
    Bind();
    if (_bound) Enter(0, 0, false);
}

// --- states

void Animator::Enter(int state, float from, bool isReplay) {
    const int previous = _state;
    // Taken before _state changes, since it describes the state being left.
    const AnimatorStateInfo left = CurrentState();
    const int visit = ++_visit;
    _state = state;
    const AnimatorState& entered = State();
    if (entered.offsetIndex >= 0) from += _parameters[entered.offsetIndex];
    // Only the fraction counts: 1.25 in a state of length 2 starts at 0.5 seconds, -0.25 at 1.5.
    _time = entered.length * (from - std::floor(from));
    _laps = 0;
    // Events before the starting point are skipped, but one exactly on it is still called.
    _nextEvent = 0;
    while (_nextEvent < entered.events.size() && entered.events[_nextEvent].time < _time) ++_nextEvent;
    _startFrame = Clock::Frame();
    _isAtRest = false;
    // Has to read the fields before WriteTracks puts the new state's values into them.
    RememberForBlend();
    WriteTracks();

    if (previous >= 0 && !isReplay) TellBehaviours(previous, &AnimatorBehaviour::OnStateExit, left);
    // If a behaviour played something else on exit, that Enter has already told its own state, and
    // this one is over.
    if (_visit == visit) TellBehaviours(state, &AnimatorBehaviour::OnStateEnter, CurrentState());
}

void Animator::TellBehaviours(int state, Tell tell, const AnimatorStateInfo& info) {
    for (std::size_t i = 0; i < _behaviours.size(); ++i)
        if (_behaviours[i].state == state)
            Guard("an animator's behaviour", [&] { ((*_behaviours[i].behaviour).*tell)(*this, info); });
}

// Whatever is called may destroy the object, freeze or stop the animator, or play something else; the rest of the time
// then belongs to what plays now.
void Animator::Advance(float seconds) {
    if (_state < 0) return;
    const Ref<Animator> self(this);
    const bool wasLive = IsLive();
    // Asks self first, since after a destruction the members must not be touched. Liveness is
    // compared with that at the start, so only a change ends the run.
    const auto goesOn = [&] { return self && _state >= 0 && IsLive() == wasLive; };

    float left = seconds * _speed;
    const int firstVisit = _visit;
    // In a looping state of length 1 with an event at 0.4, 1.5 seconds stop at 0.4 for the event,
    // at 1 for the new lap, at 0.4 again, and end at 0.5.
    do {
        Step(left);
        while (_visit - firstVisit < kMostChanges && CallDueEvent())
            if (!goesOn()) return;
        // Transitions come before the new lap, so one that is due at the very end of a lap is
        // taken there.
        if (const AnimatorTransition* due = DueTransition())
            Take(*due);
        else
            BeginNextLap();
        if (!goesOn()) return;
        if (_visit - firstVisit >= kMostChanges) {
            Log::Error(fmt::format("the animator of {} goes round in circles", Owner().Path()));
            break;
        }
    } while (left > 0);

    WriteTracks();
    if (goesOn()) TellBehaviours(_state, &AnimatorBehaviour::OnStateUpdate, CurrentState());
}

float Animator::StateSpeed() const {
    const float speed = State().speed * (State().speedIndex < 0 ? 1 : _parameters[State().speedIndex]);
    // A negative parameter makes the state stand still; time doesn't run backwards.
    return std::max(speed, 0.f);
}

// Where in this lap something may happen next.
float Animator::NextStop() const {
    const AnimatorState& state = State();
    float stop = std::numeric_limits<float>::infinity();
    if (_nextEvent < state.events.size())
        stop = state.events[_nextEvent].time;
    else if (state.isLooping && state.length > 0)
        stop = state.length;
    for (const auto* transitions : {&state.transitions, &_bound->FromAny()})
        for (const AnimatorTransition& transition : *transitions) {
            // Exits are counted in laps since entry: 1.5 in the second lap of a state of length 2
            // is (1.5 - 1) * 2 = 1 second into it. One without an exit time gives 0 and sets no
            // stop.
            const float exit = transition.at ? (*transition.at - float(_laps)) * state.length : 0;
            if (exit > _time) stop = std::min(stop, exit);
        }
    return stop;
}

void Animator::Step(float& left) {
    const float speed = StateSpeed(), stop = NextStop();
    // At speed 2, going from 0.4 to a stop at 1 takes 0.3 of the remaining seconds.
    const float needed = speed > 0 ? (stop - _time) / speed : std::numeric_limits<float>::infinity();
    if (needed <= left + kSlack) {
        // Set to the stop itself, not added up, because events and laps are then compared with it
        // exactly. The slack can make needed a little larger than left, so left is kept from going
        // below 0.
        _time = stop;
        left = std::max(left - needed, 0.f);
    } else {
        _time += left * speed;
        left = 0;
    }
}

void Animator::BeginNextLap() {
    const AnimatorState& state = State();
    // Waits until the events of this lap are called, or one at its very end would be lost. Without
    // a length laps would take no time.
    if (!state.isLooping || state.length <= 0 || _time < state.length || _nextEvent < state.events.size()) return;
    _time = 0;
    _nextEvent = 0;
    ++_laps;
}

// --- events

// The method finds everything as it is at that moment of the animation.
bool Animator::CallDueEvent() {
    const std::vector<AnimatorEvent>& events = State().events;
    if (_nextEvent >= events.size() || events[_nextEvent].time > _time) return false;
    // Moved on before the call, so that the event isn't called a second time.
    const AnimatorEvent& event = events[_nextEvent++];
    const int visit = _visit;
    WriteTracks();
    // Writing the tracks may have played something else, and then this event no longer belongs to
    // what is shown.
    if (_visit == visit) Call(event);
    return true;
}

void Animator::Call(const AnimatorEvent& event) {
    if (Owner().IsGone()) return;
    bool isHeard = false;
    TellComponents(Owner(), event.method, [&](Component& component) {
        const auto* method = ComponentTypes::FindMethod(component, event.method);
        if (!method) return;
        // Set before the call, so the warning appears only where no component has the method.
        isHeard = true;
        (*method)(component, event.argument);
    });
    if (!isHeard)
        Log::Warning(fmt::format("nothing on {} has the method {} for its animation", Owner().Path(), event.method));
}

// --- transitions

bool Animator::IsDue(const AnimatorTransition& transition) const {
    // In a state of length 2 an exit at 0.5 is due from 1 second on and stays due. Without
    // conditions the time alone decides.
    if (transition.at && TimeInState() < *transition.at * State().length - kSlack) return false;
    return std::ranges::all_of(transition.when,
                               [this](const AnimatorCondition& c) { return c.Holds(_parameters[c.index]); });
}

// From any state into the one that plays already only a trigger leads, or it would begin again in each frame.
const AnimatorTransition* Animator::DueTransition() const {
    const auto hasTrigger = [this](const AnimatorTransition& transition) {
        return std::ranges::any_of(transition.when, [this](const AnimatorCondition& condition) {
            return _bound->Parameters()[condition.index].kind == AnimatorParameter::Kind::Trigger;
        });
    };
    // Transitions from any state go before the state's own, and within a list the first one due
    // wins.
    for (const AnimatorTransition& transition : _bound->FromAny())
        if (IsDue(transition) && (transition.state != _state || hasTrigger(transition))) return &transition;
    for (const AnimatorTransition& transition : State().transitions)
        if (IsDue(transition)) return &transition;
    return nullptr;
}

void Animator::Take(const AnimatorTransition& transition) {
    // Only the triggers of the transition taken are used up. This comes before Enter, so that one
    // set again by a behaviour there is kept.
    for (const AnimatorCondition& condition : transition.when)
        if (_bound->Parameters()[condition.index].kind == AnimatorParameter::Kind::Trigger)
            _parameters[condition.index] = 0;
    Enter(transition.state, 0, false);
}

// --- tracks

void Animator::RememberForBlend() {
    if (State().blend <= 0) return;
    _blendFrom.clear();
    for (const AnimatorTrack& track : State().tracks) {
        const AnimatedField& field = _targets[track.target].field;
        // Fields without numbers get a 0 to keep the list in step with the tracks.
        _blendFrom.push_back(field.IsBound() && field.IsNumeric() ? field.Get() : Vec4(0));
    }
}

// Switching objects on and off calls their components, which may play something else here.
void Animator::WriteTracks() {
    if (_isAtRest || _state < 0) return;
    const AnimatorState& state = State();
    const float blend = state.blend > 0 ? Clamp01(TimeInState() / state.blend) : 1;
    // Once a state has ended and blended in, this last write is enough; afterwards others may
    // change the fields undisturbed.
    _isAtRest = !state.isLooping && _time >= state.length && blend >= 1;
    const int visit = _visit;
    // Stops as soon as a write has led elsewhere, since state and _blendFrom are then out of date.
    for (std::size_t i = 0; i < state.tracks.size() && _visit == visit; ++i) {
        Target& target = _targets[state.tracks[i].target];
        if (target.field.IsBound()) Write(state.tracks[i], target, blend < 1 ? _blendFrom[i] : Vec4(0), blend);
    }
}

void Animator::Write(const AnimatorTrack& track, Target& target, const Vec4& blendFrom, float blend) {
    // The object's own switch is not taken back: Stop runs when the object was switched off, and
    // that would switch it on again.
    target.isChanged = !target.isOwnSwitch;
    if (target.field.IsNumeric() && !track.parts.empty()) {
        Vec4 value = track.Evaluate(_time);
        // At 0.4 of the blend OutQuad gives 1 - 0.6 * 0.6 = 0.64 of the way to the new value.
        if (blend < 1) value = Lerp(blendFrom, value, Eased(Ease::OutQuad, blend));
        target.written = value;
        target.field.Set(value);
        return;
    }
    const json::value* value = track.ValueAt(_time);
    // Compares addresses, so a value that lasts for many frames is set once.
    if (!value || target.field.IsNumeric() || std::exchange(target.writtenValue, value) == value) return;
    target.field.SetValue(*value);
}

// What somebody else has changed since stays as it is.
void Animator::TakeBackChanges() {
    for (Target& target : _targets) {
        if (!std::exchange(target.isChanged, false) || !target.field.IsBound()) continue;
        // Only numbers can be checked for changes by others; other values are put back in any
        // case.
        if (!target.field.IsNumeric())
            target.field.SetValue(target.originalValue);
        else if (target.field.Holds(target.written))
            target.field.Set(target.original);
        // Forgotten so that the next play sets the value again, even if it is the same one.
        target.writtenValue = nullptr;
    }
}
