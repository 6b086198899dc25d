/*
 * Keeps a table from class names to makers and field tables, filled by registration and read by
 * Make when an authored behaviour is built.
 */
#include "engine/animation/AnimatorBehaviour.h"

#include "engine/base/Log.h"

// Built on the first call, so registrations in other source files may run in whatever order static
// initialization takes.
std::map<std::string, AnimatorBehaviour::Class, std::less<>>& AnimatorBehaviour::Classes() {
    static std::map<std::string, Class, std::less<>> classes;
    return classes;
}

bool AnimatorBehaviour::Add(std::string_view name, Class description) {
    const bool isNew = Classes().emplace(name, description).second;
    if (!isNew) Log::Error(fmt::format("two animator behaviours are registered as {}", name));
    return isNew;
}

bool AnimatorBehaviour::Exists(std::string_view className) { return Classes().contains(className); }

std::unique_ptr<AnimatorBehaviour> AnimatorBehaviour::Make(std::string_view className, const json::object& fields) {
    const auto found = Classes().find(className);
    if (found == Classes().end()) return nullptr;
    auto made = found->second.make();
    // The cast yields the address of the whole derived object, even where its AnimatorBehaviour
    // base sits at an offset.
    if (!fields.empty()) found->second.fields().Read(dynamic_cast<void*>(made.get()), fields);
    return made;
}
