/*
 * Turns the text of a level file into a LevelDefinition and back. Deserialize parses and reads the
 * text first, then looks up the template of each placed object, and sets the name last, since that
 * comes from the caller and not from the text.
 */
#include "level/data/format/LevelDefinition.h"

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "pieces/format/LevelReader.h"
#include "pieces/format/LevelWriter.h"

namespace {
constexpr std::size_t kMostBytes = 8'000'000;

void ReadText(LevelDefinition& level, const std::string& text) {
    // Checked before parsing, so that an oversized text costs no parsing time or memory.
    if (text.size() > kMostBytes) throw LevelFileError("the file is too large", "");
    std::string problem;
    const auto json = ParseJson(text, &problem);
    if (!json) throw LevelFileError("it isn't JSON", problem);
    const json::value* data = FindMember(*json, "_levelData");
    if (!data || !data->is_object()) throw LevelFileError("there is no level in it", "_levelData");
    LevelReader().Read(level.LevelData(), *data);
}

// A level places what is made for levels, never the game's own screens and systems.
const Template* FindPlaceable(const std::string& path) {
    constexpr std::string_view kFolder = "level/objects/";
    if (path.starts_with(kFolder)) return Assets::Get<Template>(path);
    if (!path.empty()) Log::Error(fmt::format("{} is nothing that a level can place", path));
    return nullptr;
}
}  // namespace

std::shared_ptr<LevelDefinition> LevelDefinition::Deserialize(const std::string& text, const std::string& name) {
    auto level = std::make_shared<LevelDefinition>();
    try {
        ReadText(*level, text);
    } catch (const LevelFileError& error) {
        Log::Error("Failed to deserialize level " + name + "!\n");
        Log::Error(error.what() + std::string("\n"));
        Log::Error("Callstack:\n " + error.Place());
        return nullptr;
    }
    // A template that isn't found leaves a null pointer, and the level still loads.
    for (EditorTemplate& object : level->_levelData.LevelLayout().Templates())
        object.loadedTemplate = FindPlaceable(object._templatePath);
    level->_name = name;
    return level;
}

std::string LevelDefinition::Serialize(const LevelDefinition& definition) {
    return ToText(LevelWriter::Write(definition));
}
