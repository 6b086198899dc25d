#include "debug/workbench/BenchBall.h"

#include "engine/audio/Audio.h"
#include "engine/haptics/Haptics.h"
#include "engine/physics/Contact.h"

REGISTER_COMPONENT(BenchBall);

void BenchBall::Grow() {
    _view->SetLocalScale(Vec3(0));
    _change = Tween::ScaleTo(*_view, Vec3(1), 0.25f).With(Ease::OutBack);
}

void BenchBall::OnContactEnter(const Contact& contact) {
    constexpr float kHeard = 14, kFelt = 150;  // squares of the speed
    const float impact = glm::dot(contact.relativeVelocity, contact.relativeVelocity);
    if (impact <= kHeard) return;
    Audio::Play("ball_touch");
    if (impact > kFelt) Haptics::Play(HapticKind::LightImpact);
    if (!_change.IsAlive()) Squash(impact);
}

void BenchBall::Squash(float impact) {
    constexpr float kSoftness = 0.0004f, kMost = 0.08f;
    const float squash = std::min(impact * kSoftness, kMost);
    _change = Tween::PunchScale(*_view, {squash, -squash, 0}, 0.3f, 10, 0.5f);
}
