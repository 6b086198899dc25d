#pragma once
#include "engine/audio/Speakers.h"

class Sound;

// One sound to hold on to: started, stopped and asked whether it still plays. There is one for each name, for the whole
// run. Its time is that of the game's frames, so the answer is the same without a sound device.
class SoundInstance {
public:
    explicit SoundInstance(Sound& sound) : _sound(sound) {}

    void Play();  // from its start
    void Stop();
    bool IsPlaying() const;

    void SetLooped(bool isLooped) { _voice.loops = isLooped; }  // from its next start
    void SetVolume(float volume);

private:
    Sound& _sound;
    Voice _voice;
    Speakers::Id _heard = 0;
    double _endsAt = 0;  // in the time of Audio
};
