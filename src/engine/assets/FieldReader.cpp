#include "engine/assets/FieldReader.h"

#include "engine/assets/Template.h"

FieldReader::FieldReader(std::string where, FindObject findObject)
    : _where(std::move(where)), _findObject(std::move(findObject)) {
    _style.bareReactive = true;
    _style.findObject = [this](std::string_view path) { return Find(path); };
    _style.findAsset = [this](const std::type_info& type, std::string_view name) { return FindAsset(type, name); };
    _style.report = [this](const std::string& problem) { Report(problem); };
}

void FieldReader::Read(const FieldTable& table, void* object, const json::value& fields) {
    table.Read(object, fields, _style);
}

SceneObject* FieldReader::Find(std::string_view path) {
    SceneObject* found = nullptr;
    if (path.starts_with('@')) {
        const auto* other = static_cast<Template*>(FindAsset(typeid(Template), path.substr(1)));
        found = other ? &other->Original() : nullptr;
    } else if (_findObject) {
        found = _findObject(path);
    }
    if (!found && _reason.empty()) _reason = fmt::format("there is no object \"{}\"", path);
    return found;
}

DataAsset* FieldReader::FindAsset(const std::type_info& type, std::string_view name) {
    DataAsset* found = Assets::Exists(name) ? Assets::Find(type, name) : nullptr;
    if (!found) _reason = fmt::format("there is no asset \"{}\"", name);
    return found;
}

void FieldReader::Report(const std::string& problem) {
    const std::string reason = std::exchange(_reason, {});
    Assets::Complain(fmt::format("{}: {}{}{}", _where, problem, reason.empty() ? "" : ": ", reason));
}
