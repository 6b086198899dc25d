#include "engine/assets/TemplateReader.h"

#include "engine/assets/FieldReader.h"
#include "engine/physics/Physics.h"

namespace {
// What a file says of one object.
struct TemplateNode {
    std::optional<std::string> name, use, tag;
    std::optional<bool> active;
    std::optional<Vec3> position, scale;
    std::optional<Quat> rotation;
    json::value layer, components, children;
    FIELDS(name, use, tag, active, position, scale, rotation, layer, components, children)
};
}  // namespace

// The same for every template that uses the file, so that it is said once.
std::string TemplateReader::Where(const SceneObject& object, const Part& part) {
    const std::string within = object.Path().substr(part.root->Path().size());
    return fmt::format("assets/{}.json{}{}", part.file, within.empty() ? "" : " at ",
                       within.substr(within.empty() ? 0 : 1));
}

SceneObject* TemplateReader::BuildTree() {
    SceneObject& root = SceneObject::CreateAsleep(_name.substr(_name.rfind('/') + 1));
    if (BuildFile(root, _name, nullptr)) return &root;
    root.Destroy();
    return nullptr;
}

bool TemplateReader::BuildFile(SceneObject& root, const std::string& file, const Part* user) {
    for (const Part* part = user; part; part = part->user) {
        if (part->file != file) continue;
        Assets::Complain(fmt::format("assets/{}.json uses itself", file));
        return false;
    }
    const auto node = Assets::ReadJson(file);
    if (!node) return false;
    _parts.push_back({file, &root, user});
    BuildObject(root, *node, _parts.back());
    return true;
}

void TemplateReader::BuildObject(SceneObject& object, const json::value& json, const Part& part) {
    TemplateNode node;
    FieldReader(Where(object, part)).Read(FieldsOf<TemplateNode>(), &node, json);
    if (node.use) BuildFile(object, *node.use, &part);
    if (node.name) object.SetName(*node.name);
    if (node.tag) object.SetTag(*node.tag);
    if (node.active) object.SetActive(*node.active);
    if (node.position) object.SetLocalPosition(*node.position);
    if (node.rotation) object.SetLocalRotation(*node.rotation);
    if (node.scale) object.SetLocalScale(*node.scale);
    if (!node.layer.is_null()) SetLayer(object, node.layer, part);
    if (!node.components.is_null()) BuildComponents(object, node.components, part);
    if (!node.children.is_null()) BuildChildren(object, node.children, part);
}

void TemplateReader::SetLayer(SceneObject& object, const json::value& layer, const Part& part) {
    const std::int64_t number = layer.is_string()  ? Physics::Layers().Number(layer.get_string())
                                : layer.is_int64() ? layer.get_int64()
                                                   : -1;
    if (number >= 0 && number < 32)
        object.SetLayer(int(number));
    else
        Assets::Complain(fmt::format("{}: there is no layer {}", Where(object, part), ToText(layer)));
}

void TemplateReader::BuildComponents(SceneObject& object, const json::value& nodes, const Part& part) {
    if (!nodes.is_array()) return Assets::Complain(Where(object, part) + ": the components aren't a list");
    std::vector<Component*> unmatched = object.Components();
    for (const json::value& node : nodes.get_array()) {
        const json::value* typeName = FindMember(node, "type");
        const ComponentType* type = typeName && typeName->is_string()
                                        ? ComponentTypes::Find(std::string_view(typeName->get_string()))
                                        : nullptr;
        if (!type) {
            Assets::Complain(fmt::format("{}: there is no component class {}", Where(object, part),
                                         typeName ? ToText(*typeName) : "named"));
            continue;
        }
        Component* component = &Provide(object, *type, unmatched);
        json::object fields = node.get_object();
        fields.stable_erase("type");
        if (const json::value* enabled = fields.if_contains("enabled"); enabled && enabled->is_bool()) {
            component->SetEnabled(enabled->get_bool());
            fields.stable_erase("enabled");
        }
        if (!fields.empty()) _fields.push_back({component, std::move(fields), &part});
    }
}

// The one that is there already, or a new one: a variant of a screen may bring a class of its own, derived from the
// screen's, which then takes its place.
Component& TemplateReader::Provide(SceneObject& object, const ComponentType& type, std::vector<Component*>& unmatched) {
    const auto take = [&unmatched](auto fits) -> Component* {
        const auto found = std::ranges::find_if(unmatched, fits);
        if (found == unmatched.end()) return nullptr;
        Component* component = *found;
        unmatched.erase(found);
        return component;
    };
    if (Component* same = take([&](Component* c) { return ComponentTypes::Of(*c) == &type; })) return *same;
    Component& added = object.AddComponent(type);
    if (Component* base = take([&](Component* c) { return ComponentTypes::Of(*c)->includes(added); }))
        TakePlace(added, *base);
    return added;
}

void TemplateReader::TakePlace(Component& component, Component& former) {
    component.SetEnabled(former.IsEnabled());
    for (Fields& fields : _fields)
        if (fields.component == &former) fields.component = &component;
    former.Destroy();
}

void TemplateReader::BuildChildren(SceneObject& object, const json::value& nodes, const Part& part) {
    if (!nodes.is_array()) return Assets::Complain(Where(object, part) + ": the children aren't a list");
    std::vector<SceneObject*> unmatched = object.Children();
    for (const json::value& node : nodes.get_array()) {
        const json::value* named = FindMember(node, "name");
        const std::string name = named && named->is_string() ? std::string(std::string_view(named->get_string())) : "";
        const auto match = std::find_if(unmatched.begin(), unmatched.end(),
                                        [&name](const SceneObject* child) { return child->Name() == name; });
        if (match == unmatched.end()) {
            BuildObject(SceneObject::Create(name, &object), node, part);
        } else {
            SceneObject& child = **match;
            unmatched.erase(match);
            BuildObject(child, node, part);
        }
    }
}

void TemplateReader::ReadFields() {
    for (const auto& [component, values, part] : _fields) {
        SceneObject& owner = component->Owner();
        const ComponentType& type = *ComponentTypes::Of(*component);
        FieldReader reader(Where(owner, *part) + ", " + type.name,
                           [&owner, root = part->root](std::string_view path) { return Find(path, owner, *root); });
        reader.Read(type.fields(), dynamic_cast<void*>(component), values);
    }
}

SceneObject* TemplateReader::Find(std::string_view path, SceneObject& from, SceneObject& root) {
    if (path == "/") return &root;
    if (!path.starts_with('.')) return root.Find(path);
    SceneObject* object = &from;
    while (object) {
        const std::size_t slash = path.find('/');
        const std::string_view step = path.substr(0, slash);
        if (step != "." && step != "..") return object->Find(path);
        if (step == "..") object = object->Parent();
        if (slash == std::string_view::npos) return object;
        path.remove_prefix(slash + 1);
    }
    return nullptr;
}
