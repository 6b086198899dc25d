#pragma once
#include <stdexcept>

#include "engine/assets/LoadHandle.h"
#include "pieces/format/TypedRecord.h"

// What is wrong with a level file, and where: the member, the record that it is in, and so on outwards.
class LevelFileError : public std::runtime_error {
public:
    LevelFileError(const std::string& problem, std::string place) : runtime_error(problem), _place(std::move(place)) {}
    const std::string& Place() const { return _place; }

private:
    std::string _place;
};

// Fills the records of a level from its file, which may come from anywhere: whatever has the wrong type, or asks for
// more than a game can bear, throws a LevelFileError. A member that nobody knows is passed over, a missing one keeps
// its value unless its class is for the file to say, and null empties texts, lists and records.
class LevelReader {
public:
    template <HasFields T>
    void Read(T& record, const json::value& from) {
        if (from.is_null()) return void(record = T());
        InObject(from, [&] { FieldAccess::Each(record, *this); });
        if constexpr (requires { LevelReader::Problem(record); })
            if (const char* problem = Problem(record)) Fail(problem);
    }

    // For the lists of fields.
    template <class Member>
    void operator()(std::string_view name, Member& member) {
        const json::value* value = _members->if_contains(name);
        if (!value && !kIsTyped<Member>) return;
        _path.push_back({name});
        Read(member, value ? *value : json::value());
        _path.pop_back();
    }

    [[noreturn]] void Fail(const std::string& problem) const;

private:
    struct Step {
        std::string_view member;
        int index = -1;  // in a list
    };

    template <class T>
    static constexpr bool kIsTyped = false;
    template <class Base>
    static constexpr bool kIsTyped<TypedRecord<Base>> = true;

    void Read(bool& value, const json::value& from);
    void Read(int& value, const json::value& from);
    void Read(float& value, const json::value& from);
    void Read(std::string& path, const json::value& from);  // all texts of the format are paths
    void Read(Quat& value, const json::value& from);

    template <HasEnumNames E>
    void Read(E& value, const json::value& from) {
        int number = 0;
        Read(number, from);
        value = E(number);
        if (EnumText(value).empty()) Fail(fmt::format("{} isn't one of its values", number));
    }

    template <glm::length_t N, class T, glm::qualifier Q>
    void Read(glm::vec<N, T, Q>& value, const json::value& from) {
        constexpr std::string_view kNames[] = {"x", "y", "z", "w"};
        InObject(from, [&] {
            for (glm::length_t i = 0; i < N; ++i) (*this)(kNames[i], value[i]);
        });
    }

    template <class T>
    void Read(AssetReference<T>& value, const json::value& from) {
        Read(value.name, from);
    }

    template <class T>
    void Read(std::optional<T>& value, const json::value& from) {
        value.reset();
        if (!from.is_null()) Read(value.emplace(), from);
    }

    template <class T>
    void Read(std::vector<T>& list, const json::value& from) {
        list.clear();
        if (from.is_null()) return;
        if (!from.is_array()) Fail("a list is expected");
        CheckLength(from.get_array().size());
        for (const json::value& item : from.get_array()) {
            _path.back().index = int(list.size());
            Read(list.emplace_back(), item);
        }
        _path.back().index = -1;
    }

    template <class Base>
    void Read(TypedRecord<Base>& value, const json::value& from) {
        if constexpr (requires { Base::kMayBeNone; })
            if (from.is_null()) return void(value = {});
        const auto* formatClass = FormatClass<Base>::Find(from);
        if (!formatClass) Fail("it doesn't begin with the \"$type\" of a known class");
        std::unique_ptr<Base> record = formatClass->make();
        formatClass->read(*this, *record, from);
        value = std::move(record);
    }

    template <class ReadMembers>
    void InObject(const json::value& from, const ReadMembers& readMembers) {
        if (!from.is_object()) Fail("an object is expected");
        const json::object* outer = std::exchange(_members, &from.get_object());
        readMembers();
        _members = outer;
    }

    static const char* Problem(const class PieceValue& value);  // null for none
    void CheckLimits(double number) const;
    void CheckLength(std::size_t items) const;

    const json::object* _members = nullptr;  // of the record at hand
    std::vector<Step> _path;
};
