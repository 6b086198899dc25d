#include "level/data/GameData.h"

#include "economy/LivesDefinition.h"
#include "engine/assets/Assets.h"
#include "services/sdk/AppRaterData.h"

REGISTER_ASSET(GameData);

GameData::GameData()
    : _livesDefinition(std::make_unique<::LivesDefinition>()), _appRaterData(std::make_unique<::AppRaterData>()) {}
GameData::~GameData() = default;
