#pragma once
#include "engine/animation/AnimatedField.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/tweens/Tween.h"

// An authored change of an object that code plays forward and backward, each time from where it stands: a panel that
// slides away and comes back. Its tracks are written like those of an animator; the last key is the end.
class TweenAnimation : public Component {
public:
    void PlayForward();
    void PlayBackward();
    void Restart();
    void Rewind();    // to the start at once
    void Complete();  // to the end at once
    bool IsPlaying() const { return _tween.IsPlaying(); }
    bool IsAtStart() const { return _share == 0; }

    Subject<>& OnComplete() { return _onComplete; }  // each time it arrives at its end

    FIELDS((_tracks, "tracks"), (_delay, "delay"), (_times, "times"), (_isBackAndForth, "isBackAndForth"),
           (_playsAtStart, "playsAtStart"), (_isInRealTime, "isInRealTime"))
    METHODS(PlayForward, PlayBackward, Restart, Rewind, Complete)

protected:
    void Start() override;
    void OnDestroy() override { _tween.Kill(); }

private:
    const Tween& GetTween();  // made on first use, and again when a pooled object is used anew
    void Show(float share);

    std::vector<AnimatorTrack> _tracks;
    float _delay = 0;
    int _times = 1;  // 0 for ever
    bool _isBackAndForth = false, _playsAtStart = false, _isInRealTime = false;

    std::vector<AnimatedField> _fields;
    float _length = 0, _share = 0;
    Tween _tween;
    Subject<> _onComplete;
};
