#pragma once
#include <vector>

#include "engine/data/FieldTable.h"

// A colour that changes from 0 to 1: colours and opacity have keys of their own. Held at its ends.
//
// In files one colour, "#FF8040", a list of colours at equal distances or each with its place, [[0, "#FFFFFF"],
// [1, "#FF804000"]], or {"colors": […], "alphas": [[0, 1], [1, 0]], "isStepped": true}.
class Gradient {
public:
    struct ColorKey {
        float time = 0;
        Color color;  // its alpha doesn't count
    };
    struct AlphaKey {
        float time = 0;
        float alpha = 1;
    };

    Gradient() = default;  // white
    Gradient(const Color& color) : colors{{0, color}}, alphas{{0, color.a}} {}

    Color Evaluate(float time) const;

    std::vector<ColorKey> colors;
    std::vector<AlphaKey> alphas;
    bool isStepped = false;  // each colour stays until the next key
};

template <>
struct Codec<Gradient> : PlainCopy<Gradient> {
    static bool Read(Gradient& value, const json::value& from, const ReadStyle& style);
    static json::value Write(const Gradient& value, const WriteStyle& style);
};
