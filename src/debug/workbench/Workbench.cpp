#include "debug/workbench/Workbench.h"

#include "debug/workbench/BenchBall.h"
#include "debug/workbench/BenchLauncher.h"
#include "debug/workbench/Gallery.h"
#include "engine/assets/Template.h"
#include "engine/audio/Audio.h"
#include "engine/audio/Music.h"
#include "engine/base/Random.h"
#include "engine/haptics/Haptics.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/colliders/SphereCollider.h"
#include "engine/render/Camera.h"
#include "engine/render/drawables/MeshRenderer.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Label.h"

REGISTER_COMPONENT(Workbench);

namespace {
constexpr float kHalfWidth = 4.76f, kFloor = -6.75f, kLauncherHeight = 3.7f;
constexpr float kShotSpeed = 15, kFastestThrow = 30;
constexpr int kHighestTier = 6;  // 64
}  // namespace

float Workbench::DiameterOf(int tier) { return 1 + 0.06f * float(tier); }

void Workbench::Start() {
    FitCamera();
    for (int row = 0; row < 4; ++row)
        for (int i = 0; i < 7; ++i)
            AddBall({-3.8f + 1.25f * float(i) + 0.2f * float(row % 2), kFloor + 0.8f + 1.3f * float(row), 0},
                    Random::Range(1, kHighestTier + 1));
    ShowHud();
    Music::Play("music_level");
}

// What stands around the board pops up bit by bit.
void Workbench::ShowHud() {
    constexpr float kBetween = 0.05f, kSeconds = 0.4f;
    const AnimationCurve pop({{0, 0}, {0.6f, 1.04f, 0, 0, Ease::OutQuad}, {1, 1, 0, 0, Ease::InOutQuad}});
    for (std::size_t i = 0; i < _appearing.size(); ++i) {
        _appearing[i]->SetLocalScale(Vec3(0));
        Tween::ScaleTo(*_appearing[i], Vec3(1), kSeconds).With(pop).After(0.1f + kBetween * float(i));
    }
}

// A narrower phone sees the board smaller, never cut.
void Workbench::FitCamera() {
    constexpr float kHalfHeight = 9.6f, kHalfScreenWidth = 5.4f;
    _camera->orthographicSize = std::max(kHalfHeight, kHalfScreenWidth / _camera->Aspect());
    constexpr float kCanvasUnits = 100, kRoomToShake = 1.06f;
    const float height = 2 * kCanvasUnits * _camera->orthographicSize * kRoomToShake;
    _sky->SetSize({height * _camera->Aspect(), height});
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
        const float reach = kHalfWidth - DiameterOf(_launcher->LoadedTier()) / 2;
        SceneObject& launcher = _launcher->Owner();
        const Vec3 place = launcher.LocalPosition();
        launcher.SetLocalPosition({std::clamp(_finger.x, -reach, reach), place.y, place.z});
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
    ball.GetComponentWithin<MeshRenderer>(SceneObject::Inactive)->Properties().SetFloat("_Number", float(tier));
    ball.SetActive(true);
    RigidBody& body = *ball.GetComponent<RigidBody>();
    std::erase(_balls, nullptr);
    _balls.emplace_back(body);
    return body;
}

void Workbench::Shoot() {
    const Vec3 muzzle = _launcher->Owner().Position();
    AddBall(muzzle, _launcher->Shoot()).SetVelocity({0, -kShotSpeed, 0});
    Audio::Play("ball_launch");
    Haptics::Play(HapticKind::LightImpact);
    ++_shotCount;
}

// --- the tools

void Workbench::Rain() {
    Audio::Play("ball_swap");
    Haptics::Play(HapticKind::SoftImpact);
    for (int i = 0; i < 12; ++i) {
        const Vec3 place(-3.75f + 1.5f * float(i % 6), 2.2f - 1.5f * float(i / 6), 0);
        AddBall(place, Random::Range(1, kHighestTier + 1)).Owner().GetComponent<BenchBall>()->Grow();
        ShowEffect("particles/Twinkle", place);
    }
}

void Workbench::Shake() {
    Audio::Play("pu_dynamite");
    Haptics::Play(HapticKind::HeavyImpact);
    ShakeScreen(0.3f);
    for (int i = -2; i <= 2; ++i) ShowEffect("particles/Dust", {1.9f * float(i), kFloor + 0.3f, 0}, 1.6f);
    for (const auto& ball : _balls)
        if (ball) ball->AddForce({Random::Range(-6.f, 6.f), Random::Range(9.f, 16.f), 0}, ForceMode::VelocityChange);
}

void Workbench::Punch() {
    Audio::Play("cannon_shoot");
    Haptics::Play(HapticKind::RigidImpact);
    ShakeScreen(0.16f);
    for (int i = 0; i < 3; ++i)
        ShowEffect("particles/Smoke", {-kHalfWidth + 0.5f, kFloor + 1 + 1.6f * float(i), 0}, 1.2f);
    for (const auto& ball : _balls)
        if (ball) ball->AddForce({Random::Range(12.f, 20.f), Random::Range(2.f, 6.f), 0}, ForceMode::VelocityChange);
}

void Workbench::Smash() {
    const auto largest =
        std::ranges::max_element(_balls, {}, [this](const Ref<RigidBody>& ball) { return ball ? NumberOf(*ball) : 0; });
    if (largest == _balls.end() || !*largest) return;
    SceneObject& ball = (*largest)->Owner();
    Audio::Play("item_star");
    Haptics::Play(HapticKind::MediumImpact);
    ShakeScreen(0.08f);
    ShowEffect("particles/MergeBurst", ball.Position(), ball.LocalScale().x);
    ball.Destroy();
}

void Workbench::OpenGallery() {
    const auto* gallery = _gallery ? nullptr : Assets::Get<Template>("gallery/Gallery");
    if (gallery) _gallery = gallery->Instantiate().GetComponent<Gallery>();
    if (_gallery) _gallery->Open();
}

void Workbench::ShowEffect(const char* name, const Vec3& place, float size) {
    const Template* effect = Assets::Get<Template>(name);
    if (!effect) return;
    SceneObject& shown = effect->Instantiate(&Owner());
    shown.SetLocalScale(Vec3(size));
    shown.SetPosition(place);
    shown.GetComponent<ParticleSystem>()->Play();  // its chance comes from where it stands
    shown.DestroyAfter(2);
}

void Workbench::ShakeScreen(float strength) { Tween::ShakePosition(_camera->Owner(), strength, 0.4f, 16); }

// --- what it tells

int Workbench::NumberOf(const RigidBody& ball) const {
    return 1 << int(ball.Owner().GetComponentWithin<MeshRenderer>()->Properties().GetFloat("_Number"));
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
    _motion->SetValue(count ? float(awake) / float(count) : 0);
    _shots->SetText(fmt::format("{}", _shotCount));
    _ballCount->SetText(fmt::format("{}", count));
    _awake->SetText(fmt::format("{}", awake));
    _framesPerSecond->SetText(fmt::format("{:.0f}", 1 / _smoothedFrame));
    _sum->SetText(sum < 1000 ? fmt::format("{}", sum) : fmt::format("{} {:03}", sum / 1000, sum % 1000));
}
