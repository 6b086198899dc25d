/*
 * Works out the names of a class on first request and keeps them for good, so later calls only
 * look them up. The references handed out stay valid, since the map is never destroyed and its
 * entries don't move as it grows.
 */
#include "engine/base/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <typeindex>
#include <unordered_map>

namespace {
struct ClassNames {
    std::string full, brief;
};

const ClassNames& NamesOf(const std::type_info& type) {
    static auto* known = new std::unordered_map<std::type_index, ClassNames>;
    auto [entry, isNew] = known->try_emplace(type);
    if (!isNew) return entry->second;

    char* text = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    std::string full = text ? text : type.name();
    std::free(text);
    for (std::size_t at; (at = full.find("::")) != std::string::npos;) full.replace(at, 2, ".");
    const std::size_t arguments = full.find('<');
    // The search starts at the first '<', so dots within template arguments don't cut the name:
    // "A.B<C.D>" becomes "B<C.D>".
    const std::size_t dot = full.rfind('.', arguments);
    entry->second = {full, dot == std::string::npos ? full : full.substr(dot + 1)};
    return entry->second;
}
}  // namespace

const std::string& TypeName(const std::type_info& type) { return NamesOf(type).full; }
const std::string& ShortTypeName(const std::type_info& type) { return NamesOf(type).brief; }
