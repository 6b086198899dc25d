#pragma once
#include <functional>

#include "city/grid/CityEntity.h"
#include "engine/animation/tweens/Tween.h"

// Lies on cells beyond the last houses, until the city has grown to it.
class MapReward : public Component, public ICityEntity {
public:
    using ReachHandler = std::function<void(MapReward& reward, std::function<void()> finished)>;

    Vec3Int PivotTile{0};  // its lowest corner

    const Vec3Int& Size() const { return _size; }
    bool UnlockWhenBuildingIsOnSamePlace() const { return _unlockWhenBuildingIsOnSamePlace; }
    void Init(ReachHandler onReach) { _onReach = std::move(onReach); }
    void OnReach(std::function<void()> finished);  // finishes by itself if nobody waits for it

    // Cleared cells let go of it; but it stays until what it holds has been handed over.
    void Destroy() override;
    void SetActive(bool) override {}
    bool isActive() const override { return false; }
    virtual void DestroyEvent() {}
    virtual void TileAnimation(float arrowHeight);  // lifted while a building hovers over it; 0 puts it down

    FIELDS(_size, _unlockWhenBuildingIsOnSamePlace, _squareSprite)

protected:
    Vec3Int _size{1, 0, 1};
    bool _unlockWhenBuildingIsOnSamePlace = false;
    Link<SceneObject> _squareSprite;
    ReachHandler _onReach;
    bool _isReached = false;

private:
    Tween _lift;
};
