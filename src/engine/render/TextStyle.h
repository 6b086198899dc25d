#pragma once
#include "engine/scene/DataAsset.h"

enum class TextAlign { Left, Center, Right };
enum class TextAnchor { Top, Middle, Bottom };

// How a text looks: font, colour, outline and shadow. Shared by name between labels.
class TextStyle : public DataAsset {
public:
    std::string font = "Fredoka";
    int weight = 600;
    Color color{1, 1, 1, 1};
    float growth = 0;  // makes the letters fatter by a share of the font size
    Color outlineColor{0, 0, 0, 0};
    float outlineWidth = 0;  // share of the font size
    Color shadowColor{0, 0, 0, 0};
    Vec2 shadowOffset{0};  // share of the font size
    float shadowSoftness = 0, shadowGrowth = 0;
    std::vector<std::string> icons{"emoji/1fa99"};  // pictures for <sprite index=0> and so on

    FIELDS(font, weight, color, growth, outlineColor, outlineWidth, shadowColor, shadowOffset, shadowSoftness,
           shadowGrowth, icons)
};
