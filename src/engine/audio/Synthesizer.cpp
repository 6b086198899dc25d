#include "engine/audio/Synthesizer.h"

#include <cmath>
#include <complex>

#include "engine/audio/Room.h"
#include "engine/audio/Timbres.h"

namespace {
constexpr int kBlock = 32;  // samples between two looks at pitch, loudness and filters
constexpr float kRate = Synthesizer::kRate;
constexpr float kDiedAway = 5.3f;  // natural logarithm of two hundred

using Moments = std::vector<std::array<float, 2>>;  // left and right

// Chance for the ear only.
class Dice {
public:
    float Either() {  // -1 to 1
        _state = _state * 1664525u + 1013904223u;
        return float(std::int32_t(_state)) / 2147483648.f;
    }
    float Share() { return (Either() + 1) / 2; }

private:
    std::uint32_t _state = 20071;
};

// Takes away what lies above one border or below it.
class Filter {
public:
    void Set(float border, float ring) {
        const float g = std::tan(kPi * std::clamp(border, 20.f, 18000.f) / kRate);
        _damping = 1 / std::max(0.3f, ring);
        _a = 1 / (1 + g * (g + _damping));
        _b = g * _a;
        _c = g * _b;
    }
    float Low(float in) {
        Step(in);
        return _low;
    }
    float High(float in) {
        Step(in);
        return in - _damping * _band - _low;
    }

private:
    void Step(float in) {
        const float rest = in - _second;
        _band = _a * _first + _b * rest;
        _low = _second + _b * _first + _c * rest;
        _first = 2 * _band - _first;
        _second = 2 * _low - _second;
    }
    float _damping = 1, _a = 0, _b = 0, _c = 0, _first = 0, _second = 0, _band = 0, _low = 0;
};

// One tone: a point that circles, and sinks to the middle as fast as the tone dies away.
struct Circling {
    std::complex<double> at{1, 0}, step;
    const Partial* partial;
};

class NotePlayer {
public:
    NotePlayer(const SoundLayer& layer, const SoundNote& note, float volume, Dice& dice)
        : _layer(layer), _note(note), _volume(volume), _dice(dice) {
        for (const Partial& partial : PartialsOf(layer.timbre)) _tones.push_back({.partial = &partial});
        const float pan = std::clamp(layer.pan + (layer.spread > 0 ? dice.Either() * 0.5f : 0), -1.f, 1.f);
        _left = std::sqrt((1 - pan) / 2);
        _right = std::sqrt((1 + pan) / 2);
    }

    void PlayInto(Moments& sound) {
        const std::size_t first = std::size_t(_note.start * kRate);
        const std::size_t count = std::size_t(_note.length * kRate);
        float loudness = 0;
        for (std::size_t done = 0; done < count && first + done < sound.size(); done += kBlock) {
            Turn(float(done) / kRate);
            const float next = LoudnessAt(float(done + kBlock) / kRate);
            const std::size_t end = std::min({done + kBlock, count, sound.size() - first});
            for (std::size_t i = done; i < end; ++i) {
                const float now = loudness + (next - loudness) * float(i - done) / kBlock;
                const float value = Filtered(Wave()) * now;
                sound[first + i][0] += value * _left;
                sound[first + i][1] += value * _right;
            }
            loudness = next;
        }
    }

private:
    // Sets pitch and filters for the block that begins at this time of the note.
    void Turn(float time) {
        const float share = time / _note.length;
        const float pitch = _note.pitch * std::exp2(_layer.slide * share / 12);
        for (Circling& tone : _tones) {
            const double turn = 2 * kPi * pitch * tone.partial->pitch / kRate;
            const double keeps = std::exp(-kDiedAway * (tone.partial->haste - 1) / (_note.length * kRate));
            tone.step = turn < 2.4 ? std::polar(keeps, turn) : 0;  // what no ear hears would come back as a false tone
        }
        if (_layer.low > 0) {
            const float lowTo = _layer.lowTo > 0 ? _layer.lowTo : _layer.low;
            _low.Set(_layer.low * std::pow(lowTo / _layer.low, share), _layer.ring);
        }
        if (_layer.high > 0) _high.Set(_layer.high, _layer.ring);
    }

    float LoudnessAt(float time) const {
        const float rise = Clamp01(time / std::max(_layer.attack, 0.0005f));
        const float full = std::max(_layer.attack, _layer.hold + _note.length - _layer.length);
        const float fall = time <= full ? 0 : kDiedAway * (time - full) / std::max(0.001f, _note.length - full);
        const float end = Clamp01((_note.length - time) / 0.012f);
        return _volume * rise * rise * (3 - 2 * rise) * std::exp(-fall) * end;
    }

