/*
 * Plays a component's tracks through one kept tween as long as the longest of them. The commands
 * get it from GetTween, which binds the fields and builds the tween if none is alive. As it runs
 * it calls Show, which sets each numeric field from its track.
 */
#include "engine/animation/tweens/TweenAnimation.h"

REGISTER_COMPONENT(TweenAnimation);

void TweenAnimation::Start() {
    if (_playsAtStart) PlayForward();
}

void TweenAnimation::PlayForward() { GetTween().PlayForward(); }
void TweenAnimation::PlayBackward() { GetTween().PlayBackward(); }
void TweenAnimation::Restart() { GetTween().Restart(); }
void TweenAnimation::Rewind() { GetTween().Rewind(); }
void TweenAnimation::Complete() { GetTween().Complete(); }

const Tween& TweenAnimation::GetTween() {
    if (_tween.IsAlive()) return _tween;
    _fields.clear();
    for (const AnimatorTrack& track : _tracks) {
        _fields.emplace_back(Owner(), track.name);
        if (!_fields.back().IsBound())
            Log::Error(fmt::format("the animation of {} finds no \"{}\"", Owner().Path(), track.name));
        for (const AnimationCurve& part : track.parts) _length = std::max(_length, part.Length());
    }
    // Linear, so that a share of the length is a true time: half of 0.8 seconds is 0.4.
    _tween = Tween::Start(Owner(), _length, [this](float share) { Show(share); })
                 .With(Ease::Linear)
                 .After(_delay)
                 .Repeated(_times, _isBackAndForth ? Tween::Repeat::BackAndForth : Tween::Repeat::Again)
                 .Then([this] { _onComplete.Emit(); })
                 .Kept();
    if (_isInRealTime) _tween.InRealTime();
    // A new tween plays at once; held, it waits for the command that asked for it.
    _tween.Hold();
    return _tween;
}

// Fields and tracks share their index, so GetTween adds a field even for a name it can't bind.
void TweenAnimation::Show(float share) {
    _share = share;
    for (std::size_t i = 0; i < _tracks.size(); ++i)
        if (_fields[i].IsBound() && _fields[i].IsNumeric() && !_tracks[i].parts.empty())
            _fields[i].Set(_tracks[i].Evaluate(share * _length));
}
