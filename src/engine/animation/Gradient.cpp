/*
 * Evaluates gradients and converts them from and to JSON. Evaluate searches the colour keys and
 * the alpha keys separately with the same Span, so the two lists may differ in times and length.
 * Read fills a gradient of its own and replaces the caller's value only when everything was
 * readable and both lists are in order of time, so a failed read leaves that value alone.
 */
#include "engine/animation/Gradient.h"

namespace {
// The place among the keys: the one before, the one after, and how far between them.
template <class Key>
struct Span {
    const Key &from, &to;
    float share;

    // Needs at least one key. A key exactly at the time counts as passed, so of two keys at the
    // same time the later one wins, and the division below can't be by zero.
    static Span At(const std::vector<Key>& keys, float time, bool isStepped) {
        std::size_t next = 0;
        while (next < keys.size() && keys[next].time <= time) ++next;
        if (next == 0) return {keys.front(), keys.front(), 0};
        if (next == keys.size()) return {keys.back(), keys.back(), 0};
        const Key &from = keys[next - 1], &to = keys[next];
        return {from, to, isStepped ? 0 : (time - from.time) / (to.time - from.time)};
    }
};

bool ReadList(Gradient& value, const json::array& elements, const ReadStyle& style) {
    for (std::size_t i = 0; i < elements.size(); ++i) {
        const bool hasPlace = elements[i].is_array() && elements[i].get_array().size() == 2;
        const json::value& from = hasPlace ? elements[i].get_array()[1] : elements[i];
        Color color;
        // Without places three colours stand at 0, 0.5 and 1, and a single one at 0.
        float time = elements.size() > 1 ? float(i) / float(elements.size() - 1) : 0;
        if (hasPlace && !Codec<float>::Read(time, elements[i].get_array()[0], style)) return false;
        if (!Codec<Color>::Read(color, from, style)) return false;
        value.colors.push_back({time, color});
        // The opacity of each colour becomes an alpha key too, which counts unless the file has a
        // list of alphas.
        value.alphas.push_back({time, color.a});
    }
    return !elements.empty();
}

// Replaces the alpha keys that came from the colours; an empty list is refused.
bool ReadAlphas(Gradient& value, const json::value& from, const ReadStyle& style) {
    std::vector<Vec2> pairs;
    if (!Codec<std::vector<Vec2>>::Read(pairs, from, style) || pairs.empty()) return false;
    value.alphas.clear();
    for (const Vec2& pair : pairs) value.alphas.push_back({pair.x, pair.y});
    return true;
}

template <class Keys>
bool IsInOrder(const Keys& keys) {
    return std::is_sorted(keys.begin(), keys.end(), [](const auto& a, const auto& b) { return a.time < b.time; });
}
}  // namespace

Color Gradient::Evaluate(float time) const {
    Color result;
    if (!colors.empty()) {
        const auto span = Span<ColorKey>::At(colors, time, isStepped);
        result = LerpUnclamped(span.from.color, span.to.color, span.share);
    }
    // The opacity blended from the colour keys is dropped here; without alpha keys the result is
    // opaque.
    result.a = 1;
    if (!alphas.empty()) {
        const auto span = Span<AlphaKey>::At(alphas, time, isStepped);
        result.a = LerpUnclamped(span.from.alpha, span.to.alpha, span.share);
    }
    return result;
}

bool Codec<Gradient>::Read(Gradient& value, const json::value& from, const ReadStyle& style) {
    Gradient read;
    if (from.is_string()) {
        Color color;
        if (!Codec<Color>::Read(color, from, style)) return false;
        value = color;
        return true;
    }
    // A bare list is read like the member "colors" of an object. An object may leave out any of
    // its members.
    const json::value* colors = from.is_array() ? &from : FindMember(from, "colors");
    if (colors && (!colors->is_array() || !ReadList(read, colors->get_array(), style))) return false;
    if (const json::value* alphas = FindMember(from, "alphas"); alphas && !ReadAlphas(read, *alphas, style))
        return false;
    if (const json::value* isStepped = FindMember(from, "isStepped"))
        if (!Codec<bool>::Read(read.isStepped, *isStepped, style)) return false;
    if (!from.is_array() && !from.is_object()) return false;
    if (!IsInOrder(read.colors) || !IsInOrder(read.alphas)) return false;
    value = std::move(read);
    return true;
}

// Writes the full object even for a single colour.
json::value Codec<Gradient>::Write(const Gradient& value, const WriteStyle& style) {
    json::array colors, alphas;
    for (const auto& key : value.colors)
        colors.push_back(json::array{ShortestDouble(key.time), Codec<Color>::Write(key.color, style)});
    for (const auto& key : value.alphas)
        alphas.push_back(json::array{ShortestDouble(key.time), ShortestDouble(key.alpha)});
    return json::object{{"colors", colors}, {"alphas", alphas}, {"isStepped", value.isStepped}};
}
