/*
 * Walks the list of a class's fields to find, read, write or copy its members. A field gives the
 * member's place as an offset, and its kind supplies the functions for the value there, so the
 * object passed in must be of the class that the table describes.
 */
#include "engine/data/FieldTable.h"

#include "engine/base/Log.h"

const Field* FieldTable::Find(std::string_view name) const {
    for (const Field& field : fields)
        if (field.name == name) return &field;
    return nullptr;
}

bool FieldTable::Read(void* object, const json::value& from, const ReadStyle& style) const {
    if (!from.is_object()) return false;
    const auto report = [&style](const std::string& problem) {
        style.report ? style.report(problem) : Log::Warning(problem);
    };
    for (const Field& field : fields) {
        const json::value* member = from.get_object().if_contains(field.name);
        if (member && !field.kind->read(field.In(object), *member, style))
            report(fmt::format("the value of \"{}\" doesn't fit and is skipped", field.name));
    }
    // The search for unknown names runs only for a caller that takes reports and doesn't allow
    // them. A member's other name counts as known, since Find goes through those entries too.
    if (!style.report || style.allowsUnknown) return true;
    for (const auto& member : from.get_object())
        if (!Find(member.key())) report(fmt::format("there is no field \"{}\"", std::string_view(member.key())));
    return true;
}

json::object FieldTable::Write(const void* object, const WriteStyle& style) const {
    json::object members;
    members.reserve(fields.size());
    for (const Field& field : fields)
        if (!field.isOtherName) members.emplace(field.name, field.kind->write(field.In(object), style));
    return members;
}

void FieldTable::Copy(void* to, const void* from, const CopyMap& copies) const {
    for (const Field& field : fields) field.kind->copy(field.In(to), field.In(from), copies);
}
