/*
 * Checks the mixer sample by sample. Tone supplies a wave of known shape, a track is set by hand,
 * Hear collects the output in heard, and the tests compare that or measure it with LargestStep,
 * since a click is a jump between neighbouring moments. Left and right alternate in the samples.
 */
#include "engine/audio/Mixer.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {
constexpr std::size_t kRound = 441;  // moments in which the tone below swings once

// Left a tone, right half of it upside down.
std::shared_ptr<const Samples> Tone(float loudness, std::size_t rounds) {
    Samples samples;
    for (std::size_t i = 0; i < rounds * kRound; ++i) {
        const float value = loudness * std::sin(2 * kPi * float(i % kRound) / kRound);
        samples.push_back(std::int16_t(value));
        samples.push_back(std::int16_t(-value / 2));
    }
    return std::make_shared<const Samples>(std::move(samples));
}

struct MixerTest : testing::Test {
    // As a device asks for it, a little at a time.
    void Hear(int blocks) {
        std::array<std::int16_t, 200> block;
        for (int i = 0; i < blocks; ++i) {
            mixer.Fill(block);
            heard.insert(heard.end(), block.begin(), block.end());
        }
    }

    int LargestStep() const {
        int largest = 0;
        for (std::size_t i = 2; i < heard.size(); ++i) largest = std::max(largest, std::abs(heard[i] - heard[i - 2]));
        return largest;
    }

    Mixer mixer;
    Track& track = mixer.tracks[3];
    Samples heard;
};
}  // namespace

TEST_F(MixerTest, ASoundIsHeardAsItWasMadeOnceOrWithoutAGap) {
    for (const bool loops : {false, true}) {
        // Replacing the whole track also resets where the last pass left it. With loudness already
        // equal to volume, the samples are expected unaltered from the first one on.
        track = {.samples = Tone(16000, 2), .loops = loops, .volume = 1, .loudness = 1};
        heard.clear();
        Hear(30);
        Samples expected = *track.samples;
        // Two rounds are 1764 values, and 6000 are heard. The copies repeat the tone, so i may run
        // on into them. Without loops the resize below fills up with silence.
        for (std::size_t i = 0; loops && expected.size() < heard.size(); ++i) expected.push_back(expected[i]);
        expected.resize(heard.size());
        EXPECT_EQ(heard, expected);
        EXPECT_EQ(track.hasEnded, !loops);
    }
}

TEST_F(MixerTest, NothingClicksHoweverASoundIsChanged) {
    track = {.samples = Tone(16000, 1), .loops = true};
    const std::function<void()> changes[] = {
        [&] { track.volume = 1; },      [&] { track.volume = 0.2f; },    [&] { track.volume = 1; },
        [&] { track.isPaused = true; }, [&] { track.isPaused = false; }, [&] { track.volume = 0; },
        [&] { track.volume = 0.7f; },   [&] { track.isStopped = true; },
    };
    for (const auto& change : changes) {
        change();
        Hear(23);
    }
    EXPECT_TRUE(track.hasEnded);
    // 16000 * 2 * pi / 441 is about 228 a moment; the rest is left to gliding between volumes.
    EXPECT_LT(LargestStep(), 320);  // 228 are the tone's own
}

TEST_F(MixerTest, APausedSoundGoesOnWhereItWas) {
    track = {.samples = Tone(16000, 20), .volume = 1, .loudness = 1};
    Hear(10);
    track.isPaused = true;
    // Gives the sound time to fall silent before its place is noted.
    Hear(20);
    const std::size_t next = track.next;
    heard.clear();
    Hear(100);
    EXPECT_EQ(heard, Samples(heard.size()));
    EXPECT_EQ(track.next, next);
    EXPECT_FALSE(track.hasEnded);
}

TEST_F(MixerTest, ManySoundsAtOnceAreNotCutOff) {
    for (Track& each : mixer.tracks) each = {.samples = Tone(4000, 1), .loops = true, .volume = 1, .loudness = 1};
    Hear(100);
    const auto [lowest, highest] = std::ranges::minmax(heard);
    EXPECT_GT(highest, 30000);
    EXPECT_LT(highest, 32767);
    EXPECT_EQ(lowest, -highest);
    // 10000 moments hold 22 whole rounds, so fewer than 176 values may lie at the peak, under 8 a
    // round.
    EXPECT_LT(std::ranges::count(heard, highest), 100 * 100 / int(kRound) * 8);  // a peak, not a plateau
}
