#pragma once
#include "engine/ui/RectTransform.h"
#include "presentation/tweens/MBTweenBase.h"

class BezierSpline;

namespace MBTweens {

// Makes an object grow and shrink.
class MBTweenScale : public MBTweenBase {
public:
    Vec3 startScale{0}, endScale{1};
    Link<SceneObject> target;  // itself if none is set

    static MBTweenScale& ScaleTo(SceneObject& target, const Vec3& scale, float duration);
    static MBTweenScale& ScaleTo(SceneObject& target, const Vec3& scale, float duration, float delay);

    virtual Vec3 Scale() const { return Target().LocalScale(); }
    virtual void SetScale(const Vec3& scale) { Target().SetLocalScale(scale); }

    FIELDS_OF(MBTweenBase, startScale, endScale, target)

protected:
    float GetFactor(bool startFactor) const override;
    void UpdateTweenWithFactor(float factor) override { SetScale(LerpUnclamped(startScale, endScale, factor)); }

private:
    SceneObject& Target() const { return target ? *target : Owner(); }
};

// Scales several objects as one.
class MBTweenBatchScale : public MBTweenScale {
public:
    std::vector<Link<SceneObject>> otherTarget;

    void SetScale(const Vec3& scale) override;

    FIELDS_OF(MBTweenScale, otherTarget)
};

// Takes an object along a curve through the world, given by three or four points.
class MBTweenBezierCurve : public MBTweenBase {
public:
    std::vector<Vec3> bezierPoints;
    Link<SceneObject> target;  // itself if none is set

    static void Move(SceneObject& t, std::vector<Vec3> p, float d);

    FIELDS_OF(MBTweenBase, bezierPoints, target)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

enum class FollowVector { FollowForward, FollowBackward, FollowLeft, FollowRight, FollowUp, FollowDown };

// Takes an object along a curve of a spline, or from one of its points to another at an even speed.
class MBTweenBezierSplineMover : public MBTweenBase {
public:
    int CurveIndex() const { return curveIndex; }
    BezierSpline* Spline() const { return spline.Get(); }
    FollowVector TweenFollowVector() const { return followVector; }

    void MoveBetweenSplines(int firstIndex, int secondIndex, float speed, std::function<void()> OnFinishedAction = {});

    FIELDS_OF(MBTweenBase, spline, target, curveIndex, applyDirection, followVector, followDamping)

protected:
    void UpdateTweenWithFactor(float factor) override;

private:
    void Follow(SceneObject& moved, const Vec3& direction, float weight) const;
    void WalkCurve(int index, bool forward, float speed);

    Link<BezierSpline> spline;
    Link<SceneObject> target;  // itself if none is set
    int curveIndex = 0;
    bool applyDirection = false;  // one of its sides looks along the way
    FollowVector followVector = FollowVector::FollowForward;
    float followDamping = 1;
    EasingMethod initialEasingMethod = EasingMethod::None;
};

}  // namespace MBTweens
ENUM_NAMES(MBTweens::FollowVector, FollowForward, FollowBackward, FollowLeft, FollowRight, FollowUp, FollowDown)

namespace MBTweens {

// Moves an object within its parent; something of the interface by its anchors.
class MBTweenPosition : public MBTweenBase {
public:
    Vec3 startPosition{0}, endPosition{0};
    Link<SceneObject> target;  // itself if none is set
    Link<RectTransform> anchorTarget;
    bool useAnchorTarget = false;

    static MBTweenPosition& MoveTo(SceneObject& obj, const Vec3& targetPos, float duration, float delay);
    static MBTweenPosition& MoveToUI(RectTransform& tr, const Vec3& targetPos, float duration, float delay);

    FIELDS_OF(MBTweenBase, startPosition, endPosition, target)

protected:
    void Awake() override;
    float GetFactor(bool startFactor) const override;
    void UpdateTweenWithFactor(float factor) override;

private:
    void FindTarget();
    Vec3 Current() const;

    bool _knowsTarget = false;
};

// Moves an object through the world.
class MBTweenPositionGlobal : public MBTweenBase {
public:
    Subject<Vec3> OnUpdateValue;  // where it is now
    Vec3 startPosition{0}, endPosition{0};
    Link<SceneObject> target;

    static MBTweenPositionGlobal& MoveTo(SceneObject& obj, const Vec3& targetPos, float duration);

    FIELDS_OF(MBTweenBase, startPosition, endPosition, target)

protected:
    void Awake() override;
    void UpdateTweenWithFactor(float factor) override;
};

// Moves something of the interface by its anchors, to places given in its plane.
class MBTweenRectTransformPosition : public MBTweenBase {
public:
    Vec2 startPosition{0}, endPosition{0};
    Link<RectTransform> target;

    FIELDS_OF(MBTweenBase, startPosition, endPosition, target)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

// Resizes something of the interface.
class MBTweenRectTransformSize : public MBTweenBase {
public:
    Vec2 startSize{0}, endSize{0};
    Link<RectTransform> target;

    FIELDS_OF(MBTweenBase, startSize, endSize, target)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

// Turns an object from one direction to another, the short way.
class MBTweenRotation : public MBTweenBase {
public:
    Vec3 startRotation{0}, endRotation{0};  // in degrees
    Link<SceneObject> target;               // itself if none is set

    static MBTweenRotation& RotateTo(SceneObject& target, const Vec3& rotation, float duration);

    FIELDS_OF(MBTweenBase, startRotation, endRotation, target)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

// Turns an object by angles, so that turns of more than half a circle stay whole.
class MBTweenRotationEulers : public MBTweenBase {
public:
    Vec3 startRotation{0}, endRotation{0};  // in degrees
    Link<SceneObject> target;               // itself if none is set

    static MBTweenRotationEulers& RotateTo(SceneObject& target, const Vec3& rotation, float duration);

    FIELDS_OF(MBTweenBase, startRotation, endRotation, target)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

// Moves something of the interface by its anchors.
class MBTweenUIPosition : public MBTweenBase {
public:
    Vec3 startPosition{0}, endPosition{0};
    Link<RectTransform> target;

    static MBTweenUIPosition& MoveTo(RectTransform& obj, const Vec3& targetPos, float duration);

    FIELDS_OF(MBTweenBase, startPosition, endPosition, target)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

}  // namespace MBTweens
