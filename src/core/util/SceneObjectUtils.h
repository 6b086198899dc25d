#pragma once
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

class SceneObjectUtils {
public:
    // Appends every descendant of that name, each before its own.
    static void FindAllChildRecursive(const SceneObject& parent, std::string_view name,
                                      std::vector<SceneObject*>& found);

    static Component& AddComponent(SceneObject& object, const Component& source);  // a new one like it

    // Takes over what the other's fields hold. False, and nothing happens, when it is of another class.
    static bool GetCopyOf(Component& component, const Component& other);
};
