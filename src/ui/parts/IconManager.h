#pragma once
#include <string>

#include "ui/screens/ScreenEntryManager.h"

// Which set of icons the interface wears. A live feature puts its own on, and takes it off when it ends; the one of the
// highest priority shows.
class IconManager {
public:
    void SetIconId(std::string name, int priority) {
        const auto isLower = [priority](const ScreenOverride& icons) { return icons.Priority < priority; };
        _iconOverrides.insert(std::ranges::find_if(_iconOverrides, isLower), {std::move(name), priority, {}});
    }
    void RemoveIconId(std::string_view id) {
        std::erase_if(_iconOverrides, [id](const ScreenOverride& icons) { return icons.Name == id; });
    }
    std::string GetCurrentIconId() const {
        return _iconOverrides.empty() ? std::string() : _iconOverrides.front().Name;
    }

private:
    std::vector<ScreenOverride> _iconOverrides;  // by falling priority
};
