#pragma once
#include <string_view>
#include <vector>

#include "engine/audio/SoundBank.h"

// The music behind the game: playlists of short tunes that follow each other for as long as they are wanted, by the
// names that assets/music gives them. Each call that changes something is an event "music" in the log; unknown names
// are passed over and said once.
class Music {
public:
    static void Play(std::string_view playlist);  // a paused one goes on where it was
    static void Pause(std::string_view playlist, float fadeSeconds = 0);
    static void Stop(std::string_view playlist);
    static bool IsPlaying(std::string_view playlist);

    static std::vector<MusicBank*> Banks();
    static void Register(MusicBank& bank) { bank._isRegistered = true; }
    static void Deregister(MusicBank& bank);  // its music ends

    // --- for the engine
    static void Update();
    static void Reset();
};
