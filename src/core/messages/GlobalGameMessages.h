#pragma once
#include <string>

#include "engine/data/Fields.h"

// What the whole game hears of.
namespace GlobalGameMessages {

// --- boot and scenes
struct MainSceneLoadedMessage {};  // once a run, not after reloads
struct GoToGameplayStateMessage {};

struct BrokenDataMessage {
    std::string FilePath;
    std::string JsonData;  // the text that can't be read

    FIELDS(FilePath, JsonData)
};

// --- the season pass
struct SeasonPassStartMessage {
    std::string GraphicStyle;
    bool HasGraphicStyle = false;

    FIELDS(GraphicStyle, HasGraphicStyle)
};

struct SeasonPassEndsMessage {
    std::string NextSeasonPassGraphicStyle;

    FIELDS(NextSeasonPassGraphicStyle)
};

// --- the city
struct PointOfInterestClaimedMessage {};

struct AddCitizensMessage {
    int Amount = 0;

    FIELDS(Amount)
};

struct ThiefCaughtMessage {};

}  // namespace GlobalGameMessages
