#pragma once
#include "engine/audio/Sound.h"

// Sounds that were made once lie among the player's files, so that the next start only reads them. A change of its
// recipe, or of the way in which sounds are made, replaces a sound's file.
class SoundFiles {
public:
    static Samples Get(const Sound& sound);  // also beside the game

private:
    static std::string HeadOf(const Sound& sound);
};
