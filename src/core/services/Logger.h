#pragma once
#include <map>

#include "core/services/AssetSystem.h"

// Lines for the developers, each under a tag that can be switched on or off. Silent in the build that players get.
class Logger : public AssetSystem {
public:
    struct TagEntry {
        std::string Tag;
        bool Enabled = true;
        ::Color Color;

        FIELDS(Tag, Enabled, Color)
    };

    void Log(std::string_view tag, std::string_view message) const;

    FIELDS(_tags)

protected:
    void OnEnable() override;

private:
    std::vector<TagEntry> _tags;
    std::map<std::string, TagEntry, std::less<>> _tagEntriesDictionary;
};
