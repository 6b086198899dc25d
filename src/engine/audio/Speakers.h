#pragma once
#include <cstdint>

class Sound;
class SoundStore;

enum class AudioBus { Effects, Music };

struct Voice {
    AudioBus bus = AudioBus::Effects;
    float volume = 1;
    float pitch = 1;  // a multiple of what is written
    bool loops = false;
};

// What the player hears. Without a sound device every call does nothing; rules never ask it anything.
class Speakers {
public:
    using Id = std::uint32_t;  // of one playing; 0 is none, and one that has ended is passed over

    static bool Open();  // false, with the reason in the log, where there is no sound device
    static void Close();
    static bool IsOpen();

    static Id Play(Sound& sound, const Voice& voice);  // as soon as it is made
    static void Stop(Id id);
    static void SetVolume(Id id, float volume);
    static void SetPaused(Id id, bool isPaused);

    static void SetBusVolume(AudioBus bus, float volume);
    static void SetBusPaused(AudioBus bus, bool isPaused);

    static void Update(SoundStore& store);  // once a frame
};
