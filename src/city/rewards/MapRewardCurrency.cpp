/*
 * A reward with a picture that spins while it is lifted, an arrow leading to it and a tooltip on
 * tapping. Init has to come first, since it gives the picture, the arrow and the city controller
 * that the tooltip needs.
 */
#include "city/rewards/MapRewardCurrency.h"

#include "city/CityController.h"
#include "city/grid/CityCamera.h"
#include "city/people/UIOverlay.h"
#include "city/rewards/ArrowHelper.h"
#include "engine/render/drawables/SpriteRenderer.h"
#include "engine/ui/Canvas.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(MapRewardRotator);

void MapRewardRotator::Update() {
    _angle += _speed * Clock::Delta();
    // The cosine narrows the picture as if it turned: 1 at 0 degrees, 0 at 90, -1 (mirrored) at
    // 180. At 360 degrees a second a turn takes one second.
    Owner().SetLocalScale({std::cos(glm::radians(_angle)), 1, 1});
}

void MapRewardRotator::OnDisable() {
    _angle = 0;
    Owner().SetLocalScale(Vec3(1));
}

REGISTER_COMPONENT(MapRewardCurrency);

void MapRewardCurrency::Init(CityController& cityController, Sprite* rewardSprite, bool isInfinite) {
    _cityController = cityController;
    _picture->SetSprite(rewardSprite);
    _arrowHelper->Init(cityController);
    // Possible only after the arrow helper's Init, which creates the icon, or none if it has no
    // template.
    if (_arrowHelper->HelperIcon()) _arrowHelper->HelperIcon()->Init(rewardSprite);
    _mapRewardRotator->SetEnabled(false);
    if (_infiniteMesh) _infiniteMesh->SetActive(isInfinite);
}

void MapRewardCurrency::DestroyEvent() {
    // Placed under the parent, because this object itself is destroyed right afterwards.
    if (_isReached && _takenFx) Instantiate(*_takenFx, _picture->Owner().Position(), kNoRotation, Owner().Parent());
}

void MapRewardCurrency::TileAnimation(float arrowHeight) {
    MapReward::TileAnimation(arrowHeight);
    _mapRewardRotator->SetEnabled(arrowHeight > 0);
}

// --- how to get it

void MapRewardCurrency::OnClick() {
    if (!_cityController || _cityController->IsOnLevelUp()) return;
    if (!_currentTooltip) CreateTooltip();
    // A tap while the tooltip is up neither restarts nor prolongs it.
    if (!_tooltipsRoutine.IsRunning()) _tooltipsRoutine = ShowTooltip();
}

void MapRewardCurrency::CreateTooltip() {
    _currentTooltip = Instantiate(*_tooltipTemplate, &UiSystem::Instance()->GetTooltipsCanvas()->Owner());
    _currentTooltip->Owner().SetLocalScale(Vec3(0));
    _currentTooltip->Setup(_cityController->Camera().Camera());
    _currentTooltip->SetTarget(&Owner());
}

Tween MapRewardCurrency::ScaleTooltip(float scale) {
    // A tap may come while the tooltip is still shrinking; that scaling is stopped before the new
    // one starts.
    _tooltipsScaling.Kill();
    return _tooltipsScaling = Tween::ScaleTo(_currentTooltip->Owner(), Vec3(scale), 0.2f);
}

Routine MapRewardCurrency::ShowTooltip() {
    constexpr float kLonger = 2;
    _currentTooltip->Owner().SetActive(true);
    ScaleTooltip(1).With(Ease::OutBack);
    // With the default duration of 2 this makes 4 seconds, which include the time it takes to
    // grow.
    co_await Seconds(_tooltipDuration + kLonger);
    ScaleTooltip(0).Then([tooltip = _currentTooltip] { tooltip->Owner().SetActive(false); });
}

void MapRewardCurrency::OnDestroy() {
    if (_currentTooltip) _currentTooltip->Owner().Destroy();
}
