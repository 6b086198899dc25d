#pragma once
#include <concepts>
#include <string>

#include "engine/data/Json.h"

template <class T>
concept HasBareForm =
    std::same_as<T, bool> || std::same_as<T, int> || std::same_as<T, float> || std::same_as<T, std::string>;

// Older files and cloud records hold a reactive value as it stands, and sometimes a number as text or the other way
// round. What can't be read counts as nothing: false, 0 or "".
template <HasBareForm T>
struct ReactivePropertyConverter {
    static T FromToken(const json::value& token);
};

using BoolReactivePropertyConverter = ReactivePropertyConverter<bool>;
using IntReactivePropertyConverter = ReactivePropertyConverter<int>;
using FloatReactivePropertyConverter = ReactivePropertyConverter<float>;
using StringReactivePropertyConverter = ReactivePropertyConverter<std::string>;
