// How each type of value is read, written and copied. Part of FieldTable.h.

template <class T>
struct PlainCopy {
    static void Copy(T& to, const T& from, const CopyMap&) { to = from; }
};

template <>
struct Codec<bool> : PlainCopy<bool> {
    static bool Read(bool& value, const json::value& from, const ReadStyle&) {
        if (!from.is_bool()) return false;
        value = from.get_bool();
        return true;
    }
    static json::value Write(bool value, const WriteStyle&) { return value; }
};

template <class T>
requires std::is_arithmetic_v<T>
struct Codec<T> : PlainCopy<T> {
    static bool Read(T& value, const json::value& from, const ReadStyle&) {
        if (!from.is_number()) return false;
        json::error_code problem;
        const T number = from.to_number<T>(problem);
        if (!problem) value = number;
        return !problem;
    }
    static json::value Write(T value, const WriteStyle&) {
        if constexpr (std::is_same_v<T, float>)
            return ShortestDouble(value);
        else
            return value;
    }
};

template <class T>
requires std::is_enum_v<T>
struct Codec<T> : PlainCopy<T> {
    static bool Read(T& value, const json::value& from, const ReadStyle&) {
        if (from.is_int64()) {
            value = T(from.get_int64());
            return true;
        }
        if constexpr (HasEnumNames<T>) {
            if (!from.is_string()) return false;
            const auto named = EnumFromText<T>(from.get_string());
            if (named) value = *named;
            return named.has_value();
        }
        return false;
    }
    static json::value Write(T value, const WriteStyle&) { return std::int64_t(value); }
};

template <>
struct Codec<std::string> : PlainCopy<std::string> {
    static bool Read(std::string& value, const json::value& from, const ReadStyle&) {
        if (!from.is_string()) return false;
        value = std::string_view(from.get_string());
        return true;
    }
    static json::value Write(const std::string& value, const WriteStyle&) { return json::value(value); }
};

template <>
struct Codec<json::value> : PlainCopy<json::value> {
    static bool Read(json::value& value, const json::value& from, const ReadStyle&) {
        value = from;
        return true;
    }
    static json::value Write(const json::value& value, const WriteStyle&) { return value; }
};

// Vectors as [x, y, z].
template <glm::length_t N, class T, glm::qualifier Q>
struct Codec<glm::vec<N, T, Q>> : PlainCopy<glm::vec<N, T, Q>> {
    static bool Read(glm::vec<N, T, Q>& value, const json::value& from, const ReadStyle& style) {
        if (!from.is_array() || from.get_array().size() != N) return false;
        glm::vec<N, T, Q> read{};
        for (glm::length_t i = 0; i < N; ++i)
            if (!Codec<T>::Read(read[i], from.get_array()[i], style)) return false;
        value = read;
        return true;
    }
    static json::value Write(const glm::vec<N, T, Q>& value, const WriteStyle& style) {
        json::array parts;
        for (glm::length_t i = 0; i < N; ++i) parts.push_back(Codec<T>::Write(value[i], style));
        return parts;
    }
};

// Rotations as degrees about x, y and z.
template <>
struct Codec<Quat> : PlainCopy<Quat> {
    static bool Read(Quat& value, const json::value& from, const ReadStyle& style) {
        Vec3 degrees;
        if (!Codec<Vec3>::Read(degrees, from, style)) return false;
        value = Euler(degrees);
        return true;
    }
    static json::value Write(const Quat& value, const WriteStyle& style) {
        return Codec<Vec3>::Write(EulerAngles(value), style);
    }
};

// Colours as "#RRGGBB" or "#RRGGBBAA".
template <>
struct Codec<Color> : PlainCopy<Color> {
    static bool Read(Color& value, const json::value& from, const ReadStyle&) {
        if (!from.is_string()) return false;
        try {
            value = Color::FromHex(from.get_string());
        } catch (const std::invalid_argument&) {
            return false;
        }
        return true;
    }
    static json::value Write(const Color& value, const WriteStyle&) { return json::value("#" + value.ToHex()); }
};

