#pragma once
#include <optional>
#include <vector>

#include "engine/animation/Ease.h"
#include "engine/data/FieldTable.h"

// A point that a curve passes through. On the way to it the curve follows the tangents of both neighbours, or its ease.
struct CurveKey {
    float time = 0, value = 0;
    float inTangent = 0, outTangent = 0;  // slopes before and after it
    std::optional<Ease> ease;
};

// A number that changes over time, or over anything else, as somebody drew it. Before the first key and after the last
// one it keeps their values; without keys it is 0.
//
// In files a named ease from 0 to 1, "OutBack", or a list of keys in the order of their time:
//     [time, value]                 smooth, without going past a key
//     [time, value, "OutBack"]      eased on the way from the key before
//     [time, value, in, out]        with tangents
class AnimationCurve {
public:
    AnimationCurve() = default;
    AnimationCurve(Ease ease);
    explicit AnimationCurve(std::vector<CurveKey> keys) : _keys(std::move(keys)) {}
    static AnimationCurve Constant(float value) { return AnimationCurve({{0, value}}); }

    float Evaluate(float time) const;
    const std::vector<CurveKey>& Keys() const { return _keys; }
    float Length() const { return _keys.empty() ? 0 : _keys.back().time; }

private:
    std::vector<CurveKey> _keys;
};

template <>
struct Codec<AnimationCurve> : PlainCopy<AnimationCurve> {
    static bool Read(AnimationCurve& value, const json::value& from, const ReadStyle& style);
    static json::value Write(const AnimationCurve& value, const WriteStyle& style);
};
