#include "features/events/balloon_reward/BalloonReward.h"

#include "city/CityController.h"
#include "city/grid/CityCamera.h"
#include "core/services/ServiceLocator.h"
#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "engine/scene/World.h"
#include "features/events/balloon_reward/BalloonRewardData.h"
#include "presentation/animation/curves/BezierSpline.h"
#include "presentation/audio/HapticManager.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "services/tracking/GameTrackingSystem.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(BallonMovement);

void BallonMovement::Update() {
    if (_currentPauseTime > 0) {
        _currentPauseTime -= Clock::Delta();
        return;
    }
    _elapsedTime += Clock::Delta();
    _target->SetPosition(_spline->GetPoint(std::fmod(_elapsedTime / _timeMultiplier, 1.f)) * _distanceMultiplier);
}

REGISTER_COMPONENT(BalloonReward);

// One that was burst when the game ended, before its chest came, begins anew with what it carries.
void BalloonReward::Init(BalloonRewardData& data, std::function<void()> explosionCallback) {
    _data = &data;
    _explosionCallback = std::move(explosionCallback);
    _totalBalloons = int(_balloons.size());
    if (data.ExplodedBalloons() >= _totalBalloons) data.SetExplodedBalloons(0);
    UpdateBalloons();
}

void BalloonReward::UpdateBalloons() {
    for (int i = 0; i < _totalBalloons; ++i)
        _balloons[std::size_t(i)].Ballon->SetActive(i >= _data->ExplodedBalloons());
}

void BalloonReward::UpdateBalloonVisibility(bool visible) {
    constexpr float kAppears = 0.5f;
    _appearing.Kill();
    Owner().SetLocalScale(Vec3(0));
    if (visible) _appearing = Tween::ScaleTo(Owner(), Vec3(1), kAppears).With(Ease::OutBack);
}

// --- popping them

// Not in the moment in which a pop-up begins: the chest would land on it.
void BalloonReward::OnTouch() {
    const auto* main = UiSystem::GetStackedUiScreen<MainScreen>();
    if (!_allowInput || !main || !main->IsPlayerFree()) return;
    ExplodeBalloon();
    _movement->Pause();
}

void BalloonReward::ExplodeBalloon() {
    const int next = _data->ExplodedBalloons();
    if (next >= _totalBalloons) return;
    _animator->SetTrigger("hit");
    ServiceLocator::GetService<HapticManager>()->ApplyHaptic(HapticManager::HapticDuration::PlacingBuilding);
    const BallonObject& balloon = _balloons[std::size_t(next)];
    balloon.Ballon->SetActive(false);
    balloon.Fx->SetActive(true);
    _data->SetExplodedBalloons(next + 1);
    NotifyIfLastBalloon();
}

void BalloonReward::NotifyIfLastBalloon() {
    if (_data->ExplodedBalloons() != _totalBalloons) return SoundsSystem::Play(SoundIds::BalloonPop);
    _blocksTouches = true;
    UiSystem::SetTouchesAvailability(false);
    SoundsSystem::Play(SoundIds::BalloonOpen);
    if (auto* tracking = GameTrackingSystem::Find()) tracking->TrackBalloonExploded();
    GiveRewardsRoutine();
}

Routine BalloonReward::GiveRewardsRoutine() {
    _allowInput = false;
    _movement->SetEnabled(false);
    _animator->ResetTrigger("hit");
    _animator->SetTrigger("open");
    FollowChest();
    co_await Seconds(1.5);
    _blocksTouches = false;
    _explosionCallback();
}

// Near a border it would fall behind the buttons: the view goes on until it is seen.
void BalloonReward::FollowChest() const {
    constexpr Vec2 kBorder{0.12f, 0.2f};  // of the screen
    const auto* city = World::FindFirst<CityController>();
    if (!city) return;
    CityCamera& view = city->Camera();
    const Vec2 screen = Input::ScreenSize();
    const Vec2 lands(view.Camera().WorldToScreenPoint(_animator->Owner().Position() * Vec3(1, 0, 1)));
    const Vec2 hidden = lands - glm::clamp(lands, screen * kBorder, screen * (Vec2(1) - kBorder));
    Vec3 middle;
    if (hidden != Vec2(0) && view.GroundCast(screen / 2.f + hidden, middle))
        view.SetFocus(middle, view.Camera().orthographicSize, true);
}

// The city may go while it falls.
void BalloonReward::OnDestroy() {
    if (_blocksTouches) UiSystem::SetTouchesAvailability(true);
}
