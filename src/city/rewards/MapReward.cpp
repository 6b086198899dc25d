/*
 * Holds a reward in the city, passes it to a handler once it is reached, and lets its object be
 * destroyed only after that.
 */
#include "city/rewards/MapReward.h"

REGISTER_COMPONENT(MapReward);

void MapReward::OnReach(std::function<void()> finished) {
    // Set before the handler runs, because Destroy, if called from there, removes the object only
    // when this is true.
    _isReached = true;
    if (_onReach) return _onReach(*this, std::move(finished));
    finished();
}

void MapReward::Destroy() {
    if (Owner().IsGone()) return;
    DestroyEvent();
    if (_isReached) Owner().Destroy();
}

void MapReward::TileAnimation(float arrowHeight) {
    constexpr float kTakes = 0.25f;
    const Vec3 place = Owner().Position();
    // A lift still under way would pull against the new one.
    _lift.Kill();
    _lift = Tween::MoveTo(Owner(), {place.x, arrowHeight, place.z}, kTakes).With(Ease::OutBack);
    if (_squareSprite) _squareSprite->SetActive(arrowHeight == 0);
}
