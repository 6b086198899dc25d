#pragma once
#include <string>
#include <typeinfo>

// Names of classes as logs, breadcrumbs, saved files and templates write them: "Corvex.AdsSystem", and short
// "AdsSystem".
const std::string& TypeName(const std::type_info& type);
const std::string& ShortTypeName(const std::type_info& type);

template <class T>
const std::string& TypeName() {
    static const std::string& name = TypeName(typeid(T));
    return name;
}
template <class T>
const std::string& ShortTypeName() {
    static const std::string& name = ShortTypeName(typeid(T));
    return name;
}

// The names of an object's own class, whatever base it is held by.
template <class T>
const std::string& TypeNameOf(const T& object) {
    return TypeName(typeid(object));
}
template <class T>
const std::string& ShortTypeNameOf(const T& object) {
    return ShortTypeName(typeid(object));
}
