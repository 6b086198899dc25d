// The short forms in which controllers are written. Part of AnimatorController.h.

template <>
struct Codec<AnimatorParameter> : PlainCopy<AnimatorParameter> {
    static bool Read(AnimatorParameter& value, const json::value& from, const ReadStyle& style);
    static json::value Write(const AnimatorParameter& value, const WriteStyle& style);
};

template <>
struct Codec<std::vector<AnimatorCondition>> : PlainCopy<std::vector<AnimatorCondition>> {
    static bool Read(std::vector<AnimatorCondition>& value, const json::value& from, const ReadStyle& style);
    static json::value Write(const std::vector<AnimatorCondition>& value, const WriteStyle& style);
};

template <>
struct Codec<AnimatorTrack> : PlainCopy<AnimatorTrack> {
    static bool Read(AnimatorTrack& value, const json::value& from, const ReadStyle& style);
    static json::value Write(const AnimatorTrack& value, const WriteStyle& style);
};

template <>
struct Codec<AnimatorEvent> : PlainCopy<AnimatorEvent> {
    static bool Read(AnimatorEvent& value, const json::value& from, const ReadStyle& style);
    static json::value Write(const AnimatorEvent& value, const WriteStyle& style);
};

template <>
struct Codec<AnimatorBehaviourData> : PlainCopy<AnimatorBehaviourData> {
    static bool Read(AnimatorBehaviourData& value, const json::value& from, const ReadStyle& style);
    static json::value Write(const AnimatorBehaviourData& value, const WriteStyle& style);
};

// Lists whose elements have names stand as an object, in their order.
template <class T>
struct NamedListCodec : PlainCopy<std::vector<T>> {
    static bool Read(std::vector<T>& value, const json::value& from, const ReadStyle& style) {
        if (!from.is_object()) return false;
        value.clear();
        for (const auto& member : from.get_object()) {
            T read;
            read.name = std::string_view(member.key());
            if (Codec<T>::Read(read, member.value(), style))
                value.push_back(std::move(read));
            else if (style.report)
                style.report(fmt::format("\"{}\" has the wrong shape and is left out", read.name));
        }
        return true;
    }
    static json::value Write(const std::vector<T>& value, const WriteStyle& style) {
        json::object members;
        for (const T& element : value) members[element.name] = Codec<T>::Write(element, style);
        return members;
    }
};
template <>
struct Codec<std::vector<AnimatorParameter>> : NamedListCodec<AnimatorParameter> {};
template <>
struct Codec<std::vector<AnimatorTrack>> : NamedListCodec<AnimatorTrack> {};
template <>
struct Codec<std::vector<AnimatorState>> : NamedListCodec<AnimatorState> {};
