#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/base/Log.h"
#include "engine/base/TypeName.h"

// The classes of one kind that data may name: screens, layer kinds, sheets. Each registers itself beside its own code
// with REGISTER(Base, Class); listed by name, so that the order of linking never shows.
template <class Base>
class Registry {
public:
    using Maker = std::unique_ptr<Base> (*)();

    template <class T>
    static bool Add() {
        const bool isNew = All().emplace(ShortTypeName<T>(), [] { return std::unique_ptr<Base>(new T); }).second;
        if (!isNew) Log::Error("two classes are registered as " + ShortTypeName<T>());
        return isNew;
    }
    static std::unique_ptr<Base> Create(std::string_view name) {
        const auto found = All().find(name);
        return found == All().end() ? nullptr : found->second();
    }
    static std::map<std::string, Maker, std::less<>>& All() {
        static std::map<std::string, Maker, std::less<>> makers;
        return makers;
    }
};

#define REGISTER(Base, Class) [[maybe_unused]] static const bool isRegistered##Class = Registry<Base>::Add<Class>()
