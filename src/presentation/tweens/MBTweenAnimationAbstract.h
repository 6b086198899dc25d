#pragma once
#include "engine/scene/SceneObject.h"

namespace MBTweens {

// Something that is shown by playing to its end state, and hidden by playing to its begin state.
class MBTweenAnimationAbstract : public Component {
public:
    virtual Subject<>& OnEndStateSetEvent() = 0;  // when it has arrived there by playing
    virtual Subject<>& OnBeginStateSetEvent() = 0;
    virtual bool IsAnimationRunning() const = 0;
    virtual bool IsInBeginState() const = 0;
    virtual bool IsInEndState() const = 0;

    virtual void SetEndState(float delay) = 0;
    virtual void SetBeginState(float delay) = 0;
    virtual void SetBeginStateImmediately() = 0;
    virtual void SetEndStateImmediately() = 0;

    FIELDS()
};

}  // namespace MBTweens
