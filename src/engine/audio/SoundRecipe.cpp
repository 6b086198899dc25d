#include "engine/audio/SoundRecipe.h"

#include <cmath>

namespace {
// The text up to the next separator, which is taken away with it.
std::string_view Take(std::string_view& text, char separator) {
    const std::size_t end = std::min(text.find(separator), text.size());
    const std::string_view taken = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    return taken;
}

// "C5", "F#4", "Bb3" or a number of Hz; 0 for what is neither.
float PitchOf(std::string_view note) {
    constexpr int kSemitones[] = {9, 11, 0, 2, 4, 5, 7};  // A to G above C
    if (note.empty()) return 0;
    if (note[0] < 'A' || note[0] > 'G') return std::strtof(std::string(note).c_str(), nullptr);
    int semitone = kSemitones[note[0] - 'A'];
    note.remove_prefix(1);
    if (note.starts_with('#')) ++semitone;
    if (note.starts_with('b')) --semitone;
    if (!note.empty() && (note[0] == '#' || note[0] == 'b')) note.remove_prefix(1);
    if (note.size() != 1 || note[0] < '0' || note[0] > '9') return 0;
    const int octave = note[0] - '0';
    return 440 * std::exp2(float(semitone - 9 + 12 * (octave - 4)) / 12);
}

int StepsIn(std::string_view notes) {
    int steps = 0;
    while (!notes.empty()) {
        const std::string_view step = Take(notes, ' ');
        if (!step.empty() && step != "|") ++steps;
    }
    return steps;
}
}  // namespace

std::vector<SoundNote> SoundLayer::Notes() const {
    std::vector<SoundNote> made;
    std::size_t chord = 0;  // where the notes of the last step begin
    int step = 0;
    for (int time = 0; time < times; ++time) {
        std::string_view rest = notes;
        while (!rest.empty()) {
            std::string_view text = Take(rest, ' ');
            if (text.empty() || text == "|") continue;
            const float begins = start + float(step++) * every;
            if (text == "-") {
                for (std::size_t i = chord; i < made.size(); ++i) made[i].length += every;
                continue;
            }
            chord = made.size();
            if (text == ".") continue;
            while (!text.empty())
                if (const float pitch = PitchOf(Take(text, '+')); pitch > 0) made.push_back({begins, length, pitch});
        }
    }
    return made;
}

float SoundLayer::PhraseLength() const { return float(StepsIn(notes) * times) * every; }

float SoundLayer::End() const {
    float end = 0;
    for (const SoundNote& note : Notes()) end = std::max(end, note.start + note.length);
    return end + scatter * every;
}

float SoundRecipe::Length() const {
    float length = 0;
    for (const SoundLayer& layer : layers) length = std::max(length, loops ? layer.PhraseLength() : layer.End());
    return loops || room <= 0 ? length : length + echo;
}
