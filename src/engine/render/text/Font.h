#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Math.h"

struct FT_FaceRec_;

// A picture of how far each point is from the edge of a letter: 128 on the edge, more inside. Sharp at every size, and
// outlines and shadows come from it as well.
struct DistanceField {
    int width = 0, height = 0;
    Vec2 lowerLeft{0};  // from the pen's place on the base line, in pixels
    std::vector<std::uint8_t> values;
};

// The letters of a family in one weight. What it lacks comes from the other families.
class Font {
public:
    static constexpr int kFieldSize = 64;  // pixels of the font size in a field
    static constexpr int kSpread = 9;      // how far the field reaches over the edge

    struct Letter {
        FT_FaceRec_* face = nullptr;
        unsigned index = 0;
        float advance = 0;  // all measures in shares of the font size
        Rect box;           // from the pen's place
        float growth = 0;   // makes a thinner family as strong as its neighbours
    };

    static Font& Find(const std::string& family, int weight);
    static void OpenAll();  // early, so that a rare letter doesn't hold up the frame that shows it
    static void Reset();

    const Letter& Get(char32_t code);
    float Ascent() const { return _ascent; }
    float Descent() const { return _descent; }  // below the base line, positive

    static DistanceField FieldOf(const Letter& letter, int size, int spread);

private:
    Font(const std::string& family, int weight);
    Letter Look(char32_t code);

    std::vector<std::string> _files;  // the nearest first; opened when a letter isn't in those before
    std::size_t _ownFiles = 0;        // the first ones, of the family itself
    int _weight = 400;
    std::unordered_map<char32_t, Letter> _letters;
    float _ascent = 0.97f, _descent = 0.24f;
};
