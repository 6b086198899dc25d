#pragma once
#include <string>
#include <vector>

#include "engine/scene/DataAsset.h"

// The sounds that belong together, one file of assets/sounds: "LevelBoard", "JourneyCity", "DailyBonus". While it is
// registered they wait in memory; at other times a sound is made when somebody plays it.
class SoundBank : public DataAsset {
public:
    const std::vector<std::string>& Sounds() const { return _names; }

protected:
    void FreeMemory() override;

private:
    friend class BankMaker;
    std::vector<std::string> _names;
};

// The music that belongs together, one file of assets/music.
class MusicBank : public DataAsset {
public:
    const std::vector<std::string>& Playlists() const { return _names; }

private:
    friend class BankMaker;
    std::vector<std::string> _names;
};
