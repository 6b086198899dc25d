#pragma once
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "engine/data/EnumNames.h"
#include "engine/data/Fields.h"
#include "engine/data/Json.h"
#include "engine/data/ReactivePropertyConverter.h"
#include "engine/streams/Reactive.h"

class DataAsset;
class SceneObject;

// How a text is read: which form its values have, and who knows the objects that it names.
struct ReadStyle {
    bool bareReactive = false;  // a reactive value stands as it is; else as {"value": x}

    // Objects of the template being read by their path, data assets by their class and name; none outside templates and
    // assets.
    std::function<SceneObject*(std::string_view path)> findObject;
    std::function<DataAsset*(const std::type_info& type, std::string_view name)> findAsset;

    // Told of everything that doesn't fit, and of members that nobody knows unless those are allowed. Without it a
    // wrong shape is logged, and unknown members are passed over.
    std::function<void(const std::string& problem)> report;
    bool allowsUnknown = false;  // as saved files need it
};

struct WriteStyle {
    bool bareReactive = false;
};

// Which object of a copied tree stands for which of the original.
using CopyMap = std::unordered_map<const Object*, Object*>;

// How one kind of value is read, written and copied: one entry a type, not a field.
struct FieldKind {
    bool (*read)(void* value, const json::value& from, const ReadStyle& style);
    json::value (*write)(const void* value, const WriteStyle& style);
    void (*copy)(void* to, const void* from, const CopyMap& copies);
};

struct Field {
    std::string_view name;
    std::size_t offset;
    const FieldKind* kind;
    bool isOtherName = false;  // of a member listed before: it is read under both, and written under the first

    void* In(void* object) const { return static_cast<char*>(object) + offset; }
    const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }
};

// The members of one class that files and templates know. One table serves saved files, cloud records, configuration,
// templates and debug panels.
struct FieldTable {
    std::vector<Field> fields;

    const Field* Find(std::string_view name) const;

    // Fills an object in place: a missing member keeps its value, one of the wrong shape is skipped and logged. False
    // when the value isn't an object at all.
    bool Read(void* object, const json::value& from, const ReadStyle& style = {}) const;
    json::object Write(const void* object, const WriteStyle& style = {}) const;
    void Copy(void* to, const void* from, const CopyMap& copies) const;
};

template <HasFields T>
const FieldTable& FieldsOf();
template <HasFields T>
const FieldTable& FieldsOf(T& sample);

// Reads, writes and copies one type of value. Specialize it for a type with a form of its own.
template <class T>
struct Codec;

#include "engine/data/Codecs.inl"

template <HasFields T>
bool ReadFields(T& object, const json::value& from, const ReadStyle& style = {}) {
    return Codec<T>::Read(object, from, style);
}
template <HasFields T>
json::value WriteFields(const T& object, const WriteStyle& style = {}) {
    return Codec<T>::Write(object, style);
}
