#include "city/rewards/MapReward.h"

REGISTER_COMPONENT(MapReward);

void MapReward::OnReach(std::function<void()> finished) {
    _isReached = true;
    if (_onReach) return _onReach(*this, std::move(finished));
    finished();
}

void MapReward::Destroy() {
    DestroyEvent();
    if (_isReached) Owner().Destroy();
}

void MapReward::TileAnimation(float arrowHeight) {
    const Vec3 place = Owner().Position();
    Owner().SetPosition({place.x, arrowHeight, place.z});
    if (_squareSprite) _squareSprite->SetActive(arrowHeight == 0);
}
