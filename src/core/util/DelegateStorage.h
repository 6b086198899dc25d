/*
 * Keeps callbacks in one list per callable type, under its typeid, and hands them out by position.
 * AddDelegate sorts on entry, so readers just walk from 0 up to GetDelegatesCount. The callbacks
 * aren't called here.
 */
#pragma once
#include <algorithm>
#include <any>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

// Callbacks of several kinds that others put in, each list by falling priority.
class DelegateStorage {
public:
    struct DelegateEntry {
        std::string Id;
        int Priority = 0;
        std::any FunctionDelegate;
    };

    // Goes before the first entry of lower priority, so equals stay in the order they were added:
    // 4 put into [5, 3, 3] gives [5, 4, 3, 3]. T comes from the argument, and lookups must name
    // exactly that type.
    template <class T>
    void AddDelegate(T callback, std::string id, int priority) {
        auto& entries = _customDelegates[typeid(T)];
        const auto isLower = [priority](const DelegateEntry& entry) { return entry.Priority < priority; };
        entries.insert(std::find_if(entries.begin(), entries.end(), isLower),
                       {std::move(id), priority, std::move(callback)});
    }

    template <class T>
    void RemoveDelegate(std::string_view id) {
        const auto found = _customDelegates.find(typeid(T));
        if (found != _customDelegates.end())
            std::erase_if(found->second, [id](const DelegateEntry& entry) { return entry.Id == id; });
    }

    // 0 is the one of the highest priority; an empty one past the end.
    template <class T>
    T GetDelegate(int index) const {
        // Only the upper end is tested; the index must be 0 or more.
        if (index >= GetDelegatesCount<T>()) return {};
        return std::any_cast<T>(_customDelegates.at(typeid(T))[std::size_t(index)].FunctionDelegate);
    }

    template <class T>
    int GetDelegatesCount() const {
        const auto found = _customDelegates.find(typeid(T));
        return found == _customDelegates.end() ? 0 : int(found->second.size());
    }

private:
    std::unordered_map<std::type_index, std::vector<DelegateEntry>> _customDelegates;
};
