#pragma once
#include <functional>

#include "engine/animation/AnimationCurve.h"
#include "engine/scene/SceneObject.h"
#include "presentation/tweens/Easing.h"

namespace MBTweens {

enum class EasingMethod { None, Curve, EaseIn, EaseOut, EaseInOut, DoubleCurve };
enum class LoopType { None, Loop, PingPong };

// Moves one property of an object between a begin state and an end state. It is enabled exactly while it runs.
class MBTweenBase : public Component {
public:
    std::function<void()> OnCompleteAction;  // on each arrival, looping or not
    bool playOnAwake = false;
    float duration = 0.3f;
    float durationScale = 1;
    bool smooth = false;  // a pass begins where the property stands
    float delay = 0;      // before each pass
    EasingMethod easingMethod = EasingMethod::None;
    EasingType easingType = EasingType::Step;
    AnimationCurve curve = Ease::Linear;
    LoopType looping = LoopType::None;
    AnimationCurve beginStateCurve = Ease::Linear, endStateCurve = Ease::Linear;
    bool ignoreTimeScale = false;

    Subject<> OnEndStateSet, OnBeginStateSet;                // on arrival, unless it loops
    Subject<> OnEndStateSetStarted, OnBeginStateSetStarted;  // on the way there, or put there at once

    virtual bool IsInBeginState() const;
    virtual bool IsInEndState() const;

    void SetBeginState() { SetBeginState(delay, duration); }
    void SetEndState() { SetEndState(delay, duration); }
    virtual void SetBeginState(float newDelay, float newDuration);
    virtual void SetEndState(float newDelay, float newDuration);
    void SetBeginStateImmediately();
    void SetEndStateImmediately();
    void Stop() { SetEnabled(false); }  // halts where it is
    void Resume() { SetEnabled(true); }

    FIELDS(playOnAwake, duration, durationScale, smooth, delay, easingMethod, easingType, curve, looping,
           beginStateCurve, endStateCurve, ignoreTimeScale)

protected:
    void Awake() override;
    void Update() override;

    // How far the property is now, for a smooth pass.
    virtual float GetFactor(bool startFactor) const { return startFactor ? 1 : 0; }
    virtual void UpdateTweenWithFactor(float factor) = 0;

    float GetDeltaTime() const { return ignoreTimeScale ? Clock::UnscaledDelta() : Clock::Delta(); }
    void ForgetArrivalEvents();

private:
    float Length() const { return duration * durationScale; }
    float GetStartFactor(bool startFactor) const;
    float GetTweenFactor(float relativeTime) const;
    void SetCurrentCurve(bool isBeginState);
    void Play(int direction, float newDelay, float newDuration);
    void Jump(int direction);
    void Arrive();

    float tweenFactor = 0, currentTime = 0, currentDelay = 0, selectedDelay = 0;
    int timeStepMultiplier = 0;  // 1 on the way to the end state, -1 back
    const AnimationCurve* currentCurve = nullptr;
};

// The tween of that kind on an object, added if there is none.
template <class T>
T& TweenOn(SceneObject& object) {
    T* found = object.GetComponent<T>();
    return found ? *found : object.AddComponent<T>();
}

}  // namespace MBTweens
ENUM_NAMES(MBTweens::EasingMethod, None, Curve, EaseIn, EaseOut, EaseInOut, DoubleCurve)
ENUM_NAMES(MBTweens::LoopType, None, Loop, PingPong)
