#pragma once
#include <charconv>
#include <functional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/data/EnumNames.h"

namespace DebugPanels {

// One thing that a tester can press, read or set. Values are texts, since people and scripts type them.
struct DebugOption {
    std::string category, name;
    std::function<void()> press;                         // of a button
    std::function<std::string()> read;                   // of a value
    std::function<void(const std::string& text)> write;  // none if it can only be read; throws what is wrong
    std::vector<std::string> choices;                    // if there are only these
};

// How a value is typed: "on" and "off", a number, the name of a choice, or any text.
template <class T>
struct TypedValue {
    static std::string Write(const T& value) {
        if constexpr (std::is_same_v<T, std::string>)
            return value;
        else if constexpr (std::is_same_v<T, bool>)
            return value ? "on" : "off";
        else if constexpr (HasEnumNames<T>)
            return std::string(EnumText(value));
        else
            return fmt::format("{}", value);
    }
    static T Read(const std::string& text) {
        if constexpr (std::is_same_v<T, std::string>) {
            return text;
        } else if constexpr (std::is_same_v<T, bool> || HasEnumNames<T>) {
            for (const std::string& choice : Choices())
                if (choice == text) return FromChoice(text);
        } else {
            T number{};
            const char* const end = text.data() + text.size();
            if (!text.empty() && std::from_chars(text.data(), end, number).ptr == end) return number;
        }
        throw std::invalid_argument(fmt::format("\"{}\" doesn't fit", text));
    }
    static std::vector<std::string> Choices() {
        std::vector<std::string> choices;
        if constexpr (std::is_same_v<T, bool>)
            choices = {"off", "on"};
        else if constexpr (HasEnumNames<T>)
            for (const auto& [name, value] : EnumNames<T>::kAll) choices.emplace_back(name);
        return choices;
    }

private:
    static T FromChoice(const std::string& text) {
        if constexpr (std::is_same_v<T, bool>)
            return text == "on";
        else
            return *EnumFromText<T>(text);
    }
};

// What testers can do with one system or feature. Its class lists the options when it is made.
class OptionContainer {
public:
    OptionContainer() = default;
    virtual ~OptionContainer() = default;
    OptionContainer(const OptionContainer&) = delete;
    OptionContainer& operator=(const OptionContainer&) = delete;

    const std::vector<DebugOption>& Options() const { return _options; }

protected:
    void Category(std::string label) { _category = std::move(label); }  // of all that follow

    void Button(std::string name, std::function<void()> press);
    template <class T>
    void Value(std::string name, std::function<T()> read, std::function<void(T)> write = {}) {
        DebugOption& option = Add(std::move(name));
        option.read = [read = std::move(read)] { return TypedValue<T>::Write(read()); };
        if (write)
            option.write = [write = std::move(write)](const std::string& text) { write(TypedValue<T>::Read(text)); };
        option.choices = TypedValue<T>::Choices();
    }
    // One that the container keeps itself, until a button makes use of it.
    template <class T>
    void Value(std::string name, T& value) {
        Value<T>(
            std::move(name), [&value] { return value; }, [&value](T typed) { value = std::move(typed); });
    }

private:
    DebugOption& Add(std::string name);

    std::vector<DebugOption> _options;
    std::string _category;
};

}  // namespace DebugPanels
