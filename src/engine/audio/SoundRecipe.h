#pragma once
#include <string>
#include <vector>

#include "engine/data/FieldTable.h"

// What a note is played on.
enum class Timbre { Sine, Soft, Marimba, Kalimba, Wood, Glass, Bell, Coin, Pluck, Brass, Strings, Noise };
ENUM_NAMES(Timbre, Sine, Soft, Marimba, Kalimba, Wood, Glass, Bell, Coin, Pluck, Brass, Strings, Noise)

struct SoundNote {
    float start = 0, length = 0;  // seconds
    float pitch = 0;              // Hz
};

// One voice of a sound, which plays its notes on one timbre.
struct SoundLayer {
    Timbre timbre = Timbre::Soft;

    // Steps with a space between them: "C5" or "Eb4", a pitch in Hz, "C4+E4+G4" together, "." for silence, "-" to hold
    // on for one step more. "|" is for the eye.
    std::string notes = "C5";
    float every = 0;      // seconds from step to step; 0 plays all at once
    int times = 1;        // how often the notes are gone through
    float start = 0;      // seconds
    float length = 0.2f;  // seconds until a note has died away

    float attack = 0.002f;  // seconds until it is at its loudest
    float hold = 0;         // seconds until it begins to die away
    float slide = 0;        // semitones that it travels on its way

    float low = 0, lowTo = 0;  // Hz: what is above is taken away, from the first to the second over the note
    float high = 0;            // Hz: what is below is taken away
    float ring = 0.7f;         // how much those borders stand out

    float volume = 1, volumeTo = 1;  // at the first and at the last step
    float pan = 0;                   // -1 left, 1 right
    float spread = 0;                // chance in the pitch, in semitones either way; also moves it to the sides
    float scatter = 0;               // chance in the time: how many steps a note may be late

    std::vector<SoundNote> Notes() const;  // as written, without chance
    float PhraseLength() const;            // of all its steps
    float End() const;                     // when the last note has died away

    FIELDS(timbre, notes, every, times, start, length, attack, hold, slide, low, lowTo, high, ring, volume, volumeTo,
           pan, spread, scatter)
};

// How a sound is made: one entry of the tables in assets/sounds and assets/music.
struct SoundRecipe {
    float volume = 1;    // of its loudest moment
    float drive = 0;     // presses loud and soft moments together, for booms that a phone's speaker can carry
    float room = 0.35f;  // how much of the room around is heard
    float echo = 0.25f;  // seconds until the room is silent again
    bool loops = false;  // its end flows into its beginning
    std::vector<SoundLayer> layers;

    // Played again before riseWithin seconds have passed, it climbs these semitones, so a chain is heard as one.
    std::vector<float> rise;
    float riseWithin = 1;
    float swell = 0;    // by how much the first of them is softer than the last
    float variety = 0;  // chance in the pitch each time it is played, in semitones either way

    float Length() const;

    FIELDS(volume, drive, room, echo, loops, layers, rise, riseWithin, swell, variety)
};
