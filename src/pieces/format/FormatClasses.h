/*
 * Enters a class under its type name in the table for Base, with functions that make, read and
 * write it and give its fields.
 */
#pragma once
#include "pieces/format/LevelReader.h"
#include "pieces/format/LevelWriter.h"

// Lets level files name the class T where a record of the type Base stands.
template <class Base, class T>
bool AddFormatClass() {
    FormatClass<Base> added{
        FormatClass<Base>::NameOf(typeid(T)),
        [] { return std::unique_ptr<Base>(new T); },
        [](LevelReader& reader, Base& record, const json::value& from) { reader.Read(static_cast<T&>(record), from); },
        [](const Base& record, json::object& to) { LevelWriter::Write(static_cast<const T&>(record), to); },
        []() -> const FieldTable& { return FieldsOf<T>(); },
    };
    // A name already present keeps its first entry, and the result is false.
    return FormatClass<Base>::All().emplace(added.name, added).second;
}

// Class becomes part of a variable name, so it must be a plain identifier without a namespace.
#define REGISTER_TEMPLATE_DEF(Class) \
    [[maybe_unused]] static const bool isRegistered##Class = AddFormatClass<class EditorTemplateDef, Class>()
