/*
 * Finds the cell for a reward, either at a fixed offset from the city's centre or by a rule of
 * distance and direction.
 */
#include "city/rewards/MapRewardDef.h"

#include "city/grid/City.h"

namespace {
// In degrees, without a sign; 0 for a vector without a length.
float AngleBetween(const Vec2& a, const Vec2& b) {
    const float lengths = glm::length(a) * glm::length(b);
    // Rounding can push the quotient slightly past 1 or -1, where acos has no result.
    return lengths == 0 ? 0 : glm::degrees(std::acos(std::clamp(glm::dot(a, b) / lengths, -1.f, 1.f)));
}
}  // namespace

// --- where to

// From the best place at that distance outwards, until there is room.
Vec3Int MapRewardDefPositionRule::GetPosition(const City& city, const Vec3Int& size) const {
    const Place* place = GetPerimeterPlaceInDirection(city);
    const Vec3Int step = GetDistanceVector();
    if (!place) return Vec3Int(0);
    // Along x, a start at 12 tries 12, 13, 14 and so on, until the reward fits or the space is no
    // longer valid.
    for (Vec3Int cell(place->X, 0, place->Z); city.IsValidSpace(cell, size); cell += step) {
        if (city.IsBuildSpace(cell, size)) return cell;
        // On a diagonal there is no step, and the loop would try the same cell for ever.
        if (step == Vec3Int(0)) break;
    }
    return Vec3Int(0);
}

Place* MapRewardDefPositionRule::GetPerimeterPlaceInDirection(const City& city) const {
    const Vec3Int center = city.GetCenterTile();
    Place* best = nullptr;
    float smallest = 0;
    for (Place* place : city.GetRewardPlaces(_distance)) {
        const float angle = AngleBetween({_direction.x, _direction.z}, {place->X - center.x, place->Z - center.z});
        // Equal angles keep the earlier place. For direction (1, 0), an offset of (5, 1) is about
        // 11 degrees off and beats (4, 4) with 45.
        if (best && angle >= smallest) continue;
        best = place;
        smallest = angle;
    }
    return best;
}

Vec3Int MapRewardDefPositionRule::GetDistanceVector() const {
    if (_direction.x != 0 && _direction.z != 0) return Vec3Int(0);
    return {glm::sign(_direction.x), 0, glm::sign(_direction.z)};
}

// --- what

Vec3Int MapRewardDef::GetPosition(const City& city) const {
    return _directPosition ? city.GetCenterTile() + _position : _rule.GetPosition(city, _template->Size());
}
