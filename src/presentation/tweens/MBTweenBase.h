#pragma once
#include "engine/scene/SceneObject.h"

namespace MBTweens {

enum class LoopType { None, Loop, PingPong };

// Moves one property of an object between a begin state and an end state. It is enabled exactly while it runs.
class MBTweenBase : public Component {
public:
    bool playOnAwake = false;
    float duration = 0.3f;
    float delay = 0;  // before each pass
    LoopType looping = LoopType::None;

    bool IsInBeginState() const { return !IsEnabled() && _timeStepMultiplier <= 0 && _currentTime <= 0; }
    bool IsInEndState() const { return !IsEnabled() && _timeStepMultiplier >= 0 && _currentTime >= duration; }

    void SetBeginState(float newDelay, float newDuration) { Play(-1, newDelay, newDuration); }
    void SetEndState(float newDelay, float newDuration) { Play(1, newDelay, newDuration); }
    void SetBeginStateImmediately() { Jump(-1); }
    void SetEndStateImmediately() { Jump(1); }

    FIELDS(playOnAwake, duration, delay, looping)

protected:
    void Awake() override;
    void Update() override;
    virtual void UpdateTweenWithFactor(float factor) = 0;

private:
    void Play(int direction, float newDelay, float newDuration);
    void Jump(int direction);
    void Arrive();

    float _currentTime = 0, _currentDelay = 0, _selectedDelay = 0;
    int _timeStepMultiplier = 0;  // 1 on the way to the end state, -1 back
};

}  // namespace MBTweens
ENUM_NAMES(MBTweens::LoopType, None, Loop, PingPong)
