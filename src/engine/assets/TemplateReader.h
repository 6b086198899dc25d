#pragma once
#include <list>

#include "engine/assets/Template.h"

// Makes a template's original in two passes: first the whole tree, asleep, so that any object can name any other; then
// the fields of its components.
class TemplateReader {
public:
    explicit TemplateReader(std::string name) : _name(std::move(name)) {}

    SceneObject* BuildTree();  // none, after saying why, when the file can't be read
    void ReadFields();

private:
    // One file's part of the tree: paths in it start at its own root.
    struct Part {
        std::string file;
        SceneObject* root;
        const Part* user;  // the file that uses this one
    };
    struct Fields {
        Component* component;
        json::object values;
        const Part* part;
    };

    bool BuildFile(SceneObject& root, const std::string& file, const Part* user);
    void BuildObject(SceneObject& object, const json::value& node, const Part& part);
    void BuildComponents(SceneObject& object, const json::value& nodes, const Part& part);
    Component& Provide(SceneObject& object, const ComponentType& type, std::vector<Component*>& unmatched);
    void TakePlace(Component& component, Component& former);
    void BuildChildren(SceneObject& object, const json::value& nodes, const Part& part);
    static std::string Where(const SceneObject& object, const Part& part);
    static void SetLayer(SceneObject& object, const json::value& layer, const Part& part);
    static SceneObject* Find(std::string_view path, SceneObject& from, SceneObject& root);

    std::string _name;
    std::list<Part> _parts;
    std::vector<Fields> _fields;
};
