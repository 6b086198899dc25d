/*
 * Moves its object about its local zero point, adding up short impulses and one lasting shake on
 * each late update. AddImpulse only queues; with no impulse left and no gain, LateUpdate goes to
 * Stop instead.
 */
#include "presentation/camera/CameraNoise.h"

#include "presentation/camera/CameraImpulseSource.h"

REGISTER_COMPONENT(CameraNoise);

void CameraNoise::AddImpulse(const CameraImpulseSettings& signal, float sustainTime) {
    _impulses.push_back({signal.amplitude, signal.frequency, sustainTime});
}

void CameraNoise::Stop() {
    _impulses.clear();
    amplitudeGain = 0;
    // Written only on the first call after a swing, so an idle object is not moved back each
    // frame.
    if (!std::exchange(_isStill, true)) Owner().SetLocalPosition(Vec3(0));
}

// Swings whose lengths don't fit each other never look like a pattern.
Vec3 CameraNoise::Swing(float phase) {
    return {(std::sin(phase) + std::sin(phase * 1.73f + 1)) / 2,
            (std::sin(phase * 1.21f + 2) + std::cos(phase * 2.07f)) / 2, std::sin(phase * 0.83f)};
}

Vec3 CameraNoise::AdvanceImpulses() {
    Vec3 offset(0);
    for (Impulse& impulse : _impulses) {
        impulse.age += Clock::Delta();
        // With a sustain time of 0.1 and a fade time of 0.25, an impulse aged 0.225 has a fade of
        // 1 - 0.125 / 0.25 = 0.5.
        const float fade = 1 - Clamp01((impulse.age - impulse.sustainTime) / _impulseFadeTime);
        offset += impulse.amplitude * Swing(impulse.age * impulse.frequency * 2 * kPi) * fade;
    }
    std::erase_if(_impulses, [this](const Impulse& i) { return i.age >= i.sustainTime + _impulseFadeTime; });
    return offset;
}

void CameraNoise::LateUpdate() {
    if (_impulses.empty() && amplitudeGain <= 0) return Stop();
    _isStill = false;
    _time += Clock::Delta();
    Owner().SetLocalPosition(AdvanceImpulses() +
                             _shakeAmplitude * Swing(_time * _shakeFrequency * 2 * kPi) * amplitudeGain);
}
