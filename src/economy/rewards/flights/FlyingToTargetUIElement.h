#pragma once
#include <functional>

#include "engine/animation/AnimationCurve.h"
#include "engine/tasks/Routine.h"

class Picture;
class RectTransform;

// The bow in which what the player earned flies to where it is counted: to the right of the straight way, never twice
// the same.
class EarnedBow {
public:
    EarnedBow(const Vec3& from, const Vec3& to);
    Vec3 At(float share) const;

private:
    Vec3 _from, _middle, _to;
};

// A small icon, a coin or a star, that flies to its counter with the amount that it stands for.
class FlyingToTargetUIElement : public Component {
public:
    int Amount = 0;
    bool NeedDestroyOnDisable = false;

    Picture* RewardImage() const { return image.Get(); }

    // Between two points of its parent's rectangle. It waits for the delay at its start, and is gone that long after
    // its arrival.
    void FlyToTarget(const Vec3& initialPos, const Vec3& targetPos, float flyTime, float delay, float destroyDelay,
                     std::function<void()> onFinished);

    FIELDS(animationCurve, scaleCurve, image)

protected:
    void OnDisable() override;

private:
    Routine Fly(EarnedBow bow, float flyTime, float delay, float destroyDelay);
    void Show(const EarnedBow& bow, float share);

    AnimationCurve animationCurve = Ease::InOutQuad, scaleCurve = AnimationCurve::Constant(1);
    Link<Picture> image;
    std::function<void()> _onCompleted;
};