// Rectangles as [x, y, width, height].
template <>
struct Codec<Rect> : PlainCopy<Rect> {
    static bool Read(Rect& value, const json::value& from, const ReadStyle& style) {
        Vec4 parts;
        if (!Codec<Vec4>::Read(parts, from, style)) return false;
        value = {parts.x, parts.y, parts.z, parts.w};
        return true;
    }
    static json::value Write(const Rect& value, const WriteStyle& style) {
        return Codec<Vec4>::Write({value.x, value.y, value.width, value.height}, style);
    }
};

// Lists are replaced whole; an element of the wrong shape is left out.
template <class T>
struct Codec<std::vector<T>> {
    static bool Read(std::vector<T>& value, const json::value& from, const ReadStyle& style) {
        if (!from.is_array()) return false;
        value.clear();
        for (const auto& element : from.get_array()) {
            T read{};
            if (Codec<T>::Read(read, element, style))
                value.push_back(std::move(read));
            else if (style.report)
                style.report("an element of a list doesn't fit and is left out");
        }
        return true;
    }
    static json::value Write(const std::vector<T>& value, const WriteStyle& style) {
        json::array elements;
        for (const T& element : value) elements.push_back(Codec<T>::Write(element, style));
        return elements;
    }
    static void Copy(std::vector<T>& to, const std::vector<T>& from, const CopyMap& copies) {
        to.clear();
        to.resize(from.size());
        for (std::size_t i = 0; i < from.size(); ++i) {
            if constexpr (std::is_same_v<T, bool>)
                to[i] = from[i];
            else
                Codec<T>::Copy(to[i], from[i], copies);
        }
    }
};

template <class T, std::size_t N>
struct Codec<std::array<T, N>> {
    static bool Read(std::array<T, N>& value, const json::value& from, const ReadStyle& style) {
        if (!from.is_array()) return false;
        const auto& elements = from.get_array();
        for (std::size_t i = 0; i < std::min(N, elements.size()); ++i) Codec<T>::Read(value[i], elements[i], style);
        return true;
    }
    static json::value Write(const std::array<T, N>& value, const WriteStyle& style) {
        json::array elements;
        for (const T& element : value) elements.push_back(Codec<T>::Write(element, style));
        return elements;
    }
    static void Copy(std::array<T, N>& to, const std::array<T, N>& from, const CopyMap& copies) {
        for (std::size_t i = 0; i < N; ++i) Codec<T>::Copy(to[i], from[i], copies);
    }
};

// Maps with text keys as objects.
template <class T, class Less>
struct Codec<std::map<std::string, T, Less>> {
    using Map = std::map<std::string, T, Less>;
    static bool Read(Map& value, const json::value& from, const ReadStyle& style) {
        if (!from.is_object()) return false;
        value.clear();
        for (const auto& [name, member] : from.get_object()) Codec<T>::Read(value[std::string(name)], member, style);
        return true;
    }
    static json::value Write(const Map& value, const WriteStyle& style) {
        json::object members;
        for (const auto& [name, member] : value) members[name] = Codec<T>::Write(member, style);
        return members;
    }
    static void Copy(Map& to, const Map& from, const CopyMap& copies) {
        to.clear();
        for (const auto& [name, member] : from) Codec<T>::Copy(to[name], member, copies);
    }
};

// An absent value is null.
template <class T>
struct Codec<std::optional<T>> {
    static bool Read(std::optional<T>& value, const json::value& from, const ReadStyle& style) {
        if (from.is_null()) {
            value.reset();
            return true;
        }
        T read{};
        if (!Codec<T>::Read(read, from, style)) return false;
        value = std::move(read);
        return true;
    }
    static json::value Write(const std::optional<T>& value, const WriteStyle& style) {
        return value ? Codec<T>::Write(*value, style) : json::value(nullptr);
    }
    static void Copy(std::optional<T>& to, const std::optional<T>& from, const CopyMap& copies) {
        if (!from) return to.reset();
        to.emplace();
        Codec<T>::Copy(*to, *from, copies);
    }
};

