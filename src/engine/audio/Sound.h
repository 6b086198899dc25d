#pragma once
#include <memory>
#include <string>

#include "engine/audio/SoundRecipe.h"
#include "engine/audio/Synthesizer.h"

// One sound of the tables, which is made when it is first needed.
class Sound {
public:
    Sound(std::string name, SoundRecipe recipe) : _name(std::move(name)), _recipe(std::move(recipe)) {}

    const std::string& Name() const { return _name; }
    const SoundRecipe& Recipe() const { return _recipe; }
    float Length() const { return _length; }

    // None until it is made.
    const std::shared_ptr<const Samples>& Heard() const { return _samples; }

    // False when it has only just begun: several at once would be heard as one that is too loud.
    bool Begins(double now);

    // How high it sounds when it is played at this moment, as a multiple of what is written.
    float NextPitch(double now);
    float Volume() const;  // of the playing that has this pitch

private:
    friend class SoundStore;

    std::string _name;
    SoundRecipe _recipe;
    float _length = _recipe.Length();
    std::shared_ptr<const Samples> _samples;
    enum { kNotAsked, kAsked, kUrgent } _state = kNotAsked;  // while it isn't made

    double _begunAt = -1000, _playedAt = -1000;
    std::size_t _step = 0;  // of its rise
};
