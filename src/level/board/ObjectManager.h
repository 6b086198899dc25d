/*
 * Keeps the objects a level placed beside its pieces and lets others look them up by component.
 * Create adds to the lists and ClearAllPieces empties them, while each lookup goes through
 * GetObjects, which first drops what is gone.
 */
#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"

class EditorSelectableTemplate;
class PiecesManager;
struct EditorTemplate;

// What a level placed on the board beside its pieces.
class ObjectManager {
public:
    void Create(const std::vector<EditorTemplate>& templates, SceneObject& parent, PiecesManager& piecesManager);
    void ClearAllPieces();
    void Deinit() { ClearAllPieces(); }

    // The reference is to the list itself, so a later Create, clear or lookup may change it under
    // a caller who holds on to it.
    const std::vector<Ref<SceneObject>>& GetObjects();
    template <class T>
    std::vector<T*> GetObjectsAs() {  // the last created first
        std::vector<T*> found;
        const auto& objects = GetObjects();
        for (auto object = objects.rbegin(); object != objects.rend(); ++object)
            if (T* component = (*object)->template GetComponent<T>()) found.push_back(component);
        return found;
    }
    // Looks within each object rather than at its own components only, and returns results in
    // order of creation, at most one for each object.
    template <class T>
    std::vector<T*> GetAllObjectsWithComponent() {
        std::vector<T*> found;
        for (const Ref<SceneObject>& object : GetObjects())
            if (T* component = object->GetComponentWithin<T>()) found.push_back(component);
        return found;
    }

private:
    SceneObject* CreateAndInitObject(const EditorTemplate& placed, SceneObject& parent, PiecesManager& piecesManager);
    SceneObject* CreateObject(const EditorTemplate& placed, SceneObject& parent);

    std::vector<Ref<SceneObject>> _objects;
    // Holds only the components that were initialised, and so need DeInit before their objects go.
    std::vector<Ref<EditorSelectableTemplate>> _editorSelectableTemplates;
};
