/*
 * Searches object trees by name and copies components through the field tables of their registered
 * types.
 */
#include "core/util/SceneObjectUtils.h"

// The parent itself isn't tested, and what the list already holds stays.
void SceneObjectUtils::FindAllChildRecursive(const SceneObject& parent, std::string_view name,
                                             std::vector<SceneObject*>& found) {
    for (SceneObject* child : parent.Children()) {
        if (child->Name() == name) found.push_back(child);
        FindAllChildRecursive(*child, name, found);
    }
}

Component& SceneObjectUtils::AddComponent(SceneObject& object, const Component& source) {
    const ComponentType* type = ComponentTypes::Of(source);
    // Checked before anything is added, so the object is unchanged when this throws.
    if (!type) throw std::logic_error(TypeNameOf(source) + " isn't registered");
    Component& added = object.AddComponent(*type);
    GetCopyOf(added, source);
    return added;
}

bool SceneObjectUtils::GetCopyOf(Component& component, const Component& other) {
    const ComponentType* type = ComponentTypes::Of(other);
    // Types are compared by the address of their description. The null test comes first, since two
    // unregistered components would otherwise count as the same type.
    if (!type || ComponentTypes::Of(component) != type) return false;
    type->fields().Copy(&component, &other, {});
    return true;
}
