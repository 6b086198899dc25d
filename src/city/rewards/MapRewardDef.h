#pragma once
#include "city/rewards/MapReward.h"

class City;
class Place;

// Where a reward may lie that calls for building towards it: so many cells from the last houses, in that direction.
class MapRewardDefPositionRule {
public:
    MapRewardDefPositionRule() = default;
    MapRewardDefPositionRule(int distance, const Vec3Int& direction) : _distance(distance), _direction(direction) {}

    Vec3Int GetPosition(const City& city, const Vec3Int& size) const;  // {0, 0, 0}: there is none
    Place* GetPerimeterPlaceInDirection(const City& city) const;
    Vec3Int GetDistanceVector() const;  // one step along an axis; none on the diagonals

    FIELDS(_distance, _direction)

private:
    int _distance = 0;
    Vec3Int _direction{0};
};

// A reward that is to lie in the city, and where.
class MapRewardDef {
public:
    MapRewardDef() = default;
    explicit MapRewardDef(const MapReward& rewardTemplate) : _template(const_cast<MapReward*>(&rewardTemplate)) {}
    MapRewardDef(const MapReward& rewardTemplate, const MapRewardDefPositionRule& rule) : MapRewardDef(rewardTemplate) {
        _directPosition = false;
        _rule = rule;
    }

    const MapReward& Template() const { return *_template; }
    Vec3Int GetPosition(const City& city) const;

    FIELDS(_template, _directPosition, _rule, _position)

private:
    Link<MapReward> _template;
    bool _directPosition = false;
    MapRewardDefPositionRule _rule;
    Vec3Int _position{0};  // from the middle of the city
};