    float Wave() {
        if (_tones.empty()) return _dice.Either();
        float sum = 0;
        for (Circling& tone : _tones) {
            tone.at *= tone.step;
            sum += float(tone.at.imag()) * tone.partial->level;
        }
        return sum;
    }

    float Filtered(float value) {
        if (_layer.low > 0) value = _low.Low(value);
        if (_layer.high > 0) value = _high.High(value);
        return value;
    }

    const SoundLayer& _layer;
    const SoundNote& _note;
    float _volume, _left, _right;
    Dice& _dice;
    std::vector<Circling> _tones;
    Filter _low, _high;
};

void PlayLayer(const SoundLayer& layer, Dice& dice, Moments& sound) {
    std::vector<SoundNote> notes = layer.Notes();
    if (notes.empty()) return;
    const float first = notes.front().start, last = notes.back().start;
    for (SoundNote& note : notes) {
        const float volume = Lerp(layer.volume, layer.volume * layer.volumeTo, InverseLerp(first, last, note.start));
        note.pitch *= std::exp2(layer.spread * dice.Either() / 12);
        note.start += layer.scatter * layer.every * dice.Share();
        NotePlayer(layer, note, volume, dice).PlayInto(sound);
    }
}

void AddRoom(const SoundRecipe& recipe, Moments& sound) {
    if (recipe.room <= 0) return;
    Room room(recipe.echo);
    for (auto& [left, right] : sound) {
        const auto [fromLeft, fromRight] = room.Next((left + right) / 2);
        left += fromLeft * recipe.room;
        right += fromRight * recipe.room;
    }
}

// What still sounds after the end of a loop belongs to its next round.
void FoldTail(Moments& sound, std::size_t length) {
    for (std::size_t i = length; i < sound.size(); ++i) {
        sound[i % length][0] += sound[i][0];
        sound[i % length][1] += sound[i][1];
    }
    sound.resize(length);
}

float PeakOf(const Moments& sound) {
    float peak = 0;
    for (const auto& [left, right] : sound) peak = std::max({peak, std::abs(left), std::abs(right)});
    return peak;
}

void Press(Moments& sound, float drive) {
    const float peak = PeakOf(sound);
    if (drive <= 0 || peak <= 0) return;
    for (auto& moment : sound)
        for (float& side : moment) side = std::tanh(side / peak * drive);
}

// Nobody needs to keep the silence at the end.
void Trim(Samples& samples) {
    constexpr int kSilent = 8;
    while (!samples.empty() && std::abs(samples.back()) < kSilent) samples.pop_back();
    samples.resize((samples.size() + 1) / 2 * 2);
    samples.shrink_to_fit();
}

Samples Levelled(const Moments& sound, float volume) {
    const float peak = PeakOf(sound);
    const float scale = peak > 0 ? 32767 * Synthesizer::kLoudest * Clamp01(volume) / peak : 0;
    Samples samples;
    samples.reserve(sound.size() * 2);
    for (const auto& moment : sound)
        for (const float side : moment) samples.push_back(std::int16_t(std::lround(side * scale)));
    return samples;
}
}  // namespace

Samples Synthesizer::Render(const SoundRecipe& recipe) {
    const std::size_t length = std::size_t(recipe.Length() * kRate);
    if (!length) return {};
    float end = recipe.Length();
    if (recipe.loops)
        for (const SoundLayer& layer : recipe.layers) end = std::max(end, layer.End() + recipe.echo);

    Dice dice;
    Moments sound(std::size_t(end * kRate), {0, 0});
    for (const SoundLayer& layer : recipe.layers) PlayLayer(layer, dice, sound);
    AddRoom(recipe, sound);
    if (recipe.loops) FoldTail(sound, length);
    Press(sound, recipe.drive);
    Samples samples = Levelled(sound, recipe.volume);
    if (!recipe.loops) Trim(samples);
    return samples;
}

// Of a moment in which everything takes part.
std::size_t Synthesizer::Fingerprint() {
    static const std::size_t fingerprint = [] {
        SoundRecipe all{.drive = 1, .echo = 0.02f};
        for (int timbre = 0; timbre <= int(Timbre::Noise); ++timbre)
            all.layers.push_back({.timbre = Timbre(timbre),
                                  .notes = "C4 E4+G4",
                                  .every = 0.01f,
                                  .length = 0.03f,
                                  .slide = 3,
                                  .low = 4000,
                                  .lowTo = 900,
                                  .high = 200,
                                  .volumeTo = 0.5f,
                                  .pan = 0.3f,
                                  .spread = 0.1f,
                                  .scatter = 0.2f});
        const Samples samples = Render(all);
        return std::hash<std::string_view>()(
            {reinterpret_cast<const char*>(samples.data()), samples.size() * sizeof(Samples::value_type)});
    }();
    return fingerprint;
}
