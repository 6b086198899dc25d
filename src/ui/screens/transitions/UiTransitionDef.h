#pragma once
#include "engine/scene/DataAsset.h"

class UiScreen;

// A way for screens to come and go, shared by all that use it.
class UiTransitionDef : public DataAsset {
public:
    virtual float Duration() const { return _duration; }  // known once it is being performed

    virtual void PerformTransitionIn(UiScreen& screen) = 0;
    virtual void PerformTransitionOut(UiScreen& screen) = 0;
    virtual void ApplyTransition(float remainingTime, UiScreen& screen) = 0;

    FIELDS(_duration)

protected:
    float PassedShare(float remainingTime) const;  // 0 to 1

    float _duration = 1;
};
