// How templates and assets name other objects: a scene object or component by its path, a data asset by its name. Part
// of SceneObject.h.
class DataAsset;
Object* AsObject(DataAsset* asset);

template <class T, std::uint32_t Life::*Count>
struct Codec<Reference<T, Count>> {
    static_assert(
        requires { sizeof(T); }, "whoever needs the fields of a class must include what they link to");
    using Value = Reference<T, Count>;

    static bool Read(Value& value, const json::value& from, const ReadStyle& style) {
        if (from.is_null()) {
            value = nullptr;
            return true;
        }
        if (!from.is_string()) return false;
        value = Find(from.get_string(), style);
        return value != nullptr;
    }
    static json::value Write(const Value& value, const WriteStyle&) {
        const T* target = value.Get();
        if (!target) return nullptr;
        if constexpr (std::derived_from<T, SceneObject>)
            return json::value(target->Path());
        else if constexpr (std::derived_from<T, Component>)
            return json::value(target->Owner().Path());
        else
            return json::value(target->AssetPath());
    }
    static void Copy(Value& to, const Value& from, const CopyMap& copies) {
        const auto found = copies.find(from.Get());
        to = found == copies.end() ? from : Value(dynamic_cast<T*>(found->second));
    }

private:
    static T* Find(std::string_view name, const ReadStyle& style) {
        if constexpr (std::derived_from<T, SceneObject>) {
            return style.findObject ? style.findObject(name) : nullptr;
        } else if constexpr (std::derived_from<T, Component>) {
            const SceneObject* object = style.findObject ? style.findObject(name) : nullptr;
            return object ? object->GetComponent<T>() : nullptr;
        } else {
            return style.findAsset ? dynamic_cast<T*>(AsObject(style.findAsset(typeid(T), name))) : nullptr;
        }
    }
};
