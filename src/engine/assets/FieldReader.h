#pragma once
#include "engine/data/FieldTable.h"

// Fills one authored object from its file, finds what its fields refer to, and says in one line each what doesn't fit.
class FieldReader {
public:
    using FindObject = std::function<SceneObject*(std::string_view path)>;

    // Where: what the log calls the object. Paths that don't name another template are looked up by findObject.
    explicit FieldReader(std::string where, FindObject findObject = {});

    void Read(const FieldTable& table, void* object, const json::value& fields);

private:
    SceneObject* Find(std::string_view path);
    DataAsset* FindAsset(const std::type_info& type, std::string_view name);
    void Report(const std::string& problem);

    std::string _where, _reason;  // why the field at hand can't be read
    FindObject _findObject;
    ReadStyle _style;
};
