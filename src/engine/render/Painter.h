#pragma once
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/render/Sprite.h"
#include "engine/render/TextStyle.h"

class Material;
class PropertyBlock;
struct View;

// A text set in lines, ready to be drawn; measured without a window as well.
struct TextBlock {
    Vec2 size{0};
    int lines = 0;
    bool cutsWord = false;  // one that is longer than a line
    struct Glyph {
        int glyph = 0;
        Vec2 position{0};  // of its lower left corner, from the block's
        Vec2 size{0};
        Sprite* icon = nullptr;      // <sprite index=0> or <sprite name="coin"> instead of a letter
        std::optional<Color> color;  // of <color=#…> inside the text, instead of the style's
    };
    std::vector<Glyph> glyphs;
};

// Draws flat things in the order of the calls: interface, board frames, icons. Everything goes through here in few,
// large batches. Places are world matrices: a canvas stands in space like anything else.
class Painter {
public:
    // A sprite over a rectangle of that place; with a border its corners keep their size. Fill shows a share of it from
    // the left, from the bottom, or clockwise from the top.
    enum class Fill { None, Horizontal, Vertical, Radial };
    struct Picture {
        Sprite* sprite = nullptr;  // none: a plain rectangle
        Rect rect;
        Color color;
        Fill fill = Fill::None;
        float fillAmount = 1;
        Vec2 shown{1};  // the share of it that is there, from the lower left; the rest of the rectangle stays free
        bool keepsAspect = false;
        float grey = 0;  // 1 takes all colour out
        float glow = 0;  // 1 adds its light to what is behind instead of covering it
        Material* material = nullptr;
        const PropertyBlock* properties = nullptr;  // for its shader, beyond those of the material
    };
    static void Draw(const Mat4& place, const Picture& picture);

    // A square of one unit with a material; false when that isn't a plain one and wants a draw of its own.
    static bool Draw(const Mat4& place, const Material& material, const PropertyBlock* properties);

    // Rounded boxes with a gradient, a border, a rim of light and a soft shadow: what widgets are made of.
    struct Box {
        Rect rect;
        Vec4 radius{0};  // lower left, lower right, upper right, upper left
        Color top, bottom;
        Color borderColor{0, 0, 0, 0};
        float borderWidth = 0;
        Color shadowColor{0, 0, 0, 0};
        Vec2 shadowOffset{0};
        float shadowSoftness = 0;
        Color rimColor{0, 0, 0, 0};  // light along the upper inner edge
        float rimWidth = 0;

        Rect Hides() const;  // where nothing behind it is seen
    };
    static void Draw(const Mat4& place, const Box& box);

    // A band through points, for trails and lines. With a sprite its picture is stretched over the whole band.
    struct BandPoint {
        Vec3 position{0};
        float width = 1;
        Color color;
    };
    static void DrawBand(std::span<const BandPoint> points, Sprite* sprite = nullptr, float glow = 0);

    struct TextLayout {
        float size = 32;  // of the font
        float width = 0;  // lines break at it; 0 for none
        TextAlign align = TextAlign::Center;
        float lineSpacing = 1;
    };
    static TextBlock Set(std::string_view text, const TextStyle& style, const TextLayout& layout);
    static void Draw(const Mat4& place, const Vec2& lowerLeft, const TextBlock& text, const TextStyle& style,
                     float alpha = 1);

    // What is drawn until Pop shows only inside the rectangle.
    static void PushClip(const Mat4& place, const Rect& rect);
    static void PopClip();
    static const Rect& Clip();  // the innermost, in pixels

    // --- for cameras
    static void Begin(const View& view);
    static void End();
    static void PopAllClips();             // after somebody failed in the middle
    static void Flush();                   // before anything else draws
    static void WarmUp(Texture& picture);  // draws in every way that it knows, unseen
    static void Reset();
};
