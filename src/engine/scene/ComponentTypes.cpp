/*
 * Holds the registered component classes in two tables: one by class, which owns the descriptions,
 * and one by name, which points into it. Both are made at the first call, so classes can register
 * from static initializers in whatever order these run.
 */
#include "engine/scene/ComponentTypes.h"

#include <unordered_map>

#include "engine/scene/Component.h"

namespace {
std::unordered_map<std::type_index, ComponentType>& ByClass() {
    static std::unordered_map<std::type_index, ComponentType> types;
    return types;
}
std::map<std::string, const ComponentType*, std::less<>>& ByName() {
    static std::map<std::string, const ComponentType*, std::less<>> types;
    return types;
}
}  // namespace

bool ComponentTypes::Add(std::type_index type, ComponentType description) {
    const auto [entry, isNew] = ByClass().emplace(type, std::move(description));
    // The pointer lasts because an unordered_map doesn't move its entries when it grows. A second
    // class of the same name is found by Of, but not by Find.
    const bool hasOwnName = isNew && ByName().emplace(entry->second.name, &entry->second).second;
    if (!hasOwnName) Log::Error("two components are registered as " + entry->second.name);
    return hasOwnName;
}

const ComponentType* ComponentTypes::Find(std::string_view name) {
    const auto found = ByName().find(name);
    return found == ByName().end() ? nullptr : found->second;
}

const ComponentType* ComponentTypes::Of(const Component& component) {
    // The class is the object's actual one, so an unregistered derived class isn't found through
    // its base.
    const auto found = ByClass().find(typeid(component));
    return found == ByClass().end() ? nullptr : &found->second;
}

const ComponentType::Method* ComponentTypes::FindMethod(const Component& component, std::string_view name) {
    const ComponentType* type = Of(component);
    if (!type) return nullptr;
    const auto found = type->methods.find(name);
    return found == type->methods.end() ? nullptr : &found->second;
}

const std::map<std::string, const ComponentType*, std::less<>>& ComponentTypes::All() { return ByName(); }