// A reactive value is an object with the one member "value", in the older format the value itself.
template <class T>
struct Codec<Reactive<T>> {
    static bool Read(Reactive<T>& value, const json::value& from, const ReadStyle& style) {
        const json::value* inner = FindMember(from, "value");
        if constexpr (HasBareForm<T>) {
            if (style.bareReactive && !inner) {
                value.Set(ReactivePropertyConverter<T>::FromToken(from));
                return true;
            }
        }
        if (!inner && style.bareReactive) inner = &from;
        T read = value.Get();
        if (!inner || !Codec<T>::Read(read, *inner, style)) return false;
        value.Set(std::move(read));
        return true;
    }
    static json::value Write(const Reactive<T>& value, const WriteStyle& style) {
        json::value bare = Codec<T>::Write(value.Get(), style);
        if (style.bareReactive) return bare;
        return json::object{{"value", std::move(bare)}};
    }
    static void Copy(Reactive<T>& to, const Reactive<T>& from, const CopyMap&) { to.Set(from.Get()); }
};

// Records with FIELDS of their own. BeforeWrite and AfterRead, where a record has them, keep what is derived in step.
template <HasFields T>
struct Codec<T> {
    static bool Read(T& value, const json::value& from, const ReadStyle& style) {
        if (!FieldsOf(value).Read(&value, from, style)) return false;
        if constexpr (requires { value.AfterRead(); }) value.AfterRead();
        return true;
    }
    static json::value Write(const T& value, const WriteStyle& style) {
        if constexpr (requires { const_cast<T&>(value).BeforeWrite(); }) const_cast<T&>(value).BeforeWrite();
        return FieldsOf(const_cast<T&>(value)).Write(&value, style);
    }
    static void Copy(T& to, const T& from, const CopyMap& copies) {
        if constexpr (requires { const_cast<T&>(from).BeforeWrite(); }) const_cast<T&>(from).BeforeWrite();
        if constexpr (std::is_copy_assignable_v<T>) to = from;
        FieldsOf(to).Copy(&to, &from, copies);
        if constexpr (requires { to.AfterRead(); }) to.AfterRead();
    }
};

// A record that its holder owns: read in place, and made first where a list has none yet.
template <class T>
struct Codec<std::unique_ptr<T>> {
    using Owned = std::unique_ptr<T>;

    static bool Read(Owned& value, const json::value& from, const ReadStyle& style) {
        if (!from.is_object()) return false;
        MakeIfNone(value);
        return value && Codec<T>::Read(*value, from, style);
    }
    static json::value Write(const Owned& value, const WriteStyle& style) {
        return value ? Codec<T>::Write(*value, style) : json::value(nullptr);
    }
    static void Copy(Owned& to, const Owned& from, const CopyMap& copies) {
        if (!from) return to.reset();
        MakeIfNone(to);
        if (to) Codec<T>::Copy(*to, *from, copies);
    }

private:
    static void MakeIfNone(Owned& value) {
        if constexpr (std::is_default_constructible_v<T>)
            if (!value) value = std::make_unique<T>();
    }
};

template <class T>
const FieldKind& KindOf() {
    static constexpr FieldKind kKind{
        [](void* value, const json::value& from, const ReadStyle& style) {
            return Codec<T>::Read(*static_cast<T*>(value), from, style);
        },
        [](const void* value, const WriteStyle& style) {
            return Codec<T>::Write(*static_cast<const T*>(value), style);
        },
        [](void* to, const void* from, const CopyMap& copies) {
            Codec<T>::Copy(*static_cast<T*>(to), *static_cast<const T*>(from), copies);
        },
    };
    return kKind;
}

struct FieldTableBuilder {
    FieldTable& table;
    const char* start;

    template <class Member>
    void operator()(std::string_view name, Member& member) {
        const std::size_t offset = reinterpret_cast<const char*>(&member) - start;
        const bool isListed = std::ranges::find(table.fields, offset, &Field::offset) != table.fields.end();
        table.fields.push_back({name, offset, &KindOf<Member>(), isListed});
    }
};

// Made from a sample object on first use. Components and assets, which can't stand alone, hand over theirs.
template <HasFields T>
const FieldTable& FieldsOf(T& sample) {
    static const FieldTable table = [&sample] {
        FieldTable made;
        FieldTableBuilder builder{made, reinterpret_cast<const char*>(&sample)};
        FieldAccess::Each(sample, builder);
        return made;
    }();
    return table;
}

template <HasFields T>
const FieldTable& FieldsOf() {
    static const FieldTable& table = []() -> const FieldTable& {
        const auto sample = std::make_unique<T>();
        return FieldsOf<T>(*sample);
    }();
    return table;
}
