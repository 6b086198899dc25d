#pragma once
#include <string_view>
#include <vector>

#include "engine/audio/SoundBank.h"
#include "engine/audio/SoundInstance.h"

class SoundStore;

// The sounds of the game, played by the names that assets/sounds gives them. Each play is an event "sound" in the log,
// also where nobody hears it; an unknown name is passed over and said once. Whether the player wants sound at all is
// the caller's to ask.
class Audio {
public:
    static void Play(std::string_view name);
    static SoundInstance* Instance(std::string_view name);  // always the same for a name; none if unknown

    static void PauseAll();  // effects only: music has its own
    static void ResumeAll();

    static std::vector<SoundBank*> Banks();  // all of them by name; at the start each is registered
    static void Register(SoundBank& bank);
    static void Deregister(SoundBank& bank);
    static void Forget(const SoundBank& bank);  // its sounds are made again when they are played

    static void SetVolume(AudioBus bus, float volume);

    // --- for the engine
    static void Open();
    static void Close();
    static void Update();  // at the end of a frame
    static void TellPause(bool isPaused);
    static SoundStore& Store();
    static double Now();  // seconds that sounds have had to play; stands still while all are paused
};
