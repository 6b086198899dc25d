#pragma once
#include "engine/base/Guard.h"
#include "engine/scene/SceneObject.h"

// Calls with each component of an object in turn. One that fails is logged, and the others are told all the same; one
// may also remove itself, or end the whole object.
template <class Call>
void TellComponents(const SceneObject& object, std::string_view what, Call call) {
    const auto& components = object.Components();
    for (std::size_t i = 0; i < components.size() && !object.IsGone();) {
        Component* component = components[i];
        try {
            call(*component);
        } catch (...) {
            LogException(fmt::format("{} of {} of {}", what, TypeNameOf(*component), object.Path()),
                         std::current_exception());
        }
        const bool isStillThere = i < components.size() && components[i] == component;
        if (isStillThere) ++i;  // else the next one has taken its place
    }
}
