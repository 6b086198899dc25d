#include "core/services/Logger.h"

REGISTER_ASSET(Logger);

void Logger::OnEnable() {
    _tagEntriesDictionary.clear();
    for (const TagEntry& entry : _tags)
        if (entry.Enabled) _tagEntriesDictionary.insert_or_assign(entry.Tag, entry);
}

void Logger::Log(std::string_view tag, std::string_view message) const {
    if (!DEBUG_BUILD) return;
    const auto found = _tagEntriesDictionary.find(tag);
    if (found == _tagEntriesDictionary.end()) return;
    ::Log::Info(fmt::format("<b><color=#{}>[{}]</color></b> - {}", found->second.Color.ToHex(), tag, message));
}
