#include "level/data/GameSettings.h"

#include "level/data/GameData.h"

REGISTER_ASSET(GameSettings);

const GameData& GameSettings::GameData() const {
    static const ::GameData defaults;
    return _gameData ? *_gameData : defaults;
}
