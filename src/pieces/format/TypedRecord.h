#pragma once
#include <map>
#include <memory>
#include <utility>

#include "engine/base/TypeName.h"
#include "engine/data/FieldTable.h"

class LevelReader;

// A class that level files may name for records of the type Base: "PieceLayerIceDef, Popfield". The table is closed:
// only what registered itself is ever made.
template <class Base>
struct FormatClass {
    std::string name;
    std::unique_ptr<Base> (*make)();
    void (*read)(LevelReader& reader, Base& record, const json::value& from);
    void (*write)(const Base& record, json::object& to);
    const FieldTable& (*fields)();

    static const FormatClass* Find(const json::value& from) {  // by its first member, "$type"
        if (!from.is_object() || from.get_object().empty()) return nullptr;
        const auto& [key, type] = *from.get_object().begin();
        if (key != "$type" || !type.is_string()) return nullptr;
        const auto found = All().find(std::string_view(type.get_string()));
        return found == All().end() ? nullptr : &found->second;
    }
    static const FormatClass& Of(const Base& record) { return All().find(NameOf(typeid(record)))->second; }
    static std::string NameOf(const std::type_info& type) { return ShortTypeName(type) + ", Popfield"; }
    static std::map<std::string, FormatClass, std::less<>>& All() {
        static std::map<std::string, FormatClass, std::less<>> classes;
        return classes;
    }
};

// A record of one of several classes, as a member or in a list. Copying it copies the record. In files such an object
// begins with its class: {"$type": "PieceLayerIceDef, Popfield", "_health": 2}.
//
// The base has a Clone that answers a std::unique_ptr of itself.
template <class Base>
class TypedRecord {
public:
    TypedRecord() = default;
    TypedRecord(std::unique_ptr<Base> record) : _record(std::move(record)) {}
    TypedRecord(TypedRecord&&) noexcept = default;
    TypedRecord(const TypedRecord& other) : _record(other ? other->Clone() : nullptr) {}
    TypedRecord& operator=(TypedRecord other) noexcept {
        std::swap(_record, other._record);
        return *this;
    }

    template <class T, class... Arguments>
    static TypedRecord Make(Arguments&&... arguments) {
        return TypedRecord(std::make_unique<T>(std::forward<Arguments>(arguments)...));
    }

    Base* Get() const { return _record.get(); }
    Base* operator->() const { return _record.get(); }
    Base& operator*() const { return *_record; }
    explicit operator bool() const { return _record != nullptr; }
    template <class T>
    T* As() const {  // none when it is of another class
        return dynamic_cast<T*>(_record.get());
    }

private:
    std::unique_ptr<Base> _record;
};

// In assets; level files have a stricter reader.
template <class Base>
struct Codec<TypedRecord<Base>> : PlainCopy<TypedRecord<Base>> {
    static bool Read(TypedRecord<Base>& value, const json::value& from, const ReadStyle& style) {
        const auto* formatClass = FormatClass<Base>::Find(from);
        if (!formatClass) return false;
        json::value members = from;
        members.get_object().erase("$type");
        std::unique_ptr<Base> record = formatClass->make();
        formatClass->fields().Read(dynamic_cast<void*>(record.get()), members, style);
        value = std::move(record);
        return true;
    }
    static json::value Write(const TypedRecord<Base>& value, const WriteStyle& style) {
        if (!value) return nullptr;
        const auto& formatClass = FormatClass<Base>::Of(*value);
        json::object members{{"$type", json::string(formatClass.name)}};
        for (auto& [key, member] : formatClass.fields().Write(dynamic_cast<const void*>(value.Get()), style))
            members[key] = std::move(member);
        return members;
    }
};
