#pragma once
#include <optional>
#include <span>
#include <string_view>
#include <utility>

// ENUM_NAMES(EBuildingType, House, Bank) at namespace level, behind the enumeration, lets its values be written and
// found by name. Files hold numbers or names, as their format says; both are read.
template <class E>
struct EnumNames;

template <class E>
concept HasEnumNames = requires {
    EnumNames<E>::kAll;
};

#define ENUM_NAMES(Enum, ...)                                                                        \
    template <>                                                                                      \
    struct EnumNames<Enum> {                                                                         \
        using E = Enum;                                                                              \
        static constexpr std::pair<std::string_view, E> kAll[] = {FIELDS_X(ENUM_EACH(__VA_ARGS__))}; \
    };
#define ENUM_EACH(value, ...) {#value, E::value}, __VA_OPT__(ENUM_AGAIN FIELDS_PARENS(__VA_ARGS__))
#define ENUM_AGAIN() ENUM_EACH

template <HasEnumNames E>
std::string_view EnumText(E value) {
    for (const auto& [name, named] : EnumNames<E>::kAll)
        if (named == value) return name;
    return {};
}

template <HasEnumNames E>
std::optional<E> EnumFromText(std::string_view text) {
    for (const auto& [name, value] : EnumNames<E>::kAll)
        if (name == text) return value;
    return std::nullopt;
}
