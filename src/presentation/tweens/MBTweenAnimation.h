#pragma once
#include "engine/render/Drawable.h"
#include "engine/scene/SceneObject.h"
#include "presentation/tweens/MBTweenBase.h"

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

// Several tweens, and animations of tweens, on one timeline that shows something, and played backwards hides it.
class MBTweenAnimation : public MBTweenAnimationAbstract {
public:
    struct TweenEntry {
        Link<MBTweenBase> tween;
        float delay = 0;
        bool isForwardOnlyTween = false;  // backwards it is put to its begin state

        FIELDS(tween, delay, isForwardOnlyTween)
    };
    struct AnimationEntry {
        Link<MBTweenAnimation> animation;
        float delay = 0;

        FIELDS(animation, delay)
    };

    Subject<>& OnEndStateSetEvent() override { return OnEndStateSet; }
    Subject<>& OnBeginStateSetEvent() override { return OnBeginStateSet; }
    bool IsAnimationRunning() const override { return _isAnimationRunning; }
    bool IsInBeginState() const override;
    bool IsInEndState() const override;

    void SetEndState(float delay) override;
    void SetBeginState(float delay) override;
    void SetBeginStateImmediately() override;
    void SetEndStateImmediately() override;
    void Pause();
    void Unpause();

    const std::vector<AnimationEntry>& Animations() const { return animations; }
    const std::vector<TweenEntry>& Tweens() const { return tweens; }
    float TotalDuration() const { return Total(false); }
    float TotalReverseDuration() const { return Total(true); }  // the first of the two to be asked settles both
    float DurationScale() const { return durationScale; }
    void SetDurationScale(float scale);
    bool IsReady() const { return _isReady; }

    FIELDS(playOnAwake, needSortTweens, rootToDeactivate, renderersToDeactivate, animations, tweens, looping,
           additionalsToDeactivate, durationScale)

protected:
    void Awake() override;
    void Update() override;

private:
    void Show(bool isShown);
    void Sort(bool latestFirst);
    void Run(bool isRunning);
    bool HasArrived() const;
    void Arrive();
    float Total(bool isReverse) const;

    bool playOnAwake = false, needSortTweens = false;
    Link<SceneObject> rootToDeactivate;  // not there at all while it is hidden
    std::vector<Link<Drawable>> renderersToDeactivate;
    std::vector<AnimationEntry> animations;
    std::vector<TweenEntry> tweens;
    LoopType looping = LoopType::None;
    Subject<> OnEndStateSet, OnBeginStateSet;
    std::vector<Link<SceneObject>> additionalsToDeactivate;
    mutable float totalDuration = -100;
    float durationScale = 1;
    bool _isAnimationRunning = false, _isReady = false, isPaused = false;
};

// Shown by one animation and hidden by another.
class MBTweenAnimationComposite : public MBTweenAnimationAbstract {
public:
    Subject<>& OnEndStateSetEvent() override { return showAnim->OnEndStateSetEvent(); }
    Subject<>& OnBeginStateSetEvent() override { return hideAnim->OnBeginStateSetEvent(); }
    bool IsAnimationRunning() const override {
        return showAnim->IsAnimationRunning() || hideAnim->IsAnimationRunning();
    }
    bool IsInBeginState() const override { return hideAnim->IsInBeginState(); }
    bool IsInEndState() const override { return showAnim->IsInEndState(); }

    void SetEndState(float delay) override { showAnim->SetEndState(delay); }
    void SetBeginState(float delay) override { hideAnim->SetBeginState(delay); }
    void SetBeginStateImmediately() override { hideAnim->SetBeginStateImmediately(); }
    void SetEndStateImmediately() override { showAnim->SetEndStateImmediately(); }

    FIELDS(showAnim, hideAnim)

private:
    Link<MBTweenAnimationAbstract> showAnim, hideAnim;
};

}  // namespace MBTweens
