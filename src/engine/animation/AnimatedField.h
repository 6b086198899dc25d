#pragma once
#include <string_view>

#include "engine/scene/SceneObject.h"

// Something about a scene object that data can animate, found by its path from that object:
//     "scale"                       its own place: position, rotation (in degrees), scale; or whether it is active
//     "Card/Title:position.y"       that of a child, one part only
//     "Card/Title:Label.fontSize"   a field of a component
// Numbers, vectors, colours and flags change smoothly as four numbers at most; all other values are set as files write
// them.
class AnimatedField {
public:
    AnimatedField() = default;
    AnimatedField(const SceneObject& from, std::string_view path);  // unbound when there is no such thing

    bool IsBound() const { return _kind != Kind::None && _object; }
    bool IsNumeric() const { return _kind != Kind::Other; }
    bool IsTurn() const { return _kind == Kind::Rotation || _kind == Kind::Turn; }

    // One part alone stands in x.
    Vec4 Get() const;
    void Set(const Vec4& value);
    bool Holds(const Vec4& value) const;  // what was set, and nobody changed since

    json::value GetValue() const;
    void SetValue(const json::value& value);

private:
    enum class Kind : std::uint8_t { None, Position, Rotation, Scale, Active, Floats, Integer, Flag, Turn, Other };

    void BindOwn(std::string_view field);
    void BindField(std::string_view component, std::string_view field);
    Vec4 GetAll() const;
    void SetAll(const Vec4& value);

    Kind _kind = Kind::None;
    std::uint8_t _width = 0;
    std::int8_t _part = -1;  // x, y, z or w alone
    Link<SceneObject> _object;
    Link<Component> _component;
    const Field* _field = nullptr;
    void* _value = nullptr;
};
