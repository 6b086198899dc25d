#include "engine/audio/Mixer.h"

#include <cmath>

namespace {
// The loudest moments of a busy board are more than the device can give. Cut off there they'd crackle, so what is above
// three quarters is pressed together.
std::int16_t Pressed(float sum) {
    constexpr float kFree = 24575, kRoom = 32767 - kFree;
    const float over = std::abs(sum) - kFree;
    if (over > 0) sum = std::copysign(kFree + kRoom * over / (kRoom + over), sum);
    return std::int16_t(std::lrint(sum));
}
}  // namespace

void Track::AddTo(std::span<float> sums) {
    constexpr float kChange = 1 / (0.005f * Synthesizer::kRate);
    constexpr float kUnheard = 0.001f;
    const std::size_t length = samples->size() / 2;
    const bool isLeaving = isPaused || isStopped;
    for (std::size_t i = 0; i + 1 < sums.size(); i += 2) {
        loudness += ((isLeaving ? 0 : volume) - loudness) * kChange;
        const bool hasLeft = isLeaving && loudness < kUnheard;
        if (next == length && loops) next = 0;
        hasEnded = next == length || (isStopped && hasLeft);
        if (hasEnded || hasLeft) return;
        sums[i] += float((*samples)[next * 2]) * loudness;
        sums[i + 1] += float((*samples)[next * 2 + 1]) * loudness;
        ++next;
    }
}

void Mixer::Fill(std::span<std::int16_t> heard) {
    _sums.assign(heard.size(), 0);
    for (Track& track : tracks)
        if (track.samples && !track.hasEnded) track.AddTo(_sums);
    std::ranges::transform(_sums, heard.begin(), Pressed);
}
