#pragma once
#include <boost/json.hpp>
#include <optional>
#include <string>
#include <string_view>

namespace json = boost::json;

// Compact text with members in their order and numbers in their shortest form: 0.1, not 1.0000000149011612E-1.
std::string ToText(const json::value& value);
void AppendText(std::string& out, const json::value& value);

// None, with the reason and its place, for text that isn't JSON.
std::optional<json::value> ParseJson(std::string_view text, std::string* error = nullptr);

// The member of that name, or null for none; for anything but an object as well.
const json::value* FindMember(const json::value& object, std::string_view name);

// A number whose decimal form is that of the float.
double ShortestDouble(float number);
