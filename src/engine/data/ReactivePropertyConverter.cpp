/*
 * Brings a JSON value into text first and reads the wanted type from that, so a number and the
 * same number in quotes give the same result.
 */
#include "engine/data/ReactivePropertyConverter.h"

#include <charconv>

namespace {
std::string TextOf(const json::value& token) {
    if (token.is_null()) return {};
    return token.is_string() ? std::string(token.get_string()) : ToText(token);
}
}  // namespace

template <HasBareForm T>
T ReactivePropertyConverter<T>::FromToken(const json::value& token) {
    const std::string text = TextOf(token);
    if constexpr (std::same_as<T, std::string>) {
        return text;
    } else if constexpr (std::same_as<T, bool>) {
        return text == "true" || text == "True";
    } else {
        T number{};
        const char* const end = text.data() + text.size();
        const auto read = std::from_chars(text.data(), end, number);
        // The whole text must be a number in range: "12" gives 12, while "12px" and, for an int,
        // "3.5" give 0.
        return read.ec == std::errc() && read.ptr == end ? number : T{};
    }
}

// The body of FromToken is visible only here, so each type that HasBareForm admits is instantiated
// for callers elsewhere.
template struct ReactivePropertyConverter<bool>;
template struct ReactivePropertyConverter<int>;
template struct ReactivePropertyConverter<float>;
template struct ReactivePropertyConverter<std::string>;
