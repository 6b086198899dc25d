/*
 * Resolves a path once, in the constructor, into a kind, a width and, for a component's field, a
 * pointer to its value, so that reading and writing need no further search. Numeric kinds travel
 * as a Vec4: Get and Set deal with a single part where the path names one, and GetAll and SetAll
 * convert from and to the real type. Other kinds go through GetValue and SetValue as JSON. Callers
 * ask IsBound and IsNumeric first to choose between the two ways.
 */
#include "engine/animation/AnimatedField.h"

#include "engine/assets/Assets.h"

namespace {
int PartOf(std::string_view letter) {
    if (letter.size() != 1) return -1;
    // Colours and vectors share their indexes: "y" is found at 1 and "g" at 5, and 5 % 4 is 1 as
    // well. Anything but one known letter gives -1, the whole field.
    const std::size_t found = std::string_view("xyzwrgba").find(letter);
    return found == std::string_view::npos ? -1 : int(found % 4);
}

Component* FindComponent(const SceneObject& object, std::string_view typeName) {
    // The first component whose full or short name fits decides, even if it has no type entry and
    // the answer is null.
    for (Component* component : object.Components())
        if (TypeNameOf(*component) == typeName || ShortTypeNameOf(*component) == typeName)
            return ComponentTypes::Of(*component) ? component : nullptr;
    return nullptr;
}

const ReadStyle& AuthoredStyle() {
    static const ReadStyle style{
        .bareReactive = true,
        .findAsset = [](const std::type_info& type, std::string_view name) { return Assets::Find(type, name); }};
    return style;
}
}  // namespace

AnimatedField::AnimatedField(const SceneObject& from, std::string_view path) {
    // Without a colon, or with one in front, the path is about the object itself; otherwise what
    // stands before it leads to a child.
    const std::size_t colon = path.find(':');
    _object = colon == std::string_view::npos || colon == 0 ? const_cast<SceneObject*>(&from)
                                                            : from.Find(path.substr(0, colon));
    if (!_object) return;
    if (colon != std::string_view::npos) path.remove_prefix(colon + 1);

    // "position.y" gives part 1 and leaves "position", which has no dot and goes to BindOwn. In
    // "Label.fontSize" the last piece is no part, so the dot splits component from field.
    std::size_t dot = path.rfind('.');
    if (dot != std::string_view::npos) _part = std::int8_t(PartOf(path.substr(dot + 1)));
    if (_part >= 0) {
        path = path.substr(0, dot);
        dot = path.rfind('.');
    }
    if (dot == std::string_view::npos)
        BindOwn(path);
    else
        BindField(path.substr(0, dot), path.substr(dot + 1));
    // "scale.w" asks for part 3 of a width of 3 and is unbound. The cast keeps the comparison
    // signed, so that -1 passes.
    if (_part >= int(_width)) _kind = Kind::None;
}

void AnimatedField::BindOwn(std::string_view field) {
    _width = 3;
    if (field == "position") _kind = Kind::Position;
    if (field == "rotation") _kind = Kind::Rotation;
    if (field == "scale") _kind = Kind::Scale;
    if (field != "active") return;
    _kind = Kind::Active;
    _width = 1;
}

void AnimatedField::BindField(std::string_view component, std::string_view field) {
    _component = FindComponent(*_object, component);
    _field = _component ? ComponentTypes::Of(*_component)->fields().Find(field) : nullptr;
    if (!_field) return;
    // The cast to void* gives the start of the complete object, which may differ from the address
    // of its Component base.
    _value = _field->In(dynamic_cast<void*>(_component.Get()));

    // Kinds are compared by address, and at most one call below fits. If none does, Other stays,
    // and the value is handled as JSON.
    const auto bind = [this](const FieldKind& kind, Kind asKind, int width) {
        if (_field->kind != &kind) return;
        _kind = asKind;
        _width = std::uint8_t(width);
    };
    _kind = Kind::Other;
    bind(KindOf<float>(), Kind::Floats, 1);
    bind(KindOf<Vec2>(), Kind::Floats, 2);
    bind(KindOf<Vec3>(), Kind::Floats, 3);
    bind(KindOf<Vec4>(), Kind::Floats, 4);
    bind(KindOf<Color>(), Kind::Floats, 4);
    bind(KindOf<int>(), Kind::Integer, 1);
    bind(KindOf<bool>(), Kind::Flag, 1);
    bind(KindOf<Quat>(), Kind::Turn, 3);
}

