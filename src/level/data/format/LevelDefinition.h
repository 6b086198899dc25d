#pragma once
#include <memory>
#include <string>

#include "level/data/format/LevelData.h"

// A level as its file says it. Its name is that of the file, and stands for the level everywhere.
class LevelDefinition : public Object {
public:
    // None, with the reason in the log, when the text isn't a level.
    static std::shared_ptr<LevelDefinition> Deserialize(const std::string& text, const std::string& name);
    static std::string Serialize(const LevelDefinition& definition);

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    const ::LevelData& LevelData() const { return _levelData; }
    ::LevelData& LevelData() { return _levelData; }

    FIELDS(_levelData)

private:
    std::string _name;
    ::LevelData _levelData;
};
