#pragma once
#include "engine/render/gpu/Gpu.h"

struct View;

// What fills a quad. Each is a program of its own, so that no pixel pays for the others.
enum class Paint { Picture, OwnPicture, Letter, Box, Band };

struct PaintInk {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;

    PaintInk() = default;
    PaintInk(const Color& c) : r(Byte(c.r)), g(Byte(c.g)), b(Byte(c.b)), a(Byte(c.a)) {}
    Color ToColor() const { return Color{float(r), float(g), float(b), float(a)} * (1 / 255.f); }
    static std::uint8_t Byte(float part) { return std::uint8_t(Clamp01(part) * 255 + 0.5f); }
};

// A corner of a quad. What is in its numbers stands in paint.glsl, paint by paint.
struct PaintVertex {
    Vec3 position{0};
    float layer = 0;  // 0 to 1, the nearest
    Vec2 uv{0};
    PaintInk ink, border;
    Vec4 shape{0}, corners{0}, look{0};
};

// Flat quads on their way to the graphics processor. Those of one kind are drawn by one call, also when others lie
// between them in the order, as long as they don't touch these: a hundred buttons are all their boxes, then all their
// texts. Small ones of different kinds share a call, too.
class PaintBatch {
public:
    struct Kind {
        Paint paint;
        unsigned texture = 0;  // of an OwnPicture
        Rect clip;             // in pixels
        bool operator==(const Kind&) const = default;
    };
    static PaintVertex* Add(const Kind& kind);                // its four corners, one after the other
    static PaintVertex* AddSolid();                           // what hides all behind the quad that was added last
    static void Cover(const Rect& pixels, const Rect& clip);  // what was added so far isn't seen there, nor drawn
    static bool IsEmpty();
    static bool IsFull();
    static bool DrawSolid(const View& view);  // before the ground on which all the others lie; false: there is none
    static void Draw(const View& view, bool isHidden);  // some of it is behind what DrawSolid has drawn
    static void Reset();
};
