#pragma once
#include <map>
#include <mutex>
#include <string_view>
#include <vector>

#include "engine/audio/Sound.h"
#include "engine/base/Worker.h"

// All sounds and tunes by name. They are made beside the game, so a new one never holds up a frame.
class SoundStore {
public:
    SoundStore();

    Sound* Find(std::string_view name);                                // none, said once a run, when no table has it
    const std::vector<Sound*>& Playlist(std::string_view name) const;  // the tunes of that music; empty if unknown

    void Make(Sound& sound, bool isUrgent);
    void Forget(Sound& sound) { sound._samples = nullptr; }  // it is made again when needed
    void TakeMade();                                         // once a frame

private:
    struct Made {
        Sound* sound;
        std::shared_ptr<const Samples> samples;
    };

    std::map<std::string, Sound, std::less<>> _sounds;
    std::map<std::string, std::vector<Sound*>, std::less<>> _playlists;
    std::mutex _mutex;
    std::vector<Made> _made;
    Worker _worker;  // last, so that it ends before what it works on
};
