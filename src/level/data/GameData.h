#pragma once
#include "economy/LivesDefinition.h"
#include "engine/scene/DataAsset.h"
#include "services/sdk/AppRaterData.h"

// The numbers by which the whole game is tuned.
class GameData : public DataAsset {
public:
    const ::LivesDefinition& LivesDefinition() const { return _livesDefinition; }
    const ::AppRaterData& AppRaterData() const { return _appRaterData; }

    FIELDS(_livesDefinition, _appRaterData)

private:
    ::LivesDefinition _livesDefinition;
    ::AppRaterData _appRaterData;
};
