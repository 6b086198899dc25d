#pragma once
#include <string>
#include <vector>

#include "engine/scene/DataAsset.h"

// The sounds that belong together, one file of assets/sounds: "LevelBoard", "JourneyCity", "DailyBonus". While it is
// registered they wait in memory; at other times a sound is made when somebody plays it.
class SoundBank : public DataAsset {
public:
    const std::vector<std::string>& Sounds() const { return _names; }
    bool IsRegistered() const { return _isRegistered; }

protected:
    void FreeMemory() override;

private:
    friend class Audio;
    friend class BankMaker;
    std::vector<std::string> _names;
    bool _isRegistered = true;
};

// The music that belongs together, one file of assets/music.
class MusicBank : public DataAsset {
public:
    const std::vector<std::string>& Playlists() const { return _names; }
    bool IsRegistered() const { return _isRegistered; }

private:
    friend class BankMaker;
    friend class Music;
    std::vector<std::string> _names;
    bool _isRegistered = true;
};
