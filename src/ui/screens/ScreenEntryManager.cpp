/*
 * Turns a class name into a new screen entry, named after the class or after its strongest
 * override. Add keeps each list sorted, so Find need only look at the front.
 */
#include "ui/screens/ScreenEntryManager.h"

std::shared_ptr<UiScreenEntry> ScreenEntryManager::CreateScreenEntry(const std::string& className) const {
    auto entry = std::make_shared<UiScreenEntry>();
    const ScreenOverride* found = Find(className);
    entry->uiScreenName = found ? found->Name : className;
    if (found) entry->activeCallback = found->ActiveCallback;
    return entry;
}

void ScreenEntryManager::Add(const std::string& className, ScreenOverride screenOverride) {
    auto& overrides = _screenOverrides[className];
    // Goes in before the first one of strictly lower priority, so among equals the earlier stays
    // ahead: a new 5 added to 10, 5, 1 gives 10, 5, new 5, 1.
    const auto place = std::ranges::find_if(
        overrides, [&](const ScreenOverride& other) { return other.Priority < screenOverride.Priority; });
    overrides.insert(place, std::move(screenOverride));
}

void ScreenEntryManager::Remove(const std::string& className, const std::string& overrideName) {
    const auto found = _screenOverrides.find(className);
    if (found != _screenOverrides.end())
        std::erase_if(found->second, [&](const ScreenOverride& other) { return other.Name == overrideName; });
}

const ScreenOverride* ScreenEntryManager::Find(const std::string& className) const {
    const auto found = _screenOverrides.find(className);
    // Remove can leave an empty list behind, which counts as no override.
    return found == _screenOverrides.end() || found->second.empty() ? nullptr : &found->second.front();
}
