#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"

class SceneObjectExtensions {
public:
    template <std::derived_from<Component> T>
    static T* GetRequiredComponent(SceneObject& object) {  // or none
        return object.GetComponent<T>();
    }

    static void SetLayerRecursive(SceneObject& object, int layer) {
        object.SetLayer(layer);
        for (SceneObject* child : object.Children()) SetLayerRecursive(*child, layer);
    }

    // The component that it has, else a new one; either way the caller may set it up.
    template <std::derived_from<Component> T>
    static T& AddComponentIfNotFound(SceneObject& object, const std::function<void(T&)>& configure = {}) {
        T* found = object.GetComponent<T>();
        T& component = found ? *found : object.AddComponent<T>();
        if (configure) configure(component);
        return component;
    }
};
