#include "debug/workbench/BenchLauncher.h"

#include "debug/workbench/Workbench.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "presentation/graphics/BallPicture.h"

REGISTER_COMPONENT(BenchLauncher);

namespace {
constexpr float kUnit = 100;  // of the launcher's canvas in one of the board
constexpr int kHighestShot = 5;

int AnyTier() { return Random::Range(1, kHighestShot + 1); }
}  // namespace

void BenchLauncher::Awake() {
    BallPicture* const balls[] = {_loaded.Get(), _next.Get(), _afterNext.Get()};
    for (int i = 0; i < 3; ++i) {
        _seats[i] = {balls[i]->Area().anchoredPosition, balls[i]->Area().sizeDelta.x};
        balls[i]->tier = AnyTier();
    }
    _seats[3].place = _seats[2].place;
    ShowMove(1);
}

int BenchLauncher::LoadedTier() const { return _loaded->tier; }

int BenchLauncher::Shoot() {
    const int shot =
        std::exchange(_loaded->tier, std::exchange(_next->tier, std::exchange(_afterNext->tier, AnyTier())));
    _move.Kill();
    ShowMove(0);
    _move = Tween::Start(Owner(), 0.28f, [this](float share) { ShowMove(share); });
    return shot;
}

// Each ball comes from the seat above, and the whole launcher jumps back a little.
void BenchLauncher::ShowMove(float share) {
    constexpr float kRecoil = 14;
    _seats[0].size = Workbench::DiameterOf(_loaded->tier) * kUnit;
    BallPicture* const balls[] = {_loaded.Get(), _next.Get(), _afterNext.Get()};
    for (int i = 0; i < 3; ++i) {
        balls[i]->Area().anchoredPosition = Lerp(_seats[i + 1].place, _seats[i].place, share);
        balls[i]->Area().sizeDelta = Vec2(Lerp(_seats[i + 1].size, _seats[i].size, share));
    }
    _body->anchoredPosition.y = kRecoil * std::sin(kPi * std::sqrt(share)) * (1 - share);
}

// The dashes end at what the ball would hit.
void BenchLauncher::LateUpdate() {
    constexpr float kFarthest = 20;
    static const std::uint32_t kObstacles = Physics::Mask({"Piece", "Border"});
    const float radius = Workbench::DiameterOf(_loaded->tier) / 2;
    const auto hit = Physics::SphereCast({Owner().Position(), {0, -1, 0}}, radius, kFarthest, kObstacles);
    const float start = -_aim->anchoredPosition.y / kUnit;
    _aim->sizeDelta.y = std::max(0.f, (hit ? hit->distance : kFarthest) + radius - start) * kUnit;
}
