#pragma once
#include <map>

#include "engine/base/TypeName.h"
#include "ui/screens/UiScreenEntry.h"

struct ScreenOverride {
    std::string Name;
    int Priority = 0;
    std::function<void(UiScreen&)> ActiveCallback;
};

// Knows which template shows a screen: that of its class, or of a variant that a live feature has put in its place.
class ScreenEntryManager {
public:
    // The one of the highest priority counts, for screens that are made from then on.
    template <class TScreen, std::derived_from<TScreen> TOverride>
    void OverrideScreen(int priority, std::function<void(UiScreen&)> onActiveCallback = {}) {
        Add(ShortTypeName<TScreen>(), {ShortTypeName<TOverride>(), priority, std::move(onActiveCallback)});
    }
    template <class TScreen, class TOverride>
    void RemoveOverride() {
        Remove(ShortTypeName<TScreen>(), ShortTypeName<TOverride>());
    }

    template <class T>
    const ScreenOverride* GetScreenOverride() const {
        return Find(ShortTypeName<T>());
    }
    template <class T>
    const std::string& GetName() const {
        return ShortTypeName<T>();
    }
    template <class T>
    const std::string& GetScreenName() const {
        const ScreenOverride* found = GetScreenOverride<T>();
        return found ? found->Name : GetName<T>();
    }

    std::shared_ptr<UiScreenEntry> CreateScreenEntry(const std::string& className) const;

private:
    void Add(const std::string& className, ScreenOverride screenOverride);
    void Remove(const std::string& className, const std::string& overrideName);
    const ScreenOverride* Find(const std::string& className) const;

    std::map<std::string, std::vector<ScreenOverride>> _screenOverrides;  // by falling priority
};
