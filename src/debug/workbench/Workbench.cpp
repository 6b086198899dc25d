#include "debug/workbench/Workbench.h"

#include "engine/assets/Template.h"
#include "engine/audio/Audio.h"
#include "engine/audio/Music.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/colliders/SphereCollider.h"
#include "engine/render/Camera.h"
#include "engine/render/drawables/MeshRenderer.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/graphics/Label.h"

REGISTER_COMPONENT(Workbench);

namespace {
constexpr float kHalfWidth = 4.76f, kFloor = -6.75f, kLauncherHeight = 3.7f;
constexpr float kShotSpeed = 15, kFastestThrow = 30;
constexpr int kHighestTier = 6;  // 64

float DiameterOf(int tier) { return 1 + 0.06f * float(tier); }
}  // namespace

void Workbench::Start() {
    FitCamera();
    for (int row = 0; row < 4; ++row)
        for (int i = 0; i < 7; ++i)
            AddBall({-3.8f + 1.25f * float(i) + 0.2f * float(row % 2), kFloor + 0.8f + 1.3f * float(row), 0},
                    Random::Range(1, kHighestTier + 1));
    LoadNext();
    Music::Play("music_level");
}

// A narrower phone sees the board smaller, never cut.
void Workbench::FitCamera() {
    constexpr float kHalfHeight = 9.6f, kHalfScreenWidth = 5.4f;
    _camera->orthographicSize = std::max(kHalfHeight, kHalfScreenWidth / _camera->Aspect());
}

void Workbench::Update() {
    FitCamera();
    for (const Touch& touch : Input::Touches())
        if (touch.finger == 0) FollowFinger(touch);
    ShowNumbers();
}

// A finger on a ball holds it; anywhere else on the board it aims the launcher.
void Workbench::FollowFinger(const Touch& touch) {
    _finger = _camera->ScreenToWorldPoint(Vec3(touch.position, 0));
    _finger.z = 0;
    if (touch.phase == TouchPhase::Began) {
        if (EventSystem::BeganOnInterface(touch.finger)) return;
        _held = BallAt(_finger);
        _isAiming = !_held;
    }
    if (_isAiming) {
        const float reach = kHalfWidth - DiameterOf(_nextTier) / 2;
        const Vec3 place = _launcher->LocalPosition();
        _launcher->SetLocalPosition({std::clamp(_finger.x, -reach, reach), place.y, place.z});
    }
    if (touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Canceled) return;
    if (std::exchange(_isAiming, false) && touch.phase == TouchPhase::Ended) Shoot();
    _held = nullptr;
}

// A held ball is drawn after the finger, so that it pushes others and flies on when it is let go.
void Workbench::FixedUpdate() {
    constexpr float kPull = 18;
    if (!_held) return;
    const Vec3 velocity = (_finger - _held->Owner().Position()) * kPull;
    const float speed = glm::length(velocity);
    _held->SetVelocity(speed > kFastestThrow ? velocity * (kFastestThrow / speed) : velocity);
}

RigidBody* Workbench::BallAt(const Vec3& point) const {
    std::array<Collider*, 8> found{};
    const int count = Physics::OverlapSphere(point, 0.15f, found, Physics::Mask({"Piece"}));
    return count ? found[0]->Owner().GetComponent<RigidBody>() : nullptr;
}

RigidBody& Workbench::AddBall(const Vec3& position, int tier) {
    SceneObject& ball = Instantiate(*_ball, &Owner());
    ball.SetName("Ball " + std::to_string(1 << tier));
    ball.SetLocalScale(Vec3(DiameterOf(tier)));
    ball.SetPosition(position);
    ball.GetComponent<MeshRenderer>()->Properties().SetFloat("_Number", float(tier));
    ball.SetActive(true);
    RigidBody& body = *ball.GetComponent<RigidBody>();
    std::erase(_balls, nullptr);
    _balls.emplace_back(body);
    return body;
}

void Workbench::LoadNext() {
    _nextTier = Random::Range(1, kHighestTier);
    _nextBall->SetLocalScale(Vec3(DiameterOf(_nextTier)));
    _nextBall->GetComponent<MeshRenderer>()->Properties().SetFloat("_Number", float(_nextTier));
}

void Workbench::Shoot() {
    AddBall({_launcher->Position().x, kLauncherHeight, 0}, _nextTier).SetVelocity({0, -kShotSpeed, 0});
    Audio::Play("ball_launch");
    ++_shotCount;
    LoadNext();
}

// --- the tools

void Workbench::Rain() {
    Audio::Play("ball_swap");
    for (int i = 0; i < 12; ++i)
        AddBall({-3.9f + 1.5f * float(i % 6), 2.2f - 1.5f * float(i / 6), 0}, Random::Range(1, kHighestTier + 1));
}

void Workbench::Shake() {
    Audio::Play("pu_dynamite");
    for (const auto& ball : _balls)
        if (ball) ball->AddForce({Random::Range(-6.f, 6.f), Random::Range(9.f, 16.f), 0}, ForceMode::VelocityChange);
}

void Workbench::Punch() {
    Audio::Play("cannon_shoot");
    for (const auto& ball : _balls)
        if (ball) ball->AddForce({Random::Range(12.f, 20.f), Random::Range(2.f, 6.f), 0}, ForceMode::VelocityChange);
}

void Workbench::Smash() {
    const auto largest = std::ranges::max_element(
        _balls, {}, [this](const Ref<RigidBody>& ball) { return ball ? NumberOf(*ball) : 0; });
    if (largest == _balls.end() || !*largest) return;
    SceneObject& ball = (*largest)->Owner();
    if (const Template* burst = Assets::Get<Template>("particles/MergeBurst")) {
        SceneObject& effect = burst->Instantiate(&Owner());
        effect.SetPosition(ball.Position());
        effect.DestroyAfter(2);
    }
    Audio::Play("item_star");
    ball.Destroy();
}

void Workbench::ToggleGallery() { _gallery->SetActive(!_gallery->IsActiveSelf()); }

// --- what it tells

int Workbench::NumberOf(const RigidBody& ball) const {
    return 1 << int(ball.Owner().GetComponent<MeshRenderer>()->Properties().GetFloat("_Number"));
}

Vec2 Workbench::LauncherPoint(float boardX) const {
    return Vec2(_camera->WorldToScreenPoint({boardX, kLauncherHeight - 1, 0}));
}

void Workbench::ShowNumbers() {
    constexpr double kPeriod = 0.25;
    _smoothedFrame = Lerp(_smoothedFrame, Clock::UnscaledDelta(), 0.1f);
    if (Clock::UnscaledNow() < _numbersDue) return;
    _numbersDue = Clock::UnscaledNow() + kPeriod;

    int count = 0, awake = 0, sum = 0;
    for (const auto& ball : _balls) {
        if (!ball) continue;
        ++count;
        awake += !ball->IsSleeping();
        sum += NumberOf(*ball);
    }
    _shots->SetText(fmt::format("{}", _shotCount));
    _ballCount->SetText(fmt::format("{}", count));
    _awake->SetText(fmt::format("{}", awake));
    _framesPerSecond->SetText(fmt::format("{:.0f}", 1 / _smoothedFrame));
    _sum->SetText(sum < 1000 ? fmt::format("{}", sum) : fmt::format("{} {:03}", sum / 1000, sum % 1000));
}
