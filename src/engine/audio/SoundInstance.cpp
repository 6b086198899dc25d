#include "engine/audio/SoundInstance.h"

#include <limits>

#include "engine/audio/Audio.h"
#include "engine/audio/Sound.h"
#include "engine/base/Log.h"

void SoundInstance::Play() {
    Stop();
    Log::Event("sound", _sound.Name());
    _endsAt = _voice.loops ? std::numeric_limits<double>::infinity()
                           : Audio::Now() + _sound.Length() / std::max(0.01f, _voice.pitch);
    _heard = Speakers::Play(_sound, _voice);
}

void SoundInstance::Stop() {
    Speakers::Stop(std::exchange(_heard, 0));
    _endsAt = 0;
}

bool SoundInstance::IsPlaying() const { return Audio::Now() < _endsAt; }

void SoundInstance::SetVolume(float volume) {
    _voice.volume = volume;
    Speakers::SetVolume(_heard, volume);
}
