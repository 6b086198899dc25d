/*
 * Evaluates curves made of keys and converts them from and to JSON. Evaluate needs the keys in
 * order of time, which Read checks and the constructor from a list leaves to its caller. Read
 * works out missing tangents only when all keys are there, since they depend on the neighbours.
 * Write puts out a list of keys whatever the curve was read from.
 */
#include "engine/animation/AnimationCurve.h"

namespace {
float Slope(const CurveKey& from, const CurveKey& to) {
    // Two keys at the same time give 0 instead of a division by zero.
    return to.time > from.time ? (to.value - from.value) / (to.time - from.time) : 0;
}

// Flat at the ends and at each peak, and never so steep that the curve would leave the span between two keys.
float SmoothTangent(const std::vector<CurveKey>& keys, std::size_t i) {
    // With both tangents equal to the slope the curve between two keys is a straight line.
    if (keys.size() == 2) return Slope(keys[0], keys[1]);
    if (i == 0 || i + 1 == keys.size()) return 0;
    const float before = Slope(keys[i - 1], keys[i]), after = Slope(keys[i], keys[i + 1]);
    if (before * after <= 0) return 0;
    // Keys (0,0), (1,1), (2,9) have slopes 1 and 8, so the limit is 3; the slope across both, 4.5,
    // is cut to 3.
    const float steepest = 3 * std::min(std::abs(before), std::abs(after));
    return std::clamp(Slope(keys[i - 1], keys[i + 1]), -steepest, steepest);
}

bool ReadKey(CurveKey& key, bool& hasTangents, const json::value& from, const ReadStyle& style) {
    if (!from.is_array()) return false;
    const json::array& parts = from.get_array();
    if (parts.size() < 2 || !Codec<float>::Read(key.time, parts[0], style) ||
        !Codec<float>::Read(key.value, parts[1], style))
        return false;
    hasTangents = parts.size() == 4;
    if (parts.size() == 3) return parts[2].is_string() && Codec<std::optional<Ease>>::Read(key.ease, parts[2], style);
    return parts.size() == 2 || (hasTangents && Codec<float>::Read(key.inTangent, parts[2], style) &&
                                 Codec<float>::Read(key.outTangent, parts[3], style));
}
}  // namespace

AnimationCurve::AnimationCurve(Ease ease) : _keys{{0, 0}, {1, 1, 0, 0, ease}} {}

float AnimationCurve::Evaluate(float time) const {
    if (_keys.empty()) return 0;
    if (time >= _keys.back().time) return _keys.back().value;
    // Written as a negation so that a time that is not a number also ends here. Past this line
    // there are at least two keys, and the search below stops at the last one at the latest.
    if (!(time > _keys.front().time)) return _keys.front().value;

    // Goes past keys at the same time, so the span is above 0 and two such keys make a jump: at
    // that very moment the later one counts.
    std::size_t next = 1;
    while (_keys[next].time <= time) ++next;
    const CurveKey &from = _keys[next - 1], &to = _keys[next];
    const float span = to.time - from.time, t = (time - from.time) / span;
    if (to.ease) return LerpUnclamped(from.value, to.value, Eased(*to.ease, t));

    const float rest = 1 - t;
    // A cubic Hermite curve. From 0 to 1 with flat tangents and span 1, t = 0.25 gives 0.0625 *
    // 2.5 = 0.15625.
    return rest * rest * ((1 + 2 * t) * from.value + t * span * from.outTangent) +
           t * t * ((1 + 2 * rest) * to.value - rest * span * to.inTangent);
}

bool Codec<AnimationCurve>::Read(AnimationCurve& value, const json::value& from, const ReadStyle& style) {
    if (from.is_number()) {
        value = AnimationCurve::Constant(from.to_number<float>());
        return true;
    }
    if (from.is_string()) {
        Ease ease;
        if (!Codec<Ease>::Read(ease, from, style)) return false;
        value = ease;
        return true;
    }
    if (!from.is_array()) return false;

    // Filled apart from value, which stays untouched if a key turns out bad.
    std::vector<CurveKey> keys;
    std::vector<bool> haveTangents;
    for (const json::value& element : from.get_array()) {
        bool hasTangents = false;
        if (!ReadKey(keys.emplace_back(), hasTangents, element, style)) return false;
        // Equal times pass, for jumps; going back fails the whole curve.
        if (keys.size() > 1 && keys.back().time < keys[keys.size() - 2].time) return false;
        haveTangents.push_back(hasTangents);
    }
    // Eased keys get tangents too: the ease covers the way to the key, but the way out may need
    // its outTangent.
    for (std::size_t i = 0; i < keys.size(); ++i)
        if (!haveTangents[i]) keys[i].inTangent = keys[i].outTangent = SmoothTangent(keys, i);
    value = AnimationCurve(std::move(keys));
    return true;
}

json::value Codec<AnimationCurve>::Write(const AnimationCurve& value, const WriteStyle& style) {
    json::array keys;
    for (const CurveKey& key : value.Keys()) {
        json::array parts{ShortestDouble(key.time), ShortestDouble(key.value)};
        // The tangents of an eased key are left out; Read works them out from the neighbours
        // again.
        if (key.ease) {
            parts.emplace_back(EnumText(*key.ease));
        } else {
            parts.emplace_back(ShortestDouble(key.inTangent));
            parts.emplace_back(ShortestDouble(key.outTangent));
        }
        keys.push_back(std::move(parts));
    }
    return keys;
}
