/*
 * Instantiates the objects a level places beside its pieces, and tracks them until they are
 * cleared. Each object is created and positioned first; if it carries an EditorSelectableTemplate,
 * its settings are checked and it is initialised with them. Two lists hold the results, one for
 * all objects and one for the initialised templates.
 */
#include "level/board/ObjectManager.h"

#include "core/services/BreadcrumbsLogger.h"
#include "level/board/EditorSelectableTemplate.h"
#include "level/data/format/LevelLayout.h"

void ObjectManager::Create(const std::vector<EditorTemplate>& templates, SceneObject& parent,
                           PiecesManager& piecesManager) {
    BreadcrumbsLogger::Log("ObjectManager::Create - Creating templates");
    for (const EditorTemplate& placed : templates) CreateAndInitObject(placed, parent, piecesManager);
}

SceneObject* ObjectManager::CreateAndInitObject(const EditorTemplate& placed, SceneObject& parent,
                                                PiecesManager& piecesManager) {
    SceneObject* object = CreateObject(placed, parent);
    auto* selectable = object ? object->GetComponent<EditorSelectableTemplate>() : nullptr;
    // An object without this component needs no settings and is finished once placed.
    if (!selectable) return object;
    // The settings must be there and be of the kind the component takes, since Init gets them
    // without another check.
    if (!placed._templateDefinition || !selectable->Takes(*placed._templateDefinition)) {
        Log::Error(fmt::format("{} is placed with the settings of something else", placed._templatePath));
        object->Destroy();
        return nullptr;
    }
    // Given before Init, so the component has the pieces at hand while it sets itself up.
    selectable->SetPiecesManager(piecesManager);
    selectable->Init(*placed._templateDefinition);
    _editorSelectableTemplates.emplace_back(selectable);
    return object;
}

SceneObject* ObjectManager::CreateObject(const EditorTemplate& placed, SceneObject& parent) {
    if (!placed.loadedTemplate) return nullptr;  // whoever read the level has said so
    SceneObject& object = placed.loadedTemplate->Instantiate(&parent);
    object.SetPlace(placed._position, placed._rotation);
    _objects.emplace_back(object);
    return &object;
}

void ObjectManager::ClearAllPieces() {
    // The components shut down while their objects still exist. Each list is emptied before the
    // loop, so clearing twice does no harm.
    for (const auto& selectable : std::exchange(_editorSelectableTemplates, {}))
        if (selectable) selectable->DeInit();
    for (const Ref<SceneObject>& object : std::exchange(_objects, {}))
        if (object) object->Destroy();
}

const std::vector<Ref<SceneObject>>& ObjectManager::GetObjects() {
    // Objects may be destroyed elsewhere during play, so empty references are dropped before the
    // list is handed out.
    std::erase(_objects, nullptr);
    return _objects;
}
