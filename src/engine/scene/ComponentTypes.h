#pragma once
#include <functional>
#include <map>
#include <string>
#include <typeindex>

#include "engine/base/Log.h"
#include "engine/base/TypeName.h"
#include "engine/data/FieldTable.h"

class Component;

// What an animation event hands to the method that it calls.
struct EventArgument {
    std::string text;
    double number = 0;
};

// A component class that templates can name, with the members and methods that data may reach.
struct ComponentType {
    using Method = std::function<void(Component&, const EventArgument&)>;

    std::string name;  // as templates write it: "Corvex.UiSystem", "Label"
    Component* (*make)() = nullptr;
    const FieldTable& (*fields)() = nullptr;
    bool (*includes)(const Component& component) = nullptr;  // those of derived classes as well
    std::map<std::string, Method, std::less<>> methods;
};

// All of them, by name. A class registers itself with REGISTER_COMPONENT(Class) in its .cpp file, where the classes
// that its fields refer to are known.
class ComponentTypes {
public:
    template <class T>
    static bool Add();
    static const ComponentType* Find(std::string_view name);
    static const ComponentType* Of(const Component& component);
    // One that data calls by name; none when the component's class hasn't got it.
    static const ComponentType::Method* FindMethod(const Component& component, std::string_view name);
    static const std::map<std::string, const ComponentType*, std::less<>>& All();

private:
    static bool Add(std::type_index type, ComponentType description);
};

#define REGISTER_COMPONENT(Class) [[maybe_unused]] static const bool isRegistered##Class = ComponentTypes::Add<Class>()

template <class T>
struct MethodCollector {
    ComponentType& type;

    template <class Call>
    void operator()(std::string_view name, Call call) {
        type.methods.emplace(name, [call](Component& component, const EventArgument& argument) {
            T& self = static_cast<T&>(component);
            if constexpr (std::invocable<Call, T&>)
                call(self);
            else if constexpr (std::invocable<Call, T&, std::string>)
                call(self, argument.text);
            else
                call(self, argument.number);
        });
    }
};

template <class T>
bool ComponentTypes::Add() {
    ComponentType type;
    type.name = TypeName<T>();
    type.make = []() -> Component* { return new T; };
    type.fields = []() -> const FieldTable& { return FieldsOf<T>(); };
    type.includes = [](const Component& component) { return dynamic_cast<const T*>(&component) != nullptr; };
    MethodCollector<T> collect{type};
    FieldAccess::EachMethod<T>(collect);
    return Add(typeid(T), std::move(type));
}
