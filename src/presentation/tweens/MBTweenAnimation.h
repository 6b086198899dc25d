#pragma once
#include "presentation/tweens/MBTweenBase.h"

namespace MBTweens {

// Several tweens on one timeline that shows something, and played backwards hides it.
class MBTweenAnimation : public Component {
public:
    struct TweenEntry {
        Link<MBTweenBase> tween;
        float delay = 0;

        FIELDS(tween, delay)
    };

    bool IsInBeginState() const;
    bool IsInEndState() const;
    bool IsAnimationRunning() const { return _isAnimationRunning; }

    void SetBeginState(float delay);
    void SetEndState(float delay);
    void SetBeginStateImmediately();
    void SetEndStateImmediately();

    Subject<>& OnBeginStateSetEvent() { return _onBeginStateSet; }  // when it has arrived there by playing
    Subject<>& OnEndStateSetEvent() { return _onEndStateSet; }

    FIELDS(rootToDeactivate, tweens)

protected:
    void Awake() override { SetEnabled(_isAnimationRunning); }
    void Update() override;

private:
    void ActivateRoot(bool active);
    void Run(bool isRunning);
    float TotalDuration() const;

    Link<SceneObject> rootToDeactivate;  // not there at all while it is hidden
    std::vector<TweenEntry> tweens;
    Subject<> _onBeginStateSet, _onEndStateSet;
    bool _isAnimationRunning = false;
};

}  // namespace MBTweens
