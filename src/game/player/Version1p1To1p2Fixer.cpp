/*
 * Merges the values of several old files into one JSON document that starts out as a template of
 * defaults. Gathered does the reading for both entry points: GatherData only returns the text,
 * while Fix also writes the user's file and then deletes the sources. If no old file could be
 * used, nothing is written and the results are nullopt and false.
 */
#include "game/player/Version1p1To1p2Fixer.h"

#include "engine/assets/Files.h"
#include "engine/base/Log.h"

// Each record named in kOldFiles must be present here as an object, because CopyValues asks for it
// as one. The boosters and the settings have no old file, so they keep these values.
constexpr std::string_view Version1p1To1p2Fixer::TargetFileJsonFormat = R"({
    "_playerProgressionData": {"_currentLevel": 1},
    "_livesData": {"_lives": 5, "_lastEarnLiveTime": 0},
    "_recievedLivesData": {"lives": []},
    "_coinsData": {"_coins": 200, "_spentCoins": 0, "_maxCoins": 0},
    "_chestProgressionData": {"_chestCount": 0, "_starsEarned": 0},
    "_boosterInventory": {"_boosterInventory": [
        {"type": 1, "quantity": 3}, {"type": 2, "quantity": 3}, {"type": 3, "quantity": 3}]},
    "_settingsData": {"_vibrationActive": false}
})";

namespace {
struct OldFile {
    struct Value {
        std::string_view name, newName;
    };
    std::string_view name, record;
    std::vector<Value> values;
};

// Pairs the old name of a value with its new one: a chestCount of 7 in the star chest file becomes
// _chestCount 7 in _chestProgressionData.
const OldFile kOldFiles[] = {
    {"player_progression_data.json", "_playerProgressionData", {{"_currentLevel", "_currentLevel"}}},
    {"lives_data.json", "_livesData", {{"_lives", "_lives"}, {"_lastEarnLiveTime", "_lastEarnLiveTime"}}},
    {"coins_data.json",
     "_coinsData",
     {{"_coins", "_coins"}, {"_spentCoins", "_spentCoins"}, {"_maxCoins", "_maxCoins"}}},
    {"star_chest_progress.json",
     "_chestProgressionData",
     {{"chestCount", "_chestCount"}, {"starsEarned", "_starsEarned"}}},
    {"recieved_lives_data.json", "_recievedLivesData", {{"lives", "lives"}}},
};

// A value that the old file lacks keeps that of the new one.
bool CopyValues(const OldFile& file, json::object& document) {
    const std::string text = Files::Read(Files::DataFolder() / file.name).value_or("");
    // A file that is absent or empty is passed over without a log entry, since a player needn't
    // have all of them.
    if (text.empty()) return false;

    std::string problem;
    const auto old = ParseJson(text, &problem);
    if (!old || !old->is_object()) {
        Log::Error(fmt::format("{} is left out: {}", file.name, old ? "not a JSON object" : problem));
        // A file that can't be parsed doesn't count as gathered, so Fix leaves it on disk.
        return false;
    }
    json::object& record = document[file.record].as_object();
    for (const auto& [name, newName] : file.values)
        if (const json::value* value = FindMember(*old, name); value && !value->is_null()) record[newName] = *value;
    return true;
}
// What the old files hold, in the form of the new one, and which of them made sense.
struct Gathered {
    // The document is already parsed when this body runs, because members are initialised first.
    Gathered() {
        for (const OldFile& file : kOldFiles)
            if (CopyValues(file, document.as_object())) files.push_back(Files::DataFolder() / file.name);
    }
    json::value document = ParseJson(Version1p1To1p2Fixer::TargetFileJsonFormat).value();
    std::vector<std::filesystem::path> files;
};
}  // namespace

std::optional<std::string> Version1p1To1p2Fixer::GatherData() const {
    const Gathered old;
    return old.files.empty() ? std::nullopt : std::optional(ToText(old.document));
}

bool Version1p1To1p2Fixer::Fix(std::string_view currentUserId) {
    const Gathered old;
    if (old.files.empty()) return false;

    // Written before the old files go, so an interruption in between leaves both forms and not
    // neither. For the user id "abc" the name is abc_player_data_1.2.json.
    Files::Replace(Files::DataFolder() / fmt::format("{}{}", currentUserId, TargetFileName), ToText(old.document));
    std::error_code ignored;  // the new file is there; the old ones aren't read again
    for (const auto& file : old.files) std::filesystem::remove(file, ignored);
    return true;
}
