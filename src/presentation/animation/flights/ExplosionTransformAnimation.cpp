/*
 * Throws objects from one point to places spread over an arc, inside a rectangle. Elements are
 * added first; Start then trims the arc to what fits the limits, shares it out and gives each
 * object its own TransformAnimator flight. Start uses up the list, so another burst needs elements
 * added again.
 */
#include "presentation/animation/flights/ExplosionTransformAnimation.h"

#include "core/util/SceneObjectExtensions.h"
#include "engine/assets/Assets.h"
#include "presentation/animation/flights/TransformAnimator.h"

REGISTER_ASSET(ExplosionTransformAnimationData);

ExplosionDestinationHelper::ExplosionDestinationHelper(const Vec3& origin, const ExplosionTransformAnimationData& data,
                                                       const Rect& limits)
    : _origin(origin),
      _radius(data.ExplosionRadius()),
      _initialAngle(data.InitialAngle()),
      _arc(data.AngleArc()),
      _limits(limits) {
    KeepValidArc();
}

Vec3 ExplosionDestinationHelper::WayAt(float angle) const {
    return Vec3(std::cos(glm::radians(angle)), std::sin(glm::radians(angle)), 0) * _radius;
}

void ExplosionDestinationHelper::KeepValidArc() {
    float start = _initialAngle, end = 0;
    bool wasValid = true;
    // Tries the arc degree by degree; of several stretches inside the limits, the last one wins.
    // With 0 to 90 and 270 to 360 inside, the arc starts at 270 and spans 90.
    for (float angle = _initialAngle; angle <= _initialAngle + _arc; ++angle) {
        const Vec3 point = _origin + WayAt(angle);
        const bool isValid =
            point.x >= _limits.x && point.x <= _limits.Right() && point.y >= _limits.y && point.y <= _limits.Top();
        if (isValid && !wasValid) start = angle;
        if (isValid) end = angle;
        wasValid = isValid;
    }
    _initialAngle = start;
    _arc = std::abs(end - start);
}

std::vector<Vec3> ExplosionDestinationHelper::GetDestinations(const std::vector<Vec3>& from) const {
    // A full circle needs as many gaps as things, or the last would land on the first: four things
    // stand 90 degrees apart. On an arc of 90 they have three gaps of 30, so both ends are used.
    const auto gaps = float(_arc == 360 ? from.size() : from.size() - 1);
    const float step = gaps > 0 ? _arc / gaps : 0;
    std::vector<Vec3> destinations;
    for (const Vec3& place : from) {
        const Vec3 way = WayAt(_initialAngle + step * float(destinations.size()));
        // The arc was tested from the origin only, so each place is clamped as well.
        destinations.push_back({std::clamp(place.x + way.x, _limits.x, _limits.Right()),
                                std::clamp(place.y + way.y, _limits.y, _limits.Top()), place.z});
    }
    return destinations;
}

void ExplosionTransformAnimation::AddElementToAnimate(SceneObject& explosionElement,
                                                      std::function<void()> animationEndsCallback) {
    explosionElement.SetPosition(_explosionOrigin);
    _elements.push_back({explosionElement, std::move(animationEndsCallback)});
}

void ExplosionTransformAnimation::Start() {
    // Emptied before any callback runs, so elements added by one wait for the next Start.
    std::vector<ExplosionElement> elements = std::exchange(_elements, {});
    std::erase_if(elements, [](const ExplosionElement& element) { return !element.animated; });
    const ExplosionDestinationHelper helper(_explosionOrigin, _data, _limits);
    std::vector<Vec3> places;
    // World positions, though StartAnimation takes them within the parent, so a parent must not
    // shift them.
    for (const ExplosionElement& element : elements) places.push_back(element.animated->Position());
    const std::vector<Vec3> destinations = helper.GetDestinations(places);
    for (std::size_t i = 0; i < elements.size(); ++i) {
        SceneObject& object = *elements[i].animated;
        SceneObjectExtensions::AddComponentIfNotFound<TransformAnimator>(object).StartAnimation(
            object, destinations[i], _data.MovementAnimationData(), std::move(elements[i].animationEndCallback));
    }
}
