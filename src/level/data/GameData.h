#pragma once
#include <memory>

#include "engine/scene/DataAsset.h"

class LivesDefinition;
struct AppRaterData;

// The numbers by which the whole game is tuned. Each record belongs to the room that it tunes.
class GameData : public DataAsset {
public:
    GameData();
    ~GameData() override;

    const ::LivesDefinition& LivesDefinition() const { return *_livesDefinition; }
    const ::AppRaterData& AppRaterData() const { return *_appRaterData; }

    FIELDS(_livesDefinition, _appRaterData)

private:
    std::unique_ptr<::LivesDefinition> _livesDefinition;
    std::unique_ptr<::AppRaterData> _appRaterData;
};