Vec4 AnimatedField::Get() const {
    const Vec4 all = GetAll();
    return _part < 0 ? all : Vec4(all[_part], 0, 0, 0);
}

void AnimatedField::Set(const Vec4& value) {
    if (_part < 0) return SetAll(value);
    // The other parts are read back first, so that setting one leaves them as they are.
    Vec4 all = GetAll();
    all[_part] = value.x;
    SetAll(all);
}

bool AnimatedField::Holds(const Vec4& value) const {
    const Vec4 now = Get();
    // The same turn can have different angles, such as 370 and 10 degrees, so the rotations are
    // compared. A quaternion and its negative are the same turn, hence abs. The limit lets through
    // about half a degree.
    if (IsTurn()) return std::abs(glm::dot(Euler(Vec3(now)), Euler(Vec3(value)))) > 0.99999f;
    // Setting 2.4 on an integer stores 2; the wider tolerance still counts that as held.
    const bool isWhole = _kind == Kind::Integer || _kind == Kind::Flag || _kind == Kind::Active;
    const int width = _part < 0 ? _width : 1;
    for (int i = 0; i < width; ++i)
        if (std::abs(now[i] - value[i]) > (isWhole ? 0.5f : 0.0001f)) return false;
    return true;
}

Vec4 AnimatedField::GetAll() const {
    Vec4 all(0);
    switch (_kind) {
        case Kind::Position: return Vec4(_object->LocalPosition(), 0);
        case Kind::Rotation: return Vec4(EulerAngles(_object->LocalRotation()), 0);
        case Kind::Scale: return Vec4(_object->LocalScale(), 0);
        case Kind::Active: all.x = _object->IsActiveSelf(); break;
        // Copies only as many floats as the field has; for a Vec2 the last two stay 0.
        case Kind::Floats: std::copy_n(static_cast<const float*>(_value), _width, &all.x); break;
        case Kind::Integer: all.x = float(*static_cast<const int*>(_value)); break;
        case Kind::Flag: all.x = *static_cast<const bool*>(_value); break;
        case Kind::Turn: return Vec4(EulerAngles(*static_cast<const Quat*>(_value)), 0);
        default: break;
    }
    return all;
}

void AnimatedField::SetAll(const Vec4& value) {
    switch (_kind) {
        case Kind::Position: _object->SetLocalPosition(Vec3(value)); break;
        case Kind::Rotation: _object->SetLocalRotation(Euler(Vec3(value))); break;
        case Kind::Scale: _object->SetLocalScale(Vec3(value)); break;
        case Kind::Active: _object->SetActive(value.x >= 0.5f); break;
        // Rounds, because a cut would turn 2.9999 into 2.
        case Kind::Integer: *static_cast<int*>(_value) = int(std::lround(value.x)); break;
        case Kind::Flag: *static_cast<bool*>(_value) = value.x >= 0.5f; break;
        case Kind::Turn: *static_cast<Quat*>(_value) = Euler(Vec3(value)); break;
        case Kind::Floats: std::copy_n(&value.x, _width, static_cast<float*>(_value)); break;
        default: break;
    }
}

// Only for fields of components; the object's own place and switch have no _field.
json::value AnimatedField::GetValue() const { return _field->kind->write(_value, {.bareReactive = true}); }

void AnimatedField::SetValue(const json::value& value) {
    if (!_field->kind->read(_value, value, AuthoredStyle()))
        Log::Warning(
            fmt::format("an animation can't set {} of {} to {}", _field->name, _object->Path(), ToText(value)));
}
