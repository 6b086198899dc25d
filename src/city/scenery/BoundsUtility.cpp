/*
 * Measures an object and its children by joining the world boxes of their meshes or colliders,
 * then shifting the centre to be relative to the object's position.
 */
#include "city/scenery/BoundsUtility.h"

#include "engine/physics/colliders/Collider.h"
#include "engine/render/drawables/MeshRenderer.h"

namespace {
template <class T>
void FindComponentsInChildren(const SceneObject& object, std::vector<T*>& found) {
    if (T* first = object.GetComponent<T>()) found.push_back(first);
    for (const SceneObject* child : object.Children()) FindComponentsInChildren(*child, found);
}

struct Union {
    // Empty until the first box, which is taken as it is. Starting from a default box would
    // stretch the result to the world origin.
    std::optional<Bounds> all;
    void Add(const Bounds& box) {
        if (all)
            all->Encapsulate(box);
        else
            all = box;
    }
};
}  // namespace

Bounds BoundsUtility::MeshRenderBounds(const SceneObject& object, bool deep) {
    std::vector<Drawable*> renderers;
    if (deep)
        FindComponentsInChildren(object, renderers);
    else
        object.CollectWithin(renderers, SceneObject::Inactive);
    Union boxes;
    // The exact type is compared, so classes derived from MeshRenderer are not counted.
    for (const Drawable* renderer : renderers)
        if (typeid(*renderer) == typeid(MeshRenderer)) boxes.Add(renderer->WorldBounds());
    Bounds bounds = boxes.all.value_or(Bounds());
    // Rotation and scale are not undone: the box stays aligned to the world axes.
    bounds.center -= object.Position();
    return bounds;
}

Bounds BoundsUtility::CollidersBounds(const SceneObject& object) {
    Union boxes;
    for (Collider* collider : object.GetComponentsWithin<Collider>()) boxes.Add(collider->WorldBounds());
    if (!boxes.all) return {};
    boxes.all->center -= object.Position();
    return *boxes.all;
}
