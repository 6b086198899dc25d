/*
 * Builds the JSON for a record by letting its field list call the writer once per field. That call
 * picks a Write by the member's type and stores the result under the field's name. Records inside
 * records come back to the public Write and so get a writer of their own, which keeps their
 * members apart from the outer ones. The forms chosen here are those that LevelReader takes back.
 */
#pragma once
#include "engine/assets/LoadHandle.h"
#include "pieces/format/TypedRecord.h"

// Turns the records of a level into what its file holds.
class LevelWriter {
public:
    template <HasFields T>
    static json::object Write(const T& record) {
        LevelWriter writer;
        writer.AddMembers(record);
        return std::move(writer._members);
    }
    template <HasFields T>
    static void Write(const T& record, json::object& to) {
        // Adds to what is already there, so a "$type" that was put in first stays first.
        for (auto& [key, member] : Write(record)) to[key] = std::move(member);
    }

    // For the lists of fields.
    template <class Member>
    void operator()(std::string_view name, const Member& member) {
        _members.emplace(name, Write(member));
    }

private:
    template <HasFields T>
    void AddMembers(const T& record) {
        // The field list also serves the reader, which has to fill the record. Here operator()
        // takes its member as const, so nothing is changed through the cast.
        FieldAccess::Each(const_cast<T&>(record), *this);
    }

    static json::value Write(bool value) { return value; }
    static json::value Write(int value) { return value; }
    static json::value Write(float value) { return ShortestDouble(value); }
    // An empty text becomes null, which the reader turns back into an empty one.
    static json::value Write(const std::string& text) { return text.empty() ? json::value() : json::value(text); }
    static json::value Write(const Quat& value) { return Write(Vec4(value.x, value.y, value.z, value.w)); }

    template <HasEnumNames E>
    static json::value Write(E value) {
        return int(value);
    }
    template <glm::length_t N, class T, glm::qualifier Q>
    static json::value Write(const glm::vec<N, T, Q>& value) {
        constexpr std::string_view kNames[] = {"x", "y", "z", "w"};
        json::object parts;
        for (glm::length_t i = 0; i < N; ++i) parts.emplace(kNames[i], Write(value[i]));
        return parts;
    }
    template <class T>
    static json::value Write(const AssetReference<T>& value) {
        // Unlike a plain text, an empty name stays "" here; the reader accepts both.
        return json::value(value.name);
    }
    template <class T>
    static json::value Write(const std::optional<T>& value) {
        // Write may answer an object or an array, so both branches are made a json::value to have
        // one type.
        return value ? json::value(Write(*value)) : json::value();
    }
    template <class T>
    static json::value Write(const std::vector<T>& list) {
        json::array items;
        for (const T& item : list) items.push_back(Write(item));
        return items;
    }
    template <class Base>
    static json::value Write(const TypedRecord<Base>& value) {
        if (!value) return nullptr;
        const auto& formatClass = FormatClass<Base>::Of(*value);
        // The class must come before the members: FormatClass::Find looks at nothing but the first
        // one. Of takes for granted that the record's class is registered.
        json::object members{{"$type", json::string(formatClass.name)}};
        formatClass.write(*value, members);
        return members;
    }

    json::object _members;
};
