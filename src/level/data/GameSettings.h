#pragma once
#include "core/services/AssetSystem.h"

class GameData;

// The settings of the whole game, in one place.
class GameSettings : public AssetSystem {
public:
    // What they are tuned by; an asset that isn't there is as good as its defaults.
    const ::GameData& GameData() const;
    // The seconds that the start waits for the tuning.
    float ConfingWaitingTimeout() const { return _confingWaitingTimeout; }

    FIELDS(_gameData, _confingWaitingTimeout)

private:
    Link<::GameData> _gameData;
    float _confingWaitingTimeout = 3;
};
