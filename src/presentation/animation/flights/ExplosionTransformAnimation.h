#pragma once
#include <functional>

#include "presentation/animation/flights/TransformAnimationData.h"

// How things burst apart: over which arc, how far, and how each of them flies.
class ExplosionTransformAnimationData : public DataAsset {
public:
    const ITransformAnimationData* MovementAnimationData() const { return _movementAnimationData.Get(); }
    float InitialAngle() const { return _initialAngle; }
    float AngleArc() const { return _angleArc; }
    float ExplosionRadius() const { return _explosionRadius; }

    FIELDS(_movementAnimationData, _initialAngle, _angleArc, _explosionRadius)

private:
    Link<ITransformAnimationData> _movementAnimationData;
    float _initialAngle = 0, _angleArc = 360, _explosionRadius = 2;  // in degrees, and in the world
};

// Where on an arc about a point several things land, so that none leaves the limits.
class ExplosionDestinationHelper {
public:
    ExplosionDestinationHelper(const Vec3& origin, const ExplosionTransformAnimationData& data, const Rect& limits);
    std::vector<Vec3> GetDestinations(const std::vector<Vec3>& from) const;

private:
    Vec3 WayAt(float angle) const;
    void KeepValidArc();

    Vec3 _origin;
    float _radius, _initialAngle, _arc;
    Rect _limits;
};

// Throws several things out of one point: coins out of a golden ball, balls out of a star. They stand on their own,
// without a parent that moves.
class ExplosionTransformAnimation {
public:
    ExplosionTransformAnimation(const Vec3& explosionOrigin, const ExplosionTransformAnimationData& data,
                                const Rect& limits)
        : _explosionOrigin(explosionOrigin), _data(data), _limits(limits) {}

    void AddElementToAnimate(SceneObject& explosionElement, std::function<void()> animationEndsCallback);
    void Start();

private:
    struct ExplosionElement {
        Ref<SceneObject> animated;
        std::function<void()> animationEndCallback;
    };
    Vec3 _explosionOrigin;
    const ExplosionTransformAnimationData& _data;
    Rect _limits;
    std::vector<ExplosionElement> _elements;
};
